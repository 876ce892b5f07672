/*  The cards of the shop window. Each shows one item as it is when its shelf is opened, and turns its buttons into the
    signals that buy it; none buys anything itself.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Component.h"
#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/shop/catalog/Lock.h"

namespace Quillfen::Liftora {

class DecorShopItem;
class EquipShopItem;
class EstateShopItem;
class ShopItem;
class ShoppingProvider;
class SportEquipShopItem;
class SportResourceShopItem;
namespace Signals {
class TryToBuyDecorOrEquipSignal;
class TryToBuySportEquipSignal;
class TryToBuySportResourceSignal;
class TryToSkipSportResourceSignal;
class WindowHideRequest;
}

/*  A lock as templates read it. What changes with time is not announced: bind it with "poll".  */
class LockViewModel : public Object {
public:
    explicit LockViewModel(Lock lock = NoLock());

    std::string TimeTillUnlock() const;
    /*  The price is in RavUrora; 0 for a skip that is free.  */
    int SkipPrice() const;

    const Lock lock;

private:
    Property<bool> isLocked_{this, "IsLocked", lock.IsLocked()};
    Property<bool> byLevel_{this, "IsLockedByLevel", lock.reason == Lock::Reason::Level};
    Property<bool> byGymSize_{this, "IsLockedByGymSize", lock.reason == Lock::Reason::GymSize};
    Property<bool> byGymExpand_{this, "IsLockedByGymExpand", lock.reason == Lock::Reason::GymExpand};
    Property<bool> byTime_{this, "IsLockedByTime", lock.reason == Lock::Reason::Time};
    Property<int> levelNeeded_{this, "LevelNeeded", byLevel_() ? lock.needed : 0};
    Property<int> gymSizeNeeded_{this, "GymSizeNeeded", byGymSize_() ? lock.needed : 0};
    Property<std::string> roomNeeded_{this, "RoomNeeded"};
    Computed<std::string> timeTillUnlock_{this, "TimeTillUnlock", &LockViewModel::TimeTillUnlock};
    Computed<int> skipPrice_{this, "SkipPrice", &LockViewModel::SkipPrice};
};

class ShopItemViewModel : public Object {
public:
    Property<std::string> title{this, "Title"};
    Property<Shared<ItemPriceViewModel>> itemPrice{this, "ItemPrice", ItemPriceViewModel::Default()};
    Property<Shared<LockViewModel>> lock{this, "Lock", MakeShared<LockViewModel>()};
    Computed<bool> isLocked{this, "IsLocked", &ShopItemViewModel::IsLocked, lock};
    Property<bool> isNew{this, "IsNew"};

    bool IsLocked() const { return lock()->lock.IsLocked(); }
    void SetLock(Lock value) { lock.Set(MakeShared<LockViewModel>(std::move(value))); }
    const Handle<ShopItem>& Item() const { return item_; }
    /*  Called twice a second while the card is shown.  */
    virtual void CheckForUpdate() {}

protected:
    void Show(ShopItem& item, const ShoppingProvider& shops);
    /*  The card ends with its window.  */
    void HideWindow();

private:
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Handle<ShopItem> item_;
};

/*  A piece, shown by its model.  */
class ShopItem3DViewModel : public ShopItemViewModel {
public:
    Property<std::string> previewTemplate{this, "PreviewTemplate"};
    Property<bool> cantPlaceMore{this, "CantPlaceMore"};
    Property<bool> previewActive{this, "PreviewActive"};

protected:
    void Show(EstateShopItem& item, const ShoppingProvider& shops);
    /*  Closes the shop, so that the player sees where the piece will stand.  */
    void StartPurchase(Signal<Handle<EstateShopItem>>& request);

    Handle<EstateShopItem> data_;
};

/*  A piece for the club, of which the player may have only so many.  */
class ClubPieceViewModel : public ShopItem3DViewModel {
public:
    Property<int> inStock{this, "InStock"}, maxInStock{this, "MaxInStock"};
    Property<std::string> inStockValue{this, "InStockValue"};

protected:
    void Show(EstateShopItem& item, const ShoppingProvider& shops);

private:
    void OnBuyClicked();

    Operation onBuyClicked_{this, "OnBuyClicked", &ClubPieceViewModel::OnBuyClicked};
    Inject<Signals::TryToBuyDecorOrEquipSignal> tryToBuy{this};
};

class EquipmentShopItemViewModel : public ClubPieceViewModel {
public:
    Property<float> exercisePower{this, "ExercisePower"}; /* from 0 to 1 */
    Property<std::string> exerciseSprite{this, "ExerciseSprite"};
    Property<std::string> powerTitle{this, "PowerTitle"}, powerMeaning{this, "PowerMeaning"};

    void Show(EquipShopItem& item, const ShoppingProvider& shops);
};

class DecorShopItemViewModel : public ClubPieceViewModel {
public:
    Property<int> likes{this, "Likes"}; /* its style points */

    void Show(DecorShopItem& item, const ShoppingProvider& shops);
};

class SportEquipmentShopItemViewModel : public ShopItem3DViewModel {
public:
    Property<int> inStorage{this, "InStorage"};
    Property<bool> canBeBought{this, "CanBeBought"};

    void Show(SportEquipShopItem& item, const ShoppingProvider& shops);

private:
    void OnBuyClicked();

    Operation onBuyClicked_{this, "OnBuyClicked", &SportEquipmentShopItemViewModel::OnBuyClicked};
    Inject<Signals::TryToBuySportEquipSignal> tryToBuy{this};
};

/*  The window stays open when this is bought, so the card follows the purchase and the wait after it.  */
class SportResourcesShopItemViewModel : public ShopItemViewModel {
public:
    Property<int> inStorage{this, "InStorage"};
    Property<std::string> icon{this, "Icon"};
    Property<int> skipPrice{this, "SkipPrice"};
    Property<bool> forceShowSkip{this, "ForceShowSkip", true}; /* a wait that was running already needs no entrance */
    Property<bool> skipAvailable{this, "SkipAvailable"};

    void Show(SportResourceShopItem& item, const ShoppingProvider& shops);
    void ShowBought();
    void CheckForUpdate() override;
    const Handle<SportResourceShopItem>& Data() const { return data_; }

private:
    void OnBuyClicked();
    void OnSkipClicked();

    Operation onBuyClicked_{this, "OnBuyClicked", &SportResourcesShopItemViewModel::OnBuyClicked};
    Operation onSkipClicked_{this, "OnSkipClicked", &SportResourcesShopItemViewModel::OnSkipClicked};
    Inject<Signals::TryToBuySportResourceSignal> tryToBuy{this};
    Inject<Signals::TryToSkipSportResourceSignal> tryToSkip{this};
    Handle<SportResourceShopItem> data_;
};

/*  By these, tutorials find the cards to point at.  */
class EquipmentShopItemView : public Component {};
class SportResourcesShopItemView : public Component {};

}
