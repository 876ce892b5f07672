/*  Things for sale, and offers.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

class EstateShopItem;
class InAppItem;
class IShufflableOffer;
class SingleActionIcon;
class StoreProduct;
enum class PurchaseFailureReason;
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
class OffersReadySignal : public Signal<> {};
/*  Offers of other features join those that the window of offers shows in turn, and leave again by their id.  */
class InjectShufflableSignal : public Signal<Handle<IShufflableOffer>> {};
class RemoveShufflableSignal : public Signal<std::string> {};
class ShufflableListChangedSignal : public Signal<> {};

class TryToBuyDecorOrEquipSignal : public Signal<Handle<EstateShopItem>> {};
class TryToBuySportEquipSignal : public Signal<Handle<EstateShopItem>> {};

// For real money.
class IapStoreInitComplete : public Signal<bool> {};
class TryToBuyInAppItem : public Signal<Handle<InAppItem>, std::function<void()>> {};
class TryToBuyInAppItemSilently : public Signal<Handle<InAppItem>> {};
class InAppTransactionSuccessful : public Signal<Handle<InAppItem>> {};
class InAppTransactionFailed : public Signal<Handle<InAppItem>> {};
class PurchaseFailed : public Signal<Handle<StoreProduct>, PurchaseFailureReason> {};

// The buttons over people's heads that "skip all" presses, too.
class AddOverheadButtonToSkipAll : public Signal<Handle<SingleActionIcon>> {};
class RemoveOverheadButtonFromSkipAll : public Signal<Handle<SingleActionIcon>> {};

}
