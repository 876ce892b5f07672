/*
 * Counts the spins of the lucky wheel, draws a place and pays the prize. Free spins come from one
 * timer and are held in freeSpins_; spins for watched videos are counted in the saved data and
 * limited by a second timer. UpdateTimers acts on timers that have run out, and GiveRewardForSpin
 * books a spin and starts them again. After loading, the saved counts are put in order before the
 * time away is taken off the timers.
 */
#include "game/features/wheeloffortune/LogicWheelOfFortune.h"

#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/ads/LogicAdvertisements.h"

namespace Quillfen::Liftora {

namespace {
const RewardedVideosPlacements::WheelOfFortune& WheelRules() {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.wheelOfFortune;
}
int SecondsToReset() { return RoundUp(static_cast<float>(WheelRules().reset.Seconds())); }
int SecondsToFreeReset() { return RoundUp(static_cast<float>(WheelRules().freeReset.Seconds())); }
}

void WheelOfFortuneSaveModel::Describe(RecordType& record) {
    record.Field("spinsMade", &WheelOfFortuneSaveModel::spinsMade);
    record.Field("viewsMade", &WheelOfFortuneSaveModel::viewsMade);
    record.Field("timer", &WheelOfFortuneSaveModel::timer);
    record.Field("freeTimer", &WheelOfFortuneSaveModel::freeTimer);
}

void WofSavePostProcessor::PostProcess(WheelOfFortuneSaveModel& data, int spinsMax, int secondsToReset) {
    if (data.spinsMade < spinsMax) {
        data.timer.reset();
    } else if (!data.timer && data.viewsMade > data.spinsMade) { // a period has become shorter: he keeps his spins
        // Keeps the number of unused spins. With a limit of 5, 7 views and 6 spins become 5 views
        // and 5 - 7 + 6 = 4 spins: one is left, as before.
        data.spinsMade = std::max(0, spinsMax - data.viewsMade + data.spinsMade);
        data.viewsMade = spinsMax;
    } else if (!data.timer && data.viewsMade > 0) { // without a view, the rest has been served
        data.timer.emplace(secondsToReset);
    }
    // Spins are cut first and views second; afterwards spinsMade <= viewsMade <= spinsMax holds.
    data.spinsMade = std::min({data.spinsMade, data.viewsMade, spinsMax});
    data.viewsMade = std::min(data.viewsMade, spinsMax);
    // GiveFreeSpin clears this timer, and freeSpins_ is not part of the record. A save without the
    // timer thus means an unused free spin, and a timer of 0 seconds brings it back.
    if (!data.freeTimer) data.freeTimer.emplace(0);
}

int LogicWheelOfFortune::LevelOfUnlock() { return WheelRules().minLevel; }
int LogicWheelOfFortune::SpinsMax() { return WheelRules().views; }
const std::string& LogicWheelOfFortune::Placement() { return WheelRules().placementStr; }
bool LogicWheelOfFortune::IsAvailable() const { return playerProfile->Level() >= LevelOfUnlock(); }

// -------------------------------------------------------------------------------------------------------------- timers

void LogicWheelOfFortune::UpdateTimers() {
    // GiveFreeSpin removes the timer, so one that has run out yields a single spin, not one per
    // update. CompleteFreeSpin starts the next.
    if (FreeTimer() && IsFreeTimerFinished()) GiveFreeSpin();
    if (Timer() && IsTimerFinished()) ResetTimer();
}

void LogicWheelOfFortune::GiveFreeSpin() {
    ++freeSpins_;
    data_.freeTimer.reset();
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    changeFreeSpin->Dispatch();
}

void LogicWheelOfFortune::ResetTimer() {
    data_.timer.reset();
    data_.viewsMade = data_.spinsMade = 0;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

// -------------------------------------------------------------------------------------------------------------- videos

bool LogicWheelOfFortune::CanSpin() const {
    // A free spin ignores the timer and the limit. Otherwise, with 2 views and a limit of 5, a
    // spin is possible at 1 spin made but not at 2.
    return HasFreeSpins() || (IsTimerFinished() && SpinsMade() < std::min(ViewsMade(), SpinsMax()));
}

bool LogicWheelOfFortune::IsRewardedVideoAvailable() const {
    return logicAdvertisements->IsRewardedVideoAvailable(Placement(), /*noLimits=*/false);
}

bool LogicWheelOfFortune::ShowRewardedVideo() {
    // The video may end after the wheel is gone, hence the test of the handle. One that was not
    // watched to its end changes nothing.
    const auto onEnd = [self = Handle(this)](bool isWatched) {
        if (isWatched && self) self->IncViews();
    };
    return logicAdvertisements->ShowRewardedVideo(onEnd, Placement());
}

void LogicWheelOfFortune::IncViews() {
    data_.spinsMade = 0;
    ++data_.viewsMade;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

// ------------------------------------------------------------------------------------------------------------ spinning

int LogicWheelOfFortune::Spin() const {
    // Only draws the place; the spin is booked in GiveRewardForSpin. If there is nothing to draw
    // from, the result is -1, which that method rejects.
    WeightedMap<std::optional<int>> places;
    for (int place = 0; place < std::ssize(items_); ++place) places.Add(place, items_[place].weight);
    return places.Get().value_or(-1);
}

void LogicWheelOfFortune::GiveRewardForSpin(int idx, bool incrementSpins) {
    // Booked before the index is checked, so a wrong index uses up the spin and gives no prize.
    incrementSpins ? IncSpins() : CompleteFreeSpin();
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    if (idx < 0 || idx >= std::ssize(items_)) return Debug::LogError("LogicWheelOfFortune:OnItemSelected wrong idx");

    const Shared<Reward> reward = items_[idx].reward;
    rewarder->GiveReward(RewardOptions::AtOnce(reward));
    prizeReceived->Dispatch(*reward);
}

void LogicWheelOfFortune::IncSpins() {
    // The timer starts with the last spin allowed: with a limit of 5, the fifth starts it and the
    // fourth does not.
    if (++data_.spinsMade >= SpinsMax()) data_.timer.emplace(SecondsToReset());
}

void LogicWheelOfFortune::CompleteFreeSpin() {
    // Starts the wait even when no free spin is held; the check below keeps the count from going
    // under zero.
    data_.freeTimer.emplace(SecondsToFreeReset());
    if (!HasFreeSpins()) return;
    --freeSpins_;
    changeFreeSpin->Dispatch();
}

// -------------------------------------------------------------------------------------------------------------- saving

bool LogicWheelOfFortune::Deserialize(WheelOfFortuneSaveModel save) {
    data_ = std::move(save);
    return true;
}

/*  A player who reaches the wheel in his first session has his free spin, too.  */
void LogicWheelOfFortune::OnLoadSkipped() { data_.freeTimer.emplace(0); }

Task<> LogicWheelOfFortune::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    // Has to come first: it makes sure that freeTimer exists, which is dereferenced below without
    // a test. A timer that it starts is shortened by the time away as well.
    WofSavePostProcessor::PostProcess(data_, SpinsMax(), SecondsToReset());
    if (data_.timer) data_.timer->FastForward(timePassedSinceSave.Seconds());
    data_.freeTimer->FastForward(timePassedSinceSave.Seconds());
    co_return;
}

}
