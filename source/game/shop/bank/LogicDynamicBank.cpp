/*
 * Decides which of the day's two gifts can be taken, hands them over by way of a purchase, and
 * keeps the outcome in data_, which goes into the save. Loading, a new day and a new level all
 * lead to CheckDailyItems, which only sends two signals; CheckFreeItem and CheckAdItem, run by the
 * commands in the header, then work out the ready flags and tell the listeners. A take goes
 * through HandOver and marks the gift as taken only if that succeeds. The command at the end looks
 * up a row's shop item and sends it on to be bought.
 */
#include "game/shop/bank/LogicDynamicBank.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/shop/bank/DynamicBankShopItem.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/PurchaseCommands.h"

namespace Quillfen::Liftora {

void DynamicBankSaveData::Describe(RecordType& record) {
    record.Field("CollectedOneTimeItems", &DynamicBankSaveData::collectedOneTimeItems);
    record.Field("DailyItemReadyToCollect", &DynamicBankSaveData::dailyItemReadyToCollect);
    record.Field("DailyAdItemReadyToCollect", &DynamicBankSaveData::dailyAdItemReadyToCollect);
    record.Field("FreeItemCollectedToday", &DynamicBankSaveData::freeItemCollectedToday);
    record.Field("AdItemCollectedToday", &DynamicBankSaveData::adItemCollectedToday);
    record.Field("FirstPurchaseCompleted", &DynamicBankSaveData::firstPurchaseCompleted);
}

void DynamicBankSaveModel::Describe(RecordType& record) { record.Field("SaveData", &DynamicBankSaveModel::saveData); }

void LogicDynamicBank::Start() {
    // With the dynamic bank switched off neither listener is added, so a new day or level starts
    // no check.
    if (!DataTables::Instance().dynamicBankConfig.shouldUseDynamicBank) return;
    newDayStarted->AddListener(this, &LogicDynamicBank::OnNewDayStarted);
    // A new level can bring the player into another row's range, so the gifts are looked up again.
    levelUpSignal->AddListener(this, [this](int) { CheckDailyItems(); });
}

bool LogicDynamicBank::Deserialize(DynamicBankSaveModel save) {
    // A model without saveData gives the defaults: no deal used up and all five flags false.
    data_ = save.saveData.value_or(DynamicBankSaveData());
    return true;
}

/*  The daily bonus has the days counted that have passed since the save.  */
Task<> LogicDynamicBank::OnPostLoad(TimeSpan, DateTime) {
    CheckDailyItems();
    co_return;
}

void LogicDynamicBank::OnNewDayStarted(int daysPassed) {
    // A count of zero or less changes nothing, so a gift taken today stays taken.
    if (daysPassed <= 0) return;
    // Must come before the checks, which read these marks. dailyItemReadyToCollect is not reset
    // here, as CheckFreeItem derives it anew.
    data_.freeItemCollectedToday = data_.adItemCollectedToday = data_.dailyAdItemReadyToCollect = false;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    CheckDailyItems();
}

// Goes by inAppId alone and takes the first match, so rows that share a product get the same item.
DynamicBankShopItem* LogicDynamicBank::FindShopItem(const DynamicBankInAppItem& row) const {
    for (DynamicBankShopItem* const item : shoppingProvider->InAppShop().GetItems<DynamicBankShopItem>())
        if (item->InAppId() == row.inAppId) return item;
    return nullptr;
}

// Goes by uniqueId, not inAppId, so two rows with the same product can be used up separately.
bool LogicDynamicBank::IsCollected(const DynamicBankInAppItem& row) const {
    return std::ranges::count(data_.collectedOneTimeItems, row.uniqueId) > 0;
}

// ----------------------------------------------------------------------------------------------------- the day's gifts

template <class Item> bool LogicDynamicBank::IsEligible(const Item& item) const {
    const int level = playerProfile->Level();
    // Both ends of the range count: a row from 5 to 9 fits levels 5 and 9, but not 10.
    return item.levelStartFrom <= level && level <= item.levelStartTo && item.inAppItem.isFree &&
           item.inAppItem.IsValid() && !IsCollected(item.inAppItem);
}

const LogicDynamicBank::FreeDailyItem* LogicDynamicBank::CurrentFreeItem() const {
    // Where ranges overlap, the earlier row wins. Lesson gifts are passed over, and TakeFreeItem
    // has a test of its own for them.
    for (const FreeDailyItem& item : DataTables::Instance().dynamicBankConfig.freeDailyItems)
        if (!item.isTutorialItem && IsEligible(item)) return &item;
    return nullptr;
}

const LogicDynamicBank::AdItem* LogicDynamicBank::CurrentAdItem() const {
    for (const AdItem& item : DataTables::Instance().dynamicBankConfig.adItems)
        if (IsEligible(item)) return &item;
    return nullptr;
}

void LogicDynamicBank::CheckFreeItem() {
    const FreeDailyItem* const item = CurrentFreeItem();
    data_.dailyItemReadyToCollect = item && !data_.freeItemCollectedToday;
    // Sent only when a gift is ready, unlike the signal for the video gift, which also goes out
    // empty.
    if (data_.dailyItemReadyToCollect) freeItemAvailable->Dispatch(*item);
}

void LogicDynamicBank::CheckAdItem() {
    const AdItem* const item = CurrentAdItem();
    data_.dailyAdItemReadyToCollect = item && data_.freeItemCollectedToday && !data_.adItemCollectedToday;
    // Carries the row even while the flag is false, for instance before the free gift is taken, so
    // the signal alone does not say that the video gift is ready.
    adItemAvailable->Dispatch(item ? std::optional(*item) : std::nullopt);
}

void LogicDynamicBank::CheckDailyItems() {
    isFreeItemAvailable->Dispatch();
    isAdItemAvailable->Dispatch();
}

bool LogicDynamicBank::TakeFreeItem(const FreeDailyItem& item) {
    // The ready flag says nothing of a lesson's gift, which CurrentFreeItem skips, so only the
    // day's mark counts for it. Taking it uses up the day's free gift too.
    const bool isOffered = item.isTutorialItem ? !data_.freeItemCollectedToday : data_.dailyItemReadyToCollect;
    if (!isOffered || !HandOver(item.inAppItem)) return false;
    data_.dailyItemReadyToCollect = false;
    data_.freeItemCollectedToday = true;
    disableBankBadge->Dispatch();
    // Has to follow the marks above: CheckAdItem finds the video gift ready only once
    // freeItemCollectedToday is true.
    isAdItemAvailable->Dispatch();
    return true;
}

void LogicDynamicBank::TakeAdItem(const AdItem& item) {
    if (data_.adItemCollectedToday || !HandOver(item.inAppItem)) return;
    data_.dailyAdItemReadyToCollect = false;
    data_.adItemCollectedToday = true;
    disableBankBadge->Dispatch();
}

/*  The promise of the gift asks for the save at the end of this frame, which then also holds that it is taken.  */
bool LogicDynamicBank::HandOver(const DynamicBankInAppItem& gift) {
    const DynamicBankShopItem* const item = FindShopItem(gift);
    // A payout already waiting would make the last test true although this gift was not handed
    // over, so such an item is refused.
    if (!item || item->CurrentPayout()) return false;
    tryToBuyDynamicBankItem->Dispatch(gift);
    // Relies on the dispatch having run the purchase before it returns; a payout that was not
    // there before is the sign of success.
    return item->CurrentPayout() != nullptr;
}

void TryToBuyDynamicBankInAppItemCommand::Execute() {
    DynamicBankShopItem* const item = logicDynamicBank->FindShopItem(dynamicBankInAppItem());
    if (!item) return;
    // Only a pack that is not free needs the network here; a gift is sent on even when offline.
    if (!item->IsFree() && networkStatusChecker->CurrentStatus() != GenericNetworkStatus::OK)
        return ShowPurchaseNotAvailable();
    tryToBuyInAppItem->Dispatch(item, {});
}

}
