/*
 * Keeps the list of visitor quests, and beside it the rows that removed ones have left open. New
 * and loaded quests both go through GeneratePredefinedQuest, which creates, fills and inserts
 * them. Finished exercises come in by an event and go on to the visitor's quest; its completion
 * and claim come back through the overrides, which report, pay and ask for a save. Loading has two
 * steps: Deserialize builds the quests, and OnPostLoad, when the persons can be asked for, drops
 * those whose visitor is not there.
 */
#include "game/features/visitors/VisitorQuestsManager.h"

#include "engine/container/Context.h"
#include "game/core/audio/IQuestSounds.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/quests/IQuestViews.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestGenerator.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/SkipSettings.h"
#include "platform/analytics/IAnalytics.h"

#include <ranges>

namespace Quillfen::Liftora {

namespace {
/*  A visitor who becomes a sportsman is himself the pay, in place of the coins.  */
Rewards PayOf(const VisitorQuestLogic& quest) {
    const QuestRewards promised = quest.Reward();
    Rewards pay;
    for (const QuestRewardItem& item : promised.RewardItems()) {
        const auto* const money = std::get_if<CurrencyQuestRewardItem>(&item);
        // Only the coins fall away for a future sportsman. Money in another currency is still
        // paid, and so is the experience below.
        if (!money || (quest.ShouldBecomeSportsman() && money->baseReward.type == CurrencyType::Coins)) continue;
        pay.push_back(
            MakeShared<CurrencyReward>(money->CalculateTotalReward(), SpendingInfo{"ClientQuest", "ClientQuest"}));
    }
    const ExpQuestRewardItem experience = promised.Experience().value_or(ExpQuestRewardItem{});
    if (experience.baseReward + experience.bonusMaxReward > 0) pay.push_back(experience.PlayerReward());
    return pay;
}

void AddToSave(VisitorQuestsSaveModel& save, VisitorQuestLogic& quest) {
    save.questsData.push_back(quest.Serialize());
    // The visitor's id is all that ties an objective to its quest on loading. A place that
    // regenerates has no objectives and adds none.
    for (const auto& objective : quest.Objectives())
        save.questsObjectiveData.push_back({quest.VisitorId(), objective->GetData()});
}
}

void VisitorQuestsManager::Start() {
    BaseQuestManager::Start();
    regenQuestSkipSettings_ =
        std::make_shared<BalanceDataSkipSettings>(DataTables::Instance().visitorQuestBalance.regenQuestSkipSettings);
    gameStarted->AddListener(this, [this](bool) { Redraw(); });
    // Outside the main mode finished exercises are not followed, so they advance no quest.
    if (!game->IsInMainMode()) return;
    CharacterDeathEvent::Event.Add(this, [this](int) { Redraw(); });
    CharacterEnteredRoomEvent::Event.Add(this, [this](Person&) { Redraw(); });
    CharacterFinishingExerciseEvent::Event.Add(this, &VisitorQuestsManager::OnCharacterFinishingExerciseEvent);
}

void VisitorQuestsManager::OnDestroy() {
    BaseQuestManager::OnDestroy();
    CharacterFinishingExerciseEvent::Event.Remove(this, &VisitorQuestsManager::OnCharacterFinishingExerciseEvent);
    presenter = nullptr;
}

void VisitorQuestsManager::Redraw() {
    if (presenter) presenter->ScheduleUpdateView();
}

void VisitorQuestsManager::OnQuestsChanged() {
    saveRequested->Dispatch(SaveType::OnThisFrame);
    Redraw();
}

Shared<VisitorQuestLogic> VisitorQuestsManager::NewVisitorQuest(Shared<VisitorQuestData> data) {
    // The draw must come first, as the data is given away in the next statement. The generator is
    // asked before the new quest is in the list, so it sees only the others.
    data->shouldBecomeSportsman = generator->DrawSportsman();
    const auto quest =
        GeneratePredefinedQuest(std::move(data), generator->GenerateRandomQuest(Quests(), playerProfile->Level()));
    OnQuestsChanged();
    return quest;
}

Shared<VisitorQuestLogic>
VisitorQuestsManager::GeneratePredefinedQuest(Shared<VisitorQuestData> data,
                                              const std::vector<VisitorQuestObjectiveData>& objectives) {
    const Shared<VisitorQuestLogic> quest =
        binder->Create<VisitorQuestLogic>(std::move(data), rewardModifierFactory->CreateList());
    // The objectives go in after the binder has given the quest its services, and before the list
    // gets it.
    for (const VisitorQuestObjectiveData& objective : objectives) quest->AddObjective(objective);
    InsertQuest(quest);
    Redraw();
    return quest;
}

void VisitorQuestsManager::InsertQuest(Shared<VisitorQuestLogic> quest, int) {
    // The index of the caller is not used. The first free row has no gap above it, so it is also
    // an index into the list: with rows 2 and 5 free the quest takes 2, and 5 stays free.
    BaseQuestManager::InsertQuest(std::move(quest), freeRows_.empty() ? 0 : freeRows_.front());
    if (!freeRows_.empty()) freeRows_.erase(freeRows_.begin());
}

void VisitorQuestsManager::RemoveQuest(const VisitorQuestLogic& quest) {
    int row = BaseQuestManager::RemoveQuest(quest);
    if (row < 0) return;
    auto next = freeRows_.begin();
    // The base tells an index among the quests that are left, while a free row counts the gaps
    // too, so each gap at or above it moves it down by one. With row 1 free and quests in rows 0,
    // 2 and 3, the second quest has index 1 and gets row 2. It is inserted where the search
    // stopped, which keeps the rows ascending.
    for (; next != freeRows_.end() && *next <= row; ++next) ++row;
    freeRows_.insert(next, row);
    OnQuestsChanged();
}

std::vector<Handle<VisitorQuestLogic>> VisitorQuestsManager::Rows() const {
    std::vector<Handle<VisitorQuestLogic>> rows = Quests();
    // No more gaps are shown than guests could still come: with room for 5 and 3 quests, two at
    // most. The bound at 0 serves a club that is over its capacity. The rows go in ascending, so
    // that each finds the gaps above it already in place.
    const int places = std::max(roomCapacity->GetStyleCapacity(RoomType::Club) - QuestsCount(), 0);
    for (const int row : freeRows_ | std::views::take(places))
        rows.emplace(rows.begin() + std::min<ptrdiff_t>(row, std::ssize(rows)));
    return rows;
}

Shared<VisitorQuestLogic> VisitorQuestsManager::GetVisitorQuest(int characterId) const {
    const auto* const found = quests.Find([&](const auto& quest) { return quest->VisitorId() == characterId; });
    return found ? *found : nullptr;
}

void VisitorQuestsManager::OnCharacterFinishingExerciseEvent(Person& person, Equipment& equipment,
                                                             const Exercise& exercise, ExerciseInitiator,
                                                             ExerciseFlags) {
    const auto* const visitor = dynamic_cast<PersonVisitor*>(&person);
    if (!visitor || !visitor->VisitorQuest()) return;
    visitor->VisitorQuest()->CompleteStep(exercise, equipment);
    Redraw();
}

void VisitorQuestsManager::OnQuestCompleted(Handle<VisitorQuestLogic> quest) {
    const QuestRewards reward = quest->Reward();
    const auto coins = reward.GetCoins().value_or(CurrencyQuestRewardItem{});
    const auto experience = reward.Experience().value_or(ExpQuestRewardItem{});
    analytics->GameEvent("VisitorQuestComplete",
                         {{"Level", playerProfile->Level()},
                          {"Reward Coins amount", coins.baseReward.amount},
                          {"Reward Coins amount bonus", coins.bonusMaxReward},
                          {"Reward XP amount", experience.baseReward},
                          {"Reward XP amount bonus", experience.bonusMaxReward},
                          {"Reward Sportsmen", quest->ShouldBecomeSportsman() ? "yes" : "no"},
                          {"Visitors available", roomCapacity->GetStyleCapacity(RoomType::Club)}});
    OnQuestsChanged();
}

void VisitorQuestsManager::OnQuestClaimed(Handle<VisitorQuestLogic> quest) {
    // Reckoned before the visitor is told and leaves, so that nothing this sets off can change the
    // pay.
    const Rewards pay = PayOf(*quest);
    if (Person* const visitor = personManager->GetPerson(quest->VisitorId())) {
        VisitorQuestClaimedRequest::Send(*visitor);
        visitor->Quit();
    }
    TrainVisitor::Send();
    if (sounds) sounds->Claim(1);
    if (!pay.empty()) rewarder->GiveRewards(pay);
    OnQuestsChanged();
}

VisitorQuestsSaveModel VisitorQuestsManager::Serialize() {
    // A copy, since what was set aside is needed again for the next save. The quests in play are
    // added to it.
    VisitorQuestsSaveModel save = setAside_;
    for (const Shared<VisitorQuestLogic>& quest : quests) AddToSave(save, *quest);
    return save;
}

bool VisitorQuestsManager::Deserialize(VisitorQuestsSaveModel save) {
    setAside_.unread = std::move(save.unread);
    for (const Shared<VisitorQuestData>& data :
         save.questsData | std::views::reverse) { // each comes in above the others
        if (!data) continue;
        if (data->visitorId == Constants::InvalidId && !data->timer)
            Debug::LogError("VisitorQuestManager.IPersistent.Deserialize visitorId == -1 && timer == null");
        std::vector<VisitorQuestObjectiveData> objectives;
        for (const auto& [visitorId, objective] : save.questsObjectiveData) {
            // An exercise that could not be found leaves a null here, and the objective is
            // dropped, for it would have neither steps to do nor pay. Objectives of points need no
            // exercise.
            const bool isDoable = objective.type == VisitorQuestType::Stats ||
                                  (objective.type == VisitorQuestType::Exercise && objective.exercise);
            if (visitorId == data->visitorId && isDoable) objectives.push_back(objective);
        }
        GeneratePredefinedQuest(data, objectives);
    }
    return true;
}

Task<> VisitorQuestsManager::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    for (const Handle<VisitorQuestLogic>& quest : Quests()) {
        quest->OnPostLoad(timePassedSinceSave, loadTimeUtc);
        // A place that regenerates has a timer and no visitor, and stays.
        if (quest->Timer() || personManager->GetPerson(quest->VisitorId())) continue;
        // A quest without its visitor would block a place for good.
        if (personManager->IsSetAside(quest->VisitorId()))
            AddToSave(setAside_, *quest);
        else
            Debug::LogWarning("[Visitors] The save has a quest of visitor {0}, but not him. His place is freed.",
                              quest->VisitorId());
        // Removed through the base, so that no free row is left behind and no save is asked for in
        // the middle of loading.
        BaseQuestManager::RemoveQuest(*quest);
    }
    Redraw();
    co_return;
}

}
