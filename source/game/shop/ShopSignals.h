/*  Things for sale, and offers.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

class ShopItem;
class SpecialOffer;
class SpecialOfferBase;
class SportResourcesShopItemViewModel;

enum class SpecialOfferState { Waiting, Activated, Purchased, Outdated, Suspended };

}

namespace Quillfen::Liftora::Signals {

class ItemBought : public Signal<Handle<ShopItem>> {};
/*  How many items the player has not seen yet.  */
class NewItemsCountUpdated : public Signal<int> {};
class TryToBuySportResourceSignal : public Signal<Handle<SportResourcesShopItemViewModel>> {};
class TryToSkipSportResourceSignal : public Signal<Handle<SportResourcesShopItemViewModel>> {};

/*  With what follows when it is done.  */
class TryToBuyInGameOffer : public Signal<Handle<SpecialOffer>, std::function<void()>> {};
class SpecialOfferStateChanged : public Signal<Handle<SpecialOfferBase>, SpecialOfferState> {};
class OffersWindowClosed : public Signal<> {};

}
