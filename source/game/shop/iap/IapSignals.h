/*  Buying for real money.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {
class InAppItem;
}

namespace Quillfen::Liftora::Signals {

/*  The function is called when the player is done with the purchase, however it has ended.  */
class TryToBuyInAppItem : public Signal<Handle<InAppItem>, std::function<void()>> {};
/*  A window sends this if it shows the purchase by itself.  */
class TryToBuyInAppItemSilently : public Signal<Handle<InAppItem>> {};

/*  The item has been granted, and is about to be saved. This is for those who show it: nobody pays anything here.  */
class InAppTransactionSuccessful : public Signal<Handle<InAppItem>> {};
/*  It is also sent right after a success whose save has failed. None for a product that nothing is sold under.  */
class InAppTransactionFailed : public Signal<Handle<InAppItem>> {};

}
