/*
 * A card is filled from a shop item by a chain of Show methods, each calling its base first,
 * because the later steps read the lock and the item that the base has stored. The values are
 * copied into properties for the templates, so a card does not follow its item by itself. Clicks
 * on pieces hide the window and then dispatch a signal with the item. Supplies dispatch the card
 * itself and can be refreshed in place, through ShowBought after a purchase and CheckForUpdate as
 * time passes.
 */
#include "game/shop/catalog/view/ShopItemViewModels.h"

#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/sport/SportSignals.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/SportItems.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

// The lock is declared before the properties that are initialised from it, and must stay so, or
// they would read it unset.
LockViewModel::LockViewModel(Lock shown)
    : lock(std::move(shown)) {
    if (byGymExpand_()) roomNeeded_.Set(Loc::Get("shopUnlockRequired", lock.roomName));
}

std::string LockViewModel::TimeTillUnlock() const {
    return lock.skippable ? PrintHelper::GetTimeString(lock.skippable->TimeLeft()) : std::string();
}

// 0 also stands for a lock that cannot be skipped, or whose skip has no cost to tell.
int LockViewModel::SkipPrice() const {
    const std::optional<ItemPrice> cost = lock.skippable ? lock.skippable->SkipCost() : std::nullopt;
    return cost ? cost->AmountOf(CurrencyType::RavUrora) : 0;
}

void ShopItemViewModel::Show(ShopItem& item, const ShoppingProvider& shops) {
    item_ = &item;
    title.Set(item.LocalName());
    // An item without a price leaves the card with its default one.
    if (const std::optional<ItemPrice> price = item.Price()) itemPrice.Set(MakeShared<ItemPriceViewModel>(*price));
    SetLock(item.GetLock());
    // Type and id must both match, so an equal id in another category does not mark the card.
    isNew.Set(std::ranges::count(shops.GetNew(), NewItemType{item.Type(), item.Id()}) > 0);
}

void ShopItemViewModel::HideWindow() { windowHideRequest->Dispatch(); }

// Pieces.

void ShopItem3DViewModel::Show(EstateShopItem& item, const ShoppingProvider& shops) {
    ShopItemViewModel::Show(item, shops);
    data_ = &item;
    const bool hasModel = ResourcesProvider::PieceModelExists(item.MeshPrefab());
    if (!hasModel)
        Debug::LogError(
            "Can't load mesh for ShopItem3DViewModel. No object with path '{0}' exists. I will show cube instead.",
            item.MeshPrefab());
    previewTemplate.Set(hasModel ? ResourcesProvider::GetEquipmentIcon(item.MeshPrefab())
                                 : Icons::General::UnknownPiece);
}

void ShopItem3DViewModel::StartPurchase(Signal<Handle<EstateShopItem>>& request) {
    // Copied before the window is hidden, since the card, and its data_ with it, may be gone by
    // the time the signal is dispatched.
    const Handle<EstateShopItem> item = data_;
    HideWindow();
    request.Dispatch(item);
}

void ClubPieceViewModel::Show(EstateShopItem& item, const ShoppingProvider& shops) {
    ShopItem3DViewModel::Show(item, shops);
    inStock.Set(shops.EquipmentManager().GetEquipmentsCount({.estateTypeID = item.Id()}));
    maxInStock.Set(item.Estate().maxInStock);
    inStockValue.Set(Format("{0} / {1}", inStock(), maxInStock()));
    // With 3 owned of at most 3, the text is "3 / 3", no more can be placed and the preview is
    // off. With 2 it is on, unless the piece is locked.
    cantPlaceMore.Set(inStock() >= maxInStock());
    previewActive.Set(!IsLocked() && !cantPlaceMore());
}

void ClubPieceViewModel::OnBuyClicked() {
    Debug::Log("{0} buy clicked", data_->Category());
    StartPurchase(*tryToBuy);
}

void EquipmentShopItemViewModel::Show(EquipShopItem& item, const ShoppingProvider& shops) {
    constexpr float highestGrade = 4;
    ClubPieceViewModel::Show(item, shops);
    const Stats& stats = item.Estate().stats;
    // A value of 3 gives 0.75; the value has to lie between 0 and 4 for the share to keep its
    // range.
    exercisePower.Set(static_cast<float>(stats.MainNormalizedValue()) / highestGrade);
    exerciseSprite.Set(GUICollections::GetExerciseIcon(stats.Type()));
    // The inner lookup translates the name of the exercise type, and the outer one puts it into
    // the sentence.
    powerTitle.Set(Loc::Get("dailyQuestTypeStatsQuestSubTitle", Loc::Get(Format("id{0}", NameOf(stats.Type())))));
    powerMeaning.Set(Loc::Get("Shop.PowerMeaning"));
}

void DecorShopItemViewModel::Show(DecorShopItem& item, const ShoppingProvider& shops) {
    ClubPieceViewModel::Show(item, shops);
    likes.Set(item.Style());
}

void SportEquipmentShopItemViewModel::Show(SportEquipShopItem& item, const ShoppingProvider& shops) {
    ShopItem3DViewModel::Show(item, shops);
    inStorage.Set(item.Count());
    // A machine of a hall that is not built has no place yet; its lock says so.
    cantPlaceMore.Set(!IsLocked() && !item.CanPlaceMore());
    canBeBought.Set(!IsLocked() && !cantPlaceMore());
}

void SportEquipmentShopItemViewModel::OnBuyClicked() { StartPurchase(*tryToBuy); }

// Supplies.

void SportResourcesShopItemViewModel::Show(SportResourceShopItem& item, const ShoppingProvider& shops) {
    ShopItemViewModel::Show(item, shops);
    data_ = &item;
    icon.Set(item.commodityType.GetIcon());
    inStorage.Set(item.Count());
    // Comes last because it reads the lock set above; it also fills the skip price without waiting
    // for the next tick.
    CheckForUpdate();
}

// Reads the lock and the count again from the item, as the card's copies date from before the
// purchase. A wait that starts now may make its entrance, so the forced display is switched off.
void SportResourcesShopItemViewModel::ShowBought() {
    SetLock(data_->GetLock());
    inStorage.Set(data_->Count());
    forceShowSkip.Set(false);
    skipAvailable.Set(true);
    CheckForUpdate();
}

void SportResourcesShopItemViewModel::CheckForUpdate() {
    // The lock view model holds a fixed lock, so one that has run out must be replaced for the
    // bindings to notice. The skip price is then copied into a property, which announces its
    // changes.
    if (!lock()->lock.StillLocked()) SetLock(NoLock());
    skipPrice.Set(lock()->SkipPrice());
}

// Passing the card lets the receiver call ShowBought on it once the purchase is done.
void SportResourcesShopItemViewModel::OnBuyClicked() { tryToBuy->Dispatch(this); }

void SportResourcesShopItemViewModel::OnSkipClicked() { tryToSkip->Dispatch(this); }

}
