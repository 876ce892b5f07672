/*
 * Keeps the list of quests full, pays what is claimed and carries the records through a save. A
 * quest, whether new, restored or a replacement, first gets its dependencies from the binder and
 * only then enters the list, since it begins to listen there. Filling up asks the generator just
 * for the missing number, while an expired quest or a new day's backpack goes through
 * ReplaceQuest, which keeps the place. Changes to the list, completions and claims end in
 * OnChanged, which updates the count and requests a save.
 */
#include "game/features/dailyquests/DailyQuestManager.h"

#include "engine/container/Context.h"
#include "game/core/audio/IQuestSounds.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/features/dailyquests/DailyQuestGenerator.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/SkipSettings.h"
#include "game/player/storage/IStorage.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void DailyQuestManager::Start() {
    BaseQuestManager::Start();
    questSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(
        DataTables::Instance().balanceData.quests.dailyQuests.questSkipSettings);
    questSeen->AddListener(this, &DailyQuestManager::OnQuestSeen);
    newDayStarted->AddListener(this, &DailyQuestManager::OnNewDay);
}

// Undoes the two subscriptions of Start, in the reverse order of the set-up: its own first, then
// the base class.
void DailyQuestManager::OnDestroy() {
    questSeen->RemoveListener(this, &DailyQuestManager::OnQuestSeen);
    newDayStarted->RemoveListener(this, &DailyQuestManager::OnNewDay);
    BaseQuestManager::OnDestroy();
}

std::vector<std::shared_ptr<const DailyQuestData>> DailyQuestManager::QuestsData() const {
    std::vector<std::shared_ptr<const DailyQuestData>> records;
    for (const Shared<DailyQuest>& quest : quests) records.push_back(quest->Serialize());
    return records;
}

Found<DailyQuest> DailyQuestManager::BackPack() const {
    const auto* const found = quests.Find([](const Shared<DailyQuest>& quest) { return quest->IsBackPack(); });
    return Found(found ? found->get() : nullptr);
}

bool DailyQuestManager::CanClaimQuest(const DailyQuest& quest) const {
    // The reward must fit as a whole; a backpack that would fit only in part cannot be claimed.
    return !quest.IsBackPack() || storage->CanAcceptCommoditiesCompletely(quest.RewardResource());
}

bool DailyQuestManager::IsAvailableDailyBonus() const { return dailyBonusLogic->IsAvailable(); }

// Counted in UTC from the earliest date, so a stored value keeps its meaning after a restart or in
// another time zone.
double DailyQuestManager::NowInSeconds() const { return (dateTime->UtcNow() - DateTime::least).Seconds(); }

std::optional<double> DailyQuestManager::SecondsSinceClaim(DailyQuestType type) const {
    const double* const claimedAt = lastClaimed_.Find(type);
    return claimedAt ? std::optional(NowInSeconds() - *claimedAt) : std::nullopt;
}

void DailyQuestManager::UpdateItemsCount() {
    // Both numbers include the backpack. If the level allows 6 and 4 are in the list, 2 are
    // created; a surplus gives a negative number and removes nothing.
    const int missing = dailyQuestGenerator->GetQuestsCount(playerProfile->Level()) - static_cast<int>(quests.Size());
    if (missing <= 0 || game->IsInDemoMode()) return;
    dailyQuestGenerator->Create(missing, [this](Shared<DailyQuest> quest) { Add(std::move(quest)); });
    OnChanged();
}

void DailyQuestManager::Add(Shared<DailyQuest> quest) {
    // Must come before AddQuest: the quest subscribes on entering the list, through signals that
    // are injected here.
    binder->Inject(*quest);
    AddQuest(std::move(quest));
}

