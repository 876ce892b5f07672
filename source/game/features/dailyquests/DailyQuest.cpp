/*
 * Carries a quest from counting steps through its claim to the rest that follows. The timer marks
 * the resting state: while it is there, steps are not counted, and UpdateTime waits for it to run
 * out and then calls OnTimeRunOut. OnClaim and TryDelete both begin the rest through Rest, with a
 * length from the time-out provider.
 */
#include "game/features/dailyquests/DailyQuest.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/dailyquests/DailyQuestManager.h"

namespace Quillfen::Liftora {

float DailyQuest::Progress() const {
    return Completed() ? 1 : static_cast<float>(IterationsDone()) / static_cast<float>(IterationsGoal());
}

void DailyQuest::CompleteSteps(int steps) {
    constexpr int boost = 100;
    // With the booster on, 3 steps count as 300, except for the back pack quest.
    if (!Timer()) BaseQuestLogic::CompleteSteps(DebugHacks::questsBooster && !IsBackPack() ? steps * boost : steps);
}

QuestRewards DailyQuest::Reward() const {
    QuestRewards rewards{CurrencyQuestRewardItem{Coins(data->rewardCoins)}, ExpQuestRewardItem{data->rewardExp}};
    for (const auto& [kind, count] : data->rewardResource)
        if (kind.IsActive()) rewards = rewards + ResourceQuestRewardItem{kind, count};
    // Each modifier gets the result of the one before it, so their order can matter.
    for (const auto& modifier : rewardModifiers_) rewards = modifier->ApplyChangeIfNecessaryTo(*this, rewards);
    return rewards;
}

void DailyQuest::OnClaim() {
    ++data->grade;
    Rest(timeOutProvider->GetTimeOutAfter(*this));
    CompleteDailyActivity::Send();
}

void DailyQuest::TryDelete() {
    data->deleted = true;
    Rest(timeOutProvider->GetTimeOutAfterDelete(*this));
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void DailyQuest::Rest(int seconds) {
    // Tested before the timer is set, so a quest that already rests is not subscribed a second
    // time.
    if (!Timer()) SubscribeTimeUpdate::Send(this);
    Timer() = TimerFloat(static_cast<float>(seconds));
}

void DailyQuest::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    BaseQuestLogic::OnPostLoad(timePassedSinceSave, loadTimeUtc);
    if (Timer()) {
        SubscribeTimeUpdate::Send(this);
    } else if (Claimed()) {
        Debug::LogWarning("DailyQestLogic - OnPostLoad: no timer in claimed quest. Trying to recreate");
        // Without a timer nothing here would subscribe the claimed quest to time updates; a rest
        // of 0 seconds does, and lets UpdateTime end it once the game has started.
        Rest(0);
    }
}

/*  It is not done during the load, because its successor must know whether a new day has begun, and whether the daily
    bonus waits.  */
void DailyQuest::UpdateTime() {
    if (!game->HasStarted() || TimeLeft() > 0) return;
    UnSubscribeTimeUpdate::Send(this);
    OnTimeRunOut();
}

SharedSkipSettings DailyQuest::UsualSkipSettings() const { return dailyQuestManager->QuestSkipSettings(); }

int DailyQuestsTimeOutProvider::GetTimeOutAfter(const DailyQuest& quest) const {
    return quest.IsBackPack() ? 0 : DataTables::Instance().dailyQuestSettings.questCooldown;
}

int DailyQuestsTimeOutProvider::GetTimeOutAfterDelete(const DailyQuest&) const {
    return DataTables::Instance().dailyQuestSettings.discardQuestCooldown;
}

}
