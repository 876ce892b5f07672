/*  Buying the sport club's supplies.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class SportResourcesShopItemViewModel;

}

namespace Quillfen::Liftora::Signals {

/* This signal and the next carry what the buy and skip commands take as payload: a handle to the
   card's view model. */
class TryToBuySportResourceSignal : public Signal<Handle<SportResourcesShopItemViewModel>> {};
class TryToSkipSportResourceSignal : public Signal<Handle<SportResourcesShopItemViewModel>> {};

}
