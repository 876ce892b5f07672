/*
 * Holds the shops and the saved state of the catalogue, and answers the questions that items ask
 * about level, pieces and waits. The save must be loaded before PrepareShops, which hands it to
 * each shop and notes the player's level. From then on a level-up adds marks for newly unlocked
 * items, and the shop window takes them away again. Changes to the number of marks go out through
 * one signal, so listeners needn't look into the save.
 */
#include "game/shop/catalog/ShoppingProvider.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/skip/SkipSettings.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"

namespace Quillfen::Liftora {

// GetDefaultShop and InAppShop dereference what GetShop finds, so the shops they name must be
// registered before either is called.
ShoppingProvider::ShoppingProvider() {
    RegisterShop(Make<DefaultShop>());
    RegisterShop(Make<OneTimeOfferShop>());
}

void ShoppingProvider::Start() { levelUpSignal->AddListener(this, &ShoppingProvider::DetectNewItems); }

void ShoppingProvider::CleanUp() {
    if (levelUpSignal) levelUpSignal->RemoveListener(this, &ShoppingProvider::DetectNewItems);
}

void ShoppingProvider::PrepareShops() {
    for (const Owned<Shop>& shop : shops_) {
        // Injection comes first, so that a shop has its services when Prepare runs.
        binder->Inject(*shop);
        shop->Prepare(save_);
    }
    // Levels reached up to now count as dealt with; only later ones bring marks.
    markedLevel_ = PlayerLevel();
}

Shop* ShoppingProvider::GetShop(std::string_view name) const {
    const auto found = std::ranges::find(shops_, name, &Shop::Id);
    return found == shops_.end() ? nullptr : found->get();
}

// The first purchase for real money moves the player from the one-time offer to the default shop.
Shop& ShoppingProvider::InAppShop() const {
    return *GetShop(purchasesProcessor->PurchaseCount() > 0 ? Shop::Default : Shop::OneTimeOffer);
}

int ShoppingProvider::PlayerLevel() const { return playerProfile->Level(); }

/*  One reward may cross several levels, of which only the last is announced.  */
void ShoppingProvider::DetectNewItems(int) {
    using enum ShopItemType;
    // Stores the new level and takes the old one as the lower bound. Going from 5 to 8 gives 5, so
    // prices of levels 6, 7 and 8 are marked. If the stored level is already 8, the cap gives 7
    // and level 8 is still looked at.
    const int before = std::min(std::exchange(markedLevel_, PlayerLevel()), PlayerLevel() - 1);
    for (const Owned<ShopItem>& item : GetDefaultShop().Items()) {
        const ShopItemType type = item->Type();
        // These kinds never get a mark, whatever their price says.
        if (type == SportEquipment || type == SportResources || type == Bank) continue;
        if (const auto price = item->Price(); price && price->level > before && price->level <= PlayerLevel())
            save_.newItems.push_back({type, item->Id()});
    }
    AnnounceNewItems();
}

void ShoppingProvider::MarkNewItemsAsSeen(ShopItemType category, const std::vector<int>& ids) {
    const auto isSeen = [&](const NewItemType& mark) {
        return mark.category == category && (ids.empty() || std::ranges::count(ids, mark.id));
    };
    // When nothing was marked, neither a save nor a signal is needed.
    if (std::erase_if(save_.newItems, isSeen) == 0) return;
    ScheduleSave(ScheduledSaveType::SaveSoon);
    AnnounceNewItems();
}

void ShoppingProvider::AnnounceNewItems() const {
    newItemsCountUpdated->Dispatch(static_cast<int>(save_.newItems.size()));
}

bool ShoppingProvider::IsOwned(const FloorShopItem& item) const {
    return std::ranges::count(save_.purchasedFloors, item.Id());
}
bool ShoppingProvider::IsOwned(const WallShopItem& item) const {
    return std::ranges::count(save_.purchasedWalls, item.Id());
}
void ShoppingProvider::AddFloor(const FloorShopItem& item) { AddPaint(save_.purchasedFloors, item.Id()); }
void ShoppingProvider::AddWall(const WallShopItem& item) { AddPaint(save_.purchasedWalls, item.Id()); }

// Keeps each id at most once in the list. A paint already owned causes no save; a new one is saved
// on this frame, sooner than the marks are.
void ShoppingProvider::AddPaint(std::vector<int>& owned, int id) {
    if (std::ranges::count(owned, id)) return;
    owned.push_back(id);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void ShoppingProvider::AddTimerForItem(CommodityType resource) {
    // GetTimerForItem drops a finished timer, so only a wait that still runs is refused here, and
    // it stays as it is.
    if (GetTimerForItem(resource)) return Debug::LogError("Can't add timer second time");
    constexpr float defaultSeconds = 60;
    float seconds = 0;
    for (const SportResourceConfig& row : DataTables::Instance().sportResources)
        if (row.id == resource) seconds = row.unlockTimeSeconds;
    // Zero stands both for a resource without a row and for a row without a time; either way the
    // wait is 60 seconds.
    save_.timers.Set(resource.Id(), TimerFloat(seconds == 0 ? defaultSeconds : seconds));
}

// Finished timers stay in the save until someone asks for them here. The pointer leads into the
// save itself, so fast-forwarding through it changes what is saved.
TimerFloat* ShoppingProvider::GetTimerForItem(CommodityType resource) {
    TimerFloat* const timer = save_.timers.Find(resource.Id());
    if (timer && timer->SecondsToFinish() > 0) return timer;
    save_.timers.Remove(resource.Id());
    return nullptr;
}

void ShoppingProvider::RemoveTimerForItem(CommodityType resource) {
    if (!save_.timers.Remove(resource.Id())) Debug::LogError("Can't remove timer");
}

// Built on the first call and kept, so all callers share one object.
SharedSkipSettings ShoppingProvider::SportResourceItemSkipSettings() {
    if (!sportResourceSkipSettings_)
        sportResourceSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(
            DataTables::Instance().balanceData.shop.sportResourceItemSkipSettings);
    return sportResourceSkipSettings_;
}

void ShoppingProvider::OnLoadSkipped() {
    constexpr int startingPaint = 0;
    // Must come before the paints are set, because it resets the whole save.
    InitDefaultData();
    save_.purchasedFloors = save_.purchasedWalls = {startingPaint};
}

bool ShoppingProvider::Deserialize(ShopSaveModel save) {
    save_ = std::move(save);
    return true;
}

Task<> ShoppingProvider::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    // The time away counts towards the waits. Timers that finish by this stay until
    // GetTimerForItem meets them.
    for (auto& [resource, timer] : save_.timers) timer.FastForward(timePassedSinceSave.Seconds());
    // Marks without a category go before the announcement, or they would be counted in it.
    std::erase_if(save_.newItems, [](const NewItemType& mark) { return mark.category == ShopItemType::None; });
    AnnounceNewItems();
    co_return;
}

}
