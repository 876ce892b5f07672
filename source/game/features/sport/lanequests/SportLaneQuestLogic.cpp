/*
 * Carries out the rules of the quest board on top of a LaneQuestManager. A save is restored into
 * the manager and moved on by the time away, and Update drives it once the game has started; its
 * changes come back through OnQuestsUpdated, which saves and tells the listeners. A claim goes
 * through check, payment, hand-over, rewards and events in that order, so that a refusal comes
 * before the first change. The bonus for a series is held apart from all this and removed by a
 * timed routine.
 */
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"

#include "engine/container/Context.h"
#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/SportEvents.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/SkipSettings.h"
#include "game/player/storage/IStorage.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
int CountOfType(std::span<const SportsmanCostUnit> units, SportsmanType type) {
    const auto unit = std::ranges::find(units, type, &SportsmanCostUnit::type);
    return unit == units.end() ? 0 : unit->count;
}
}

void SportLaneQuestLogic::Start() {
    cooldownSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(
        DataTables::Instance().balanceData.quests.laneQuests.cooldownQuestSkipSettings);
    questManager_ = binder->Create<LaneQuestManager>();
    questManager_->onQuestsUpdated.Add(this, &SportLaneQuestLogic::OnQuestsUpdated);
}

void SportLaneQuestLogic::Update() {
    if (game->HasStarted()) questManager_->Update();
}

void SportLaneQuestLogic::OnQuestsUpdated() {
    if (!game->HasStarted()) return;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    onQuestsUpdated();
}

bool SportLaneQuestLogic::CanUseMyFeature() const { return logicSportsmen->GetCanUseMyFeature().CanUse(); }

float SportLaneQuestLogic::Progress() const {
    const LaneQuestLogic& quests = CurrentLaneQuest();
    // The divisor is at least 1, so a series without quests causes no division by zero; 2 claimed
    // of 4 give 0.5.
    return static_cast<float>(quests.ClaimedCount()) / static_cast<float>(std::max(quests.QuestsCount(), 1));
}

void SportLaneQuestLogic::SetAutoFinishCooldownCondition(Delegate<bool()> condition) {
    questManager_->canAutoFinishCooldown = std::move(condition);
}

// ------------------------------------------------------------------------------------------------------------ claiming

void SportLaneQuestLogic::Claim(int questIndex, std::span<const SportsmanCostUnit> ignoredShortage) {
    const Shared<LaneQuestLogic> series = questManager_->CurrentLaneQuest(); // the last claim ends it
    const Handle<SingleSportLaneQuest> quest = series->GetQuest(questIndex);
    if (!quest || quest->Claimed() || series->IsCooldown()) return;
    // During a blocking tutorial neither a shortage nor a full storage stops the claim; HandOver
    // then takes no more than there are.
    if (!logicTutorial->IsAnyBlockingTutorialRunning()) CheckClaim(*quest, ignoredShortage);
    const ItemPrice price = LogicSportsmen::GetSportsmanCost(ignoredShortage).ToItemPrice();
    // Without a purchase no money is asked for. A payment that fails ends the claim before
    // sportsmen, rewards or the quest have been touched.
    if (!ignoredShortage.empty() && !playerProfile->SpendMoney(price, {"Sportsmen", "claim lane quest"})) return;

    HandOver(*quest, ignoredShortage);
    for (const SportQuestReward& reward : quest->GetRewards()) Pay(reward, quest->QuestTypeId());
    // A purchase or a tutorial can bring a claim here with objectives still short, so the quest is
    // completed by force before it is claimed.
    quest->ForceComplete();
    quest->Claim();
    LaneQuestClaimedEvent::Send(*series, questIndex);
    CompleteLaneQuest::Send();
    Report(*quest);
}

void SportLaneQuestLogic::CheckClaim(const SingleSportLaneQuest& quest,
                                     std::span<const SportsmanCostUnit> bought) const {
    // The shortage is read afresh, as it may have grown since the purchase was offered: 3 missing
    // and 2 bought is refused, and a type that is not in `bought` counts as 0.
    for (const auto& [type, missing] : quest.GetSporsmenShortage())
        if (CountOfType(bought, type) < missing) throw NeedMoreSportsmensException();

    IStorage::Amounts resources;
    // Amounts of the same item are added up before the storage is asked: two rewards of 3 and 4
    // need room for 7, though each alone might fit.
    for (const SportQuestReward& reward : quest.GetRewards())
        if (reward.rewardType == SportQuestRewardType::Resource) resources.GetOrAdd(reward.itemId) += reward.count;
    if (!storage->CanAcceptCommoditiesCompletely(resources)) throw NeedMoreStorageException();
}

