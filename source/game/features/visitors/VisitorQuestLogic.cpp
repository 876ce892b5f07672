/*
 * Keeps the state of one visitor's quest: its objectives, the rewards and the wait after the
 * visitor has gone. The generator asks it how simple it is and which machines it still needs.
 * Finished exercises come in through CompleteStep and go on to the objectives. When the visitor is
 * kicked the objectives are cleared and a timer starts, for which the quest subscribes to time
 * updates until it unsubscribes.
 */
#include "game/features/visitors/VisitorQuestLogic.h"

#include "engine/container/Context.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Constants.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/gym/equipment/IEquipmentInfo.h"

namespace Quillfen::Liftora {

namespace {
constexpr float videoCoinsMultiplier = 2;

int Scaled(int amount, float factor) { return RoundDown(static_cast<float>(amount) * factor); }
}

void VisitorQuestLogic::AddObjective(VisitorQuestObjectiveData objective) {
    // A surplus objective is dropped with a warning, and the quest stays as it was.
    if (ObjectivesCount() >= maxObjectives)
        return Debug::LogWarning("VisitorQuestLogic : trying to add more than 3 objectives {0}", VisitorId());
    BaseQuestLogicWithObjectives::AddObjective(binder->Create<VisitorQuestObjectiveLogic>(std::move(objective)));
}

// Objectives without an exercise count as simple, and so does a quest with no objectives at all,
// as after a kick.
bool VisitorQuestLogic::IsSimpleExcercises() const {
    return std::ranges::all_of(
        objectives, [](const auto& each) { return !each->GetExercise() || each->GetExercise()->IsSimple(); });
}

bool VisitorQuestLogic::IsSimpleEquipment() const {
    return std::ranges::all_of(
        objectives, [](const auto& each) { return !each->GetExercise() || each->GetExercise()->IsEquipSimple(); });
}

bool VisitorQuestLogic::HasUncompletedExerciseOnEquipment(int estateTypeId) const {
    return std::ranges::any_of(objectives, [&](const auto& objective) {
        const Exercise* const exercise = objective->GetExercise();
        // A completed objective no longer holds a claim on the machine, which lets the generator
        // ask for that kind again.
        return exercise && !objective->Completed() && exercise->equipment && exercise->equipment->id == estateTypeId;
    });
}

// The strictest requirement among the machines decides; without any exercise it is 0.
int VisitorQuestLogic::TrainerLevel() const {
    int level = 0;
    for (const auto& objective : objectives)
        if (const Exercise* const exercise = objective->GetExercise(); exercise && exercise->equipment)
            level = std::max(level, exercise->equipment->trainerLevelRequirement);
    return level;
}

int VisitorQuestLogic::TrainerExp() const {
    double minutes = 1;
    int points = 0;
    for (const auto& objective : objectives) {
        if (const Exercise* const exercise = objective->GetExercise())
            minutes += exercise->duration.Minutes();
        else if (objective->GetExerciseType() < ExerciseType::Unknown)
            points += objective->IterationsGoal();
        else
            Debug::LogError("GetTrainerExp IMPOSIBRU !!!");
    }
    // Minutes are summed as fractions and cut off once at the end. Two exercises of 1.5 minutes
    // make 4 with the starting minute, and a stats objective with a goal of 5 raises that to 9.
    return Truncate(minutes) + points;
}

bool VisitorQuestLogic::CanUseEquipment(const IEquipmentInfo& equipment, std::optional<int> tier) const {
    return std::ranges::any_of(objectives,
                               [&](const auto& objective) { return objective->CanUseEquipment(equipment, tier); });
}

void VisitorQuestLogic::CompleteStep(const Exercise& exercise, const IEquipmentInfo& equipment) {
    bool hasAdvanced = false;
    // One exercise can advance an exercise objective and a stats objective together, but no more
    // than the first fitting one of each type. Searching by type keeps one kind from hiding the
    // other.
    for (const VisitorQuestType type : {VisitorQuestType::Exercise, VisitorQuestType::Stats}) {
        const auto* const served = objectives.Find([&](const auto& objective) {
            return objective->Type() == type && objective->CanUseEquipment(equipment, exercise.tier);
        });
        if (served) (*served)->CompleteSteps(exercise, equipment.UpgradeLevel());
        hasAdvanced |= served != nullptr;
    }
    if (!hasAdvanced && !DebugHacks::visitorCanUseAnyEquipment)
        Debug::LogError("ACHTUNG: VisitorQuestLogic can't complete step");
}

QuestRewards VisitorQuestLogic::CalculateEstimatedRewardsForEquipment(const IEquipmentInfo& equipment) const {
    // The qualified call takes the base class's own reward, without dispatch to an override. The
    // objectives' bonuses are added first, so that share and multiplier below apply to the sum.
    QuestRewards rewards = BaseQuestLogicWithObjectives::Reward();
    for (const auto& objective : objectives)
        rewards = rewards + objective->CalculateEstimatedBonusRewardsForEquipment(equipment);
    return ApplyBonusesToObjectiveReward(rewards);
}

// The rewards must hold both coins and experience, or value() throws. With base 10, bonus 2 to 5,
// share 0.5 and multiplier 2, the bonus first becomes 8 to 12, and then everything doubles to base
// 20 and bonus 16 to 24.
QuestRewards VisitorQuestLogic::ApplyBonusesToObjectiveReward(const QuestRewards& rewards) const {
    CurrencyQuestRewardItem coins = rewards.GetCoins().value();
    // These refer into the coins item, so changing them changes what goes into the result.
    int &base = coins.baseReward.amount, &least = coins.bonusMinReward, &most = coins.bonusMaxReward;
    if (const float share = AdditionalCoinsBonus(); share > 0) {
        least += Scaled(base + least, share);
        most += Scaled(base + most, share);
    }
    if (const float multiplier = GetActiveCoinsMultiplier(); multiplier > 0)
        for (int* const amount : {&base, &least, &most}) *amount = Scaled(*amount, multiplier);

    QuestRewards result{coins, rewards.Experience().value()};
    // Modifiers run last and in list order, each on the result of the one before, so reordering
    // them can change the reward.
    for (const auto& modifier : rewardModifiers_) result = modifier->ApplyChangeIfNecessaryTo(*this, result);
    return result;
}

float VisitorQuestLogic::GetPossibleCoinsMultiplier() const {
    const auto& placement = DataTables::Instance().rewardedAdsConfig.placementSettings.doubleCoins;
    const std::optional<CurrencyQuestRewardItem> coins = Reward().GetCoins();
    // Measured by the most the quest could pay, base plus highest bonus; 0 is returned when that
    // falls short or there are no coins.
    const bool isWorthIt = coins && coins->baseReward.amount + coins->bonusMaxReward >= placement.minCoinsToStart;
    return isWorthIt ? videoCoinsMultiplier : 0;
}

bool VisitorQuestLogic::Claim() {
    if (!BaseQuestLogic::Claim()) return false;
    // Let go only after the base class has accepted the claim; a refused one leaves the delegate
    // in place.
    getCoinsBonusDelegate = {};
    return true;
}

void VisitorQuestLogic::OnVisitorKick() {
    Timer() = TimerFloat(regenerationSeconds);
    objectives.Clear();
    data->visitorId = Constants::InvalidId;
    StartTicking();
    // Comes last, so that the manager finds the quest already emptied and its timer set.
    visitorQuestsManager->OnQuestsChanged();
}

void VisitorQuestLogic::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    BaseQuestLogic::OnPostLoad(timePassedSinceSave, loadTimeUtc);
    // Resumes a wait that still has a timer once the base class has dealt with loading.
    if (Timer()) StartTicking();
}

void VisitorQuestLogic::StartTicking() {
    // The flag lets repeated calls through without a second subscription, for instance when a kick
    // follows a resumed wait.
    if (!std::exchange(isTicking_, true)) SubscribeTimeUpdate::Send(this);
}

/*  It leaves the list when its time has run out, and when the wait is skipped.  */
void VisitorQuestLogic::Unsubscribe() {
    if (std::exchange(isTicking_, false)) UnSubscribeTimeUpdate::Send(this);
}

SharedSkipSettings VisitorQuestLogic::UsualSkipSettings() const {
    return visitorQuestsManager->RegenQuestSkipSettings();
}

}
