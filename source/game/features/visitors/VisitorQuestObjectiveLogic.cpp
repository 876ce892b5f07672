/*
 * Counts the steps of one objective and reckons their pay. Finished work comes in through
 * CompleteSteps, and Advance cuts it to what is left, pays it at the rates of the piece used and
 * adds it to the accumulated sums before the base counts the steps. The rewards told are these
 * sums plus plain pay for the steps still to do. PayFor rounds them all, so record, repair and
 * estimate agree in it.
 */
#include "game/features/visitors/VisitorQuestObjectiveLogic.h"

#include "game/core/config/DataTables.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/player/skip/ISkipStrategy.h"

namespace Quillfen::Liftora {

namespace {
/*  Pay is reckoned in single precision and rounded down: 0.7 times 10 is 7 so, and 6 in double.  */
int PayFor(float perStep, int steps, float multiplier = 1) {
    // The fraction is lost once per call: at 1.5 a step, two steps at once pay 3, but two calls of
    // one step pay 1 each.
    return RoundDown(perStep * static_cast<float>(steps) * multiplier);
}

/*  A friend's save may say anything. These bounds lie far beyond all tables, and sums of them fit an int.  */
VisitorQuestObjectiveData WithinBounds(VisitorQuestObjectiveData data) {
    constexpr int mostSteps = 10'000, highestPay = 10'000'000;
    data.iterationsGoal = std::clamp(data.iterationsGoal, 0, mostSteps);
    // The goal must be bounded first, as it is the upper limit here, and std::clamp needs one that
    // is not below 0. A goal of -5 becomes 0, and so do the steps done.
    data.iterationsDone = std::clamp(data.iterationsDone, 0, data.iterationsGoal);
    for (int* const pay : {&data.accumulatedCoinsReward, &data.accumulatedExperienceReward})
        *pay = std::clamp(*pay, 0, highestPay);
    return data;
}
}

VisitorQuestObjectiveLogic::VisitorQuestObjectiveLogic(VisitorQuestObjectiveData data)
    : BaseQuestObjectiveLogic(WithinBounds(std::move(data))) {
    RepairAccumulatedRewards();
}

/*  Older saves counted the steps, but not their pay.  */
void VisitorQuestObjectiveLogic::RepairAccumulatedRewards() {
    if (data.iterationsDone < 1 || (data.accumulatedCoinsReward != 0 && data.accumulatedExperienceReward != 0)) return;
    const int coins = PayFor(PayPerStep().coins, data.iterationsDone);
    const int experience = PayFor(PayPerStep().experience, data.iterationsDone);
    // One sum may rightly be 0, as for an exercise without experience. Then 30 coins at plain
    // rates against 45 recorded, and 0 against 0, are no gain, and the record keeps what an
    // upgraded piece has added.
    if (coins <= data.accumulatedCoinsReward && experience <= data.accumulatedExperienceReward) return;
    Debug::Log(
        "Fixing Visitor Quest objective accumulated reward. Steps done: {0}, Coins: {1} (was {2}), Experience: {3} "
        "(was {4}).",
        data.iterationsDone, coins, data.accumulatedCoinsReward, experience, data.accumulatedExperienceReward);
    data.accumulatedCoinsReward = coins;
    data.accumulatedExperienceReward = experience;
}

const VisitorQuestBalance::StatsObjectiveBalance* VisitorQuestObjectiveLogic::StatsBalance() const {
    return DataTables::Instance().visitorQuestBalance.statsObjectives.Find(data.exerciseType);
}

VisitorQuestObjectiveLogic::Pay VisitorQuestObjectiveLogic::PayPerStep() const {
    if (const Exercise* const exercise = GetExercise())
        return {static_cast<float>(exercise->profits.coins), static_cast<float>(exercise->profits.exp)};
    if (Type() != VisitorQuestType::Stats) {
        Debug::LogError("VisitorQuestObjectiveLogic : wrong quest type");
        return {};
    }
    const auto* const row = StatsBalance();
    // A part of the body without a row in the table still pays one coin and one experience a
    // point.
    return row ? Pay{row->coinsRewardMultiplier, row->experienceRewardMultiplier} : Pay{1, 1};
}

VisitorQuestObjectiveLogic::Pay VisitorQuestObjectiveLogic::UpgradeMultipliers(int upgradeLevel) {
    const auto at = [&](const std::vector<float>& byLevel) {
        // In a list of three, level 5 takes the last entry and a negative level the first. The
        // bound at 0 must come before the cast, which would turn -1 into a huge number and so pick
        // the last.
        return byLevel.empty() ? 1
                               : byLevel[std::min(static_cast<size_t>(std::max(upgradeLevel, 0)), byLevel.size() - 1)];
    };
    const auto& upgrades = DataTables::Instance().balanceData.equipment.upgrades;
    return {at(upgrades.coinsRewardMultipliers), at(upgrades.experienceRewardMultipliers)};
}

bool VisitorQuestObjectiveLogic::CanUseEquipment(const IEquipmentInfo& equipment, std::optional<int> tier) const {
    const bool isWrongTier = tier && GetExercise() && GetExercise()->tier != *tier;
    return !isWrongTier && equipment.UpgradeLevel() >= data.equipmentUpgradeLevel &&
           CanUseEstateType(equipment.GetEstateType());
}

bool VisitorQuestObjectiveLogic::CanUseEstateType(const EstateType& estateType) const {
    if (!estateType.IsUsable() || Completed()) return false;
    if (Type() == VisitorQuestType::Stats) return estateType.stats.Get(data.exerciseType) > 0;
    return GetExercise() && std::ranges::count(estateType.exercisesIds, GetExercise()->id) > 0;
}

void VisitorQuestObjectiveLogic::CompleteSteps(const Exercise& exercise, int equipmentUpgradeLevel) {
    // One exercise is one step here, whichever it was, so the caller must have matched it. For
    // points, an exercise that gives 12 makes 12 steps.
    Advance(Type() == VisitorQuestType::Stats ? exercise.stats.Get(data.exerciseType) : 1, equipmentUpgradeLevel);
}

void VisitorQuestObjectiveLogic::Advance(int steps, int upgradeLevel) {
    if (Completed()) return Debug::LogError("Trying to call CompleteSteps for completed objective ");
    // Cut before the pay is reckoned: 12 points with 5 left are paid as 5.
    steps = std::min(steps, IterationsLeft());
    if (steps < 1) return;
    const Pay pay = PayPerStep(), multipliers = UpgradeMultipliers(upgradeLevel);
    data.accumulatedCoinsReward += PayFor(pay.coins, steps, multipliers.coins);
    data.accumulatedExperienceReward += PayFor(pay.experience, steps, multipliers.experience);
    BaseQuestObjectiveLogic::CompleteSteps(steps);
}

int VisitorQuestObjectiveLogic::CoinsReward() const {
    // With 4 of 10 steps done at 1.5 times 10 coins, 60 are earned and 60 are to come, 120 in all.
    return data.accumulatedCoinsReward + PayFor(PayPerStep().coins, IterationsLeft());
}

int VisitorQuestObjectiveLogic::ExperienceReward() const {
    return data.accumulatedExperienceReward + PayFor(PayPerStep().experience, IterationsLeft());
}

QuestRewards
VisitorQuestObjectiveLogic::CalculateEstimatedBonusRewardsForEquipment(const IEquipmentInfo& equipment) const {
    if (equipment.UpgradeLevel() < 1 || !CanUseEquipment(equipment)) return {};
    int fewestSteps = 1, mostSteps = 1;
    if (Type() == VisitorQuestType::Stats) {
        // The ends start crossed, the fewest at the top and the most at 0, so that the first
        // exercise sets both.
        fewestSteps = IterationsLeft();
        mostSteps = 0;
        for (const Handle<const Exercise>& exercise : equipment.GetEstateType().exercises) {
            if (!exercise) continue;
            const int steps = std::clamp(exercise->stats.Get(data.exerciseType), 0, IterationsLeft());
            fewestSteps = std::min(fewestSteps, steps);
            mostSteps = std::max(mostSteps, steps);
        }
    }
    const Pay pay = PayPerStep(), multipliers = UpgradeMultipliers(equipment.UpgradeLevel());
    // Only the share above plain pay is a bonus, and a multiplier below 1 gives none. At 1.5, with
    // 10 coins a point and 3 to 8 points, it is 15 to 40 coins.
    const Pay extra{std::max(0.0f, multipliers.coins - 1), std::max(0.0f, multipliers.experience - 1)};
    return {CurrencyQuestRewardItem{Coins(0), PayFor(extra.coins, fewestSteps, pay.coins),
                                    PayFor(extra.coins, mostSteps, pay.coins)},
            ExpQuestRewardItem{0, PayFor(extra.experience, fewestSteps, pay.experience),
                               PayFor(extra.experience, mostSteps, pay.experience)}};
}

int VisitorQuestObjectiveLogic::GetRemainingSkipCost(const ISkipSettings& skipSettings) const {
    if (const Exercise* const exercise = GetExercise()) {
        const auto price = skipStrategy->GetSkipCost(skipSettings, static_cast<float>(exercise->duration.Seconds()));
        return price ? price->AmountOf(CurrencyType::RavUrora) : 0;
    }
    // Points are priced by how many are left: at 0.5 each, 7 cost 3. Without a row the price is 0.
    const auto* const row = Type() == VisitorQuestType::Stats ? StatsBalance() : nullptr;
    return row ? PayFor(row->skipCost, IterationsLeft()) : 0;
}

}