void DailyQuestManager::ReplaceQuest(DailyQuest& old) {
    const Shared<DailyQuest> next = dailyQuestGenerator->ReCreateQuest(old);
    binder->Inject(*next);
    // A second owner for the old quest. Without it the removal could destroy the quest before
    // listeners are told which one was replaced. The old quest must be in the list, as the search
    // result is used unchecked.
    const Shared<DailyQuest> stillKnown =
        *quests.Find([&](const Shared<DailyQuest>& quest) { return quest.get() == &old; });
    // The removal runs first and yields the position at which the new quest goes in, so the order
    // of places does not change.
    InsertQuest(next, RemoveQuest(old));
    dailyQuestReplaced->Dispatch(stillKnown.get(), next.get());
    OnChanged();
}

void DailyQuestManager::OnNewDay(int) {
    // The grades are reset before the backpack is replaced, because its successor is drawn by the
    // grade of the old one. The other quests stay in the list.
    for (const Shared<DailyQuest>& quest : quests) quest->ResetGrade();
    if (DailyQuest* const backPack = BackPack()) ReplaceQuest(*backPack);
}

void DailyQuestManager::OnQuestClaimed(Handle<DailyQuest> quest) {
    // Read once, so that what is paid and what is reported to analytics are the same.
    const QuestRewards rewards = quest->Reward();
    lastClaimed_.Set(quest->GetDailyQuestType(), NowInSeconds());
    Pay(rewards);
    OnChanged();
    // A backpack is recorded, paid and saved like the rest, but gets no report and no sound here.
    // The report reads both experience and coins from the reward.
    if (quest->IsBackPack()) return;

    analytics->GameEvent("DailyQuestComplete", {{"Level", playerProfile->Level()},
                                                {"Quest Type", NameOf(quest->GetDailyQuestType())},
                                                {"Reward XP amount", rewards.Experience()->baseReward},
                                                {"Reward Coins amount", rewards.GetCoins()->baseReward.amount}});
    if (sounds) sounds->Claim();
}

void DailyQuestManager::Pay(const QuestRewards& rewards) {
    std::vector<RewardOptions> paid;
    // Rewards with an amount of zero are left out of what the rewarder receives.
    for (const Shared<Reward>& reward : rewards.ToPlayerRewards("DailyQuest"))
        if (reward->Amount() > 0) paid.push_back({.reward = reward, .explosion = OptionalPosition::Empty()});
    rewarder->GiveRewards(paid, /*particlesForce=*/1);
}

void DailyQuestManager::CountUpdatedQuests() {
    const auto wantsAttention = [](const Shared<DailyQuest>& quest) {
        // A finished quest counts even if it is the backpack; a new one counts only if it is not.
        // A ready backpack, one new quest and one already seen and still running give 2.
        return quest->IsReadyToClaim() || (quest->IsNew() && !quest->IsBackPack());
    };
    dailyQuestsCountUpdated->Dispatch(static_cast<int>(std::ranges::count_if(quests, wantsAttention)));
}

void DailyQuestManager::OnChanged() {
    CountUpdatedQuests();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

DailyQuestsSaveModel DailyQuestManager::Serialize() {
    DailyQuestsSaveModel save{.questsData = {}, .lastClaimed = lastClaimed_};
    for (const Shared<DailyQuest>& quest : quests) save.questsData.push_back(quest->Serialize());
    return save;
}

bool DailyQuestManager::Deserialize(DailyQuestsSaveModel save) {
    // Reports success without reading the records, so the list stays empty in demo mode.
    if (game->IsInDemoMode()) return true;
    for (const Shared<DailyQuestData>& record : save.questsData)
        if (record) Add(DailyQuest::Create(record, rewardModifierFactory->CreateList()));
    lastClaimed_ = std::move(save.lastClaimed);
    return true;
}

Task<> DailyQuestManager::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    for (const Shared<DailyQuest>& quest : quests) quest->OnPostLoad(timePassedSinceSave, loadTimeUtc);
    // A claim time of 2000 with the clock now at 1500 becomes 1500, so SecondsSinceClaim starts
    // from 0 and not from -500.
    for (auto& [type, claimedAt] : lastClaimed_) claimedAt = std::min(claimedAt, NowInSeconds()); // the clock was ahead
    UpdateItemsCount();
    // Needed even after the line above, which returns without counting when no quest is missing.
    CountUpdatedQuests();
    co_return;
}

}