void SportLaneQuestLogic::HandOver(const SingleSportLaneQuest& quest, std::span<const SportsmanCostUnit> bought) {
    for (const auto& objective : quest.Objectives()) {
        const SportsmanType type = objective->GetSportsmanType();
        // Bought ones count towards the goal and are not removed: with a goal of 5, 2 bought and 4
        // done, min(4, 5 - 2) takes 3. With none bought and 7 done it takes 5, and the surplus
        // stays.
        const int own = std::min(objective->IterationsDone(), objective->IterationsGoal() - CountOfType(bought, type));
        if (own > 0) logicSportsmen->RemoveSportsmen(type, own, {"LaneQuest", std::string(NameOf(type))});
    }
}

void SportLaneQuestLogic::Pay(const SportQuestReward& reward, const std::string& questTypeId) {
    const SpendingInfo source{"LaneQuest", questTypeId};
    const int count = reward.count;
    // Each case returns, so only a type without a case reaches the error below; that reward is
    // logged and skipped, and the claim goes on.
    switch (reward.rewardType) {
    case SportQuestRewardType::Coin: return rewarder->GiveReward(MakeShared<CurrencyReward>(Coins(count), source));
    case SportQuestRewardType::Platinum:
        return rewarder->GiveReward(MakeShared<CurrencyReward>(Platinum(count), source));
    case SportQuestRewardType::FitPoints: return playerProfile->AddFitPoints(count);
    case SportQuestRewardType::Resource:
        return rewarder->GiveReward(MakeShared<CommodityReward>(reward.itemId, count, source, /*force=*/true));
    case SportQuestRewardType::Experience: return rewarder->GiveReward(MakeShared<ExpReward>(count));
    case SportQuestRewardType::Ravurora:
        return rewarder->GiveReward(MakeShared<CurrencyReward>(RavUrora(count), SpendingInfo{"LaneQuest", "Reward"}));
    }
    Debug::LogError("Error RewardType {0}", static_cast<int>(reward.rewardType));
}

void SportLaneQuestLogic::Report(const SingleSportLaneQuest& quest) {
    const auto total = [&](SportQuestRewardType type) {
        int sum = 0;
        for (const SportQuestReward& reward : quest.GetRewards())
            if (reward.rewardType == type) sum = ClampedSum(sum, reward.count);
        return sum;
    };
    analytics->GameEvent("SportLaneQuestComplete", {{"Level", playerProfile->Level()},
                                                    {"Reward Platinum amount", total(SportQuestRewardType::Platinum)},
                                                    {"Reward XP amount", total(SportQuestRewardType::Experience)},
                                                    {"Reward Coins amount", total(SportQuestRewardType::Coin)},
                                                    {"Reward Resource amount", total(SportQuestRewardType::Resource)},
                                                    {"QuestType", quest.QuestTypeId()}});
}

// ----------------------------------------------------------------------------------------------------------- the bonus

void SportLaneQuestLogic::GenerateSequenceReward() {
    const int count = CurrentLaneQuest().QuestsCount();
    if (count < 1) return ResetSequenceReward();
    // One unit for each quest: a series of 4 gives 4, in RavUrora for a draw of 0.5 or more, in
    // Platinum below it. The reward is only stored here, not given.
    const Currency bonus{Random::Shared().Share() >= 0.5f ? CurrencyType::RavUrora : CurrencyType::Platinum, count};
    sequenceReward_ = MakeShared<CurrencyReward>(bonus, SpendingInfo{"LaneQuestReward", ""});
}

void SportLaneQuestLogic::DestroyRewardInSeconds(float seconds) {
    // The order of the two tests matters: without a bonus the flag must stay untouched, or it
    // would remain set with no routine to clear it. While it is set, further calls do not start a
    // second countdown.
    if (!sequenceReward_ || std::exchange(isRemovingReward_, true)) return;
    coroutiner->StartCoroutine(RemoveSequenceReward(seconds));
}

Routine SportLaneQuestLogic::RemoveSequenceReward(float seconds) {
    co_await NextFrame();
    onRewardTaken(seconds);
    co_await GameSeconds(seconds);
    // Flag and bonus are cleared before the listeners are told, because the window's handler asks
    // for the bonus again and must find none.
    isRemovingReward_ = false;
    ResetSequenceReward();
    onRewardUpdated();
}

// -------------------------------------------------------------------------------------------------------------- saving

bool SportLaneQuestLogic::Deserialize(LaneQuestSaveModel save) {
    questManager_->RestoreData(save);
    return true;
}

Task<> SportLaneQuestLogic::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    questManager_->PushTimer(timePassedSinceSave);
    co_return;
}

}
