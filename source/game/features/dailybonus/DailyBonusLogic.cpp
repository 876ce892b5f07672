/*
 * Keeps a track of gifts and the index of the current one. UpdateData draws the whole track for
 * the player's level band; Unlock pays the current gift, and SetNextDay moves the index later,
 * when the window is closed or a new day begins. The claimed flags belong to the gifts, while
 * acceptedByUser belongs to the calendar day and keeps IsAvailable false after the index has
 * moved. items_ is either empty or exactly daysCount long. On a load, Deserialize has to come
 * before OnPostLoad, which works the index out again.
 */
#include "game/features/dailybonus/DailyBonusLogic.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/NextDayDetector.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/features/quests/IQuestViews.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileEvents.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
/*  Returns nothing for a day without a box, or with an empty one.  */
Cost DrawGift(DailyBonusDay& day) {
    const DailyBonusBox* const box = day.GetRandomBox();
    const DailyBonusReward* const row = box ? box->GetRandomReward() : nullptr;
    return row ? row->GetReward() : Cost();
}

std::string_view ReportedNameOf(const Cost& gift) {
    const std::optional<CommodityType> kind = gift.GetCommodityType();
    return gift.type == Cost::ResourcesOnly && kind ? kind->Id() : NameOf(gift.type);
}
}

void DailyBonusDataNew::Describe(RecordType& record) {
    record.Field("dayNumber", &DailyBonusDataNew::dayNumber);
    record.Field("acceptedByUser", &DailyBonusDataNew::acceptedByUser);
}

void DailyBonusItemDataNew::Describe(RecordType& record) {
    record.Field("reward", &DailyBonusItemDataNew::reward);
    record.Field("claimed", &DailyBonusItemDataNew::claimed);
}

void DailyBonusItemLogicNew::Describe(RecordType& record) { record.Field("data", &DailyBonusItemLogicNew::data); }

void DailyBonusSaveModel::Describe(RecordType& record) {
    record.Field("data", &DailyBonusSaveModel::data);
    record.Field("items", &DailyBonusSaveModel::items);
    record.Field("begunDays", &DailyBonusSaveModel::begunDays).OmitWhen();
}

void DailyBonusLogic::Start() {
    newDayStarted->AddListener(this, &DailyBonusLogic::OnNewDay);
    if (game->IsInMainMode()) LevelUpEvent::Event.Add(this, &DailyBonusLogic::OnLevelUp);
}

void DailyBonusLogic::OnDestroy() {
    newDayStarted->RemoveListener(this, &DailyBonusLogic::OnNewDay);
    LevelUpEvent::Event.Remove(this, &DailyBonusLogic::OnLevelUp);
}

DailyBonusSaveModel DailyBonusLogic::Serialize() {
    DailyBonusSaveModel save{.data = data_, .items = {}, .begunDays = nextDayDetector->BegunDays()};
    // With no track the slots stay empty; Deserialize skips empty slots and so ends with an empty
    // items_ again.
    save.items.emplace(daysCount);
    for (size_t day = 0; day < items_.size(); ++day) (*save.items)[day] = DailyBonusItemLogicNew{items_[day]};
    return save;
}

// A track that is not whole is drawn anew after the load.
bool DailyBonusLogic::Deserialize(DailyBonusSaveModel save) {
    nextDayDetector->Restore(std::move(save.begunDays));
    data_ = save.data.value_or(DailyBonusDataNew());
    // The number serves as an index into items_, so a saved 40 becomes 27 and a saved -1 becomes
    // 0.
    data_.dayNumber = std::clamp(data_.dayNumber, 0, daysCount - 1);
    items_.clear();
    if (!save.items) return true;
    for (const auto& item : *save.items)
        if (item && item->data) items_.push_back(*item->data);
    if (items_.size() != daysCount) items_.clear();
    return true;
}

void DailyBonusLogic::OnLoadSkipped() {
    nextDayDetector->OnPostLoad(TimeSpan());
    Generate();
}

