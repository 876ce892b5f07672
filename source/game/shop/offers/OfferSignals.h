/*  Special offers.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>
#include <string>

namespace Quillfen::Liftora {

class IShufflableOffer;
class SpecialOffer;
class SpecialOfferBase;

enum class SpecialOfferState { Waiting, Activated, Purchased, Outdated, Suspended };

}

namespace Quillfen::Liftora::Signals {

/*  The function is called when the purchase is done.  */
class TryToBuyInGameOffer : public Signal<Handle<SpecialOffer>, std::function<void()>> {};
class SpecialOfferStateChanged : public Signal<Handle<SpecialOfferBase>, SpecialOfferState> {};
class OffersWindowClosed : public Signal<> {};
class OffersReadySignal : public Signal<> {};
/*  Offers of other features join those that the window of offers shows in turn, and leave again by their id.  */
class InjectShufflableSignal : public Signal<Handle<IShufflableOffer>> {};
class RemoveShufflableSignal : public Signal<std::string> {};
class ShufflableListChangedSignal : public Signal<> {};

}