Task<> DailyBonusLogic::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    nextDayDetector->OnPostLoad(timePassedSinceSave);
    if (!IsAvailableByLevel()) co_return;
    if (items_.empty()) co_return Generate();
    // The claimed flags overrule the saved number. With gifts 0 to 4 claimed the first open one is
    // 5; with all 28 claimed, 28 % 28 gives 0 and a new track is drawn. acceptedByUser is not
    // touched here, so a gift claimed today still holds back the next one.
    const auto open = std::ranges::find(items_, false, &DailyBonusItemDataNew::claimed);
    data_.dayNumber = static_cast<int>(open - items_.begin()) % daysCount;
    if (open == items_.end()) UpdateData();
}

int DailyBonusLogic::GetNearestLevel() const {
    const int level = playerProfile->Level();
    int band = -1;
    // With bands from levels 3, 10 and 20, level 12 gives 10 and level 2 gives -1.
    for (const DailyBonusDay& day : DataTables::Instance().dailyBonusDays)
        if (day.level <= level) band = std::max(band, day.level);
    return band;
}

void DailyBonusLogic::Generate() {
    data_ = {};
    UpdateData();
}

void DailyBonusLogic::UpdateData() {
    const int band = GetNearestLevel();
    if (band < 0) return;
    // A copy, because the rows are filtered and sorted here and drawing a gift shuffles the day's
    // boxes; the shared tables must stay as they are.
    std::vector<DailyBonusDay> days = DataTables::Instance().dailyBonusDays;
    std::erase_if(days, [&](const DailyBonusDay& day) { return day.level != band; });
    std::ranges::stable_sort(days, {}, &DailyBonusDay::day);
    // A band of 25 rows is filled up with three default days, which have no boxes and so give an
    // empty Cost; of 30 rows the last two are dropped.
    days.resize(daysCount);
    items_.clear();
    for (DailyBonusDay& day : days) items_.push_back({DrawGift(day)});
}

void DailyBonusLogic::Unlock(int index) {
    // The cast turns a negative index into a huge one, so this single test catches both ends, and
    // an empty track too.
    if (static_cast<size_t>(index) >= items_.size()) return Debug::LogError("DailyBonusLogic::Unlock : wrong idx");
    if (index != data_.dayNumber || IsCurrentDayClaimed()) return;
    items_[index].claimed = data_.acceptedByUser = true;
    const Cost gift = items_[index].reward;
    playerProfile->AddPriceAsReward(gift.ToItemPrice(), {"DailyBonus", "Reward"}, /*forceResourceAdd=*/true,
                                    /*fx=*/true);
    analytics->GameEvent(
        "DailyBonusComplete",
        {{"Level", playerProfile->Level()}, {"Reward", ReportedNameOf(gift)}, {"Amount", gift.GetAllAmount()}});
    DailyBonusClaimed::Send();
    OnChanged();
}

bool DailyBonusLogic::IsCurrentDayClaimed() const { return !items_.empty() && items_[data_.dayNumber].claimed; }

void DailyBonusLogic::OnCloseByUserClick() {
    if (!IsCurrentDayClaimed()) return;
    SetNextDay();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void DailyBonusLogic::SetNextDay() {
    // From 26 it goes to 27 and returns here; from 27 it wraps to 0 and a new track is drawn.
    if (++data_.dayNumber < daysCount) return;
    data_.dayNumber = 0;
    UpdateData();
}

// The count of days is ignored, so one call moves the track by one step at most, and by none if
// the gift is unclaimed.
void DailyBonusLogic::OnNewDay(int) {
    if (IsCurrentDayClaimed()) SetNextDay(); // midnight has come before the window was closed
    data_.acceptedByUser = false;
    OnChanged();
}

void DailyBonusLogic::OnLevelUp(int) {
    if (!items_.empty() || !IsAvailableByLevel()) return;
    Generate();
    OnChanged();
}

void DailyBonusLogic::OnChanged() {
    if (presenter) presenter->ScheduleUpdateView();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

}
