/*  One wish of a visitor: to do an exercise so many times, or to gain so many points for one part of the body. Each
    step adds its pay to the record, more of it on an upgraded piece.  */
#pragma once

#include "game/features/quests/BaseQuestLogic.h"
#include "game/features/visitors/VisitorQuestBalance.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;
class ISkipSettings;
class ISkipStrategy;

class VisitorQuestObjectiveLogic : public BaseQuestObjectiveLogic<VisitorQuestObjectiveData> {
public:
    /*  An objective of the type Exercise must have one.  */
    explicit VisitorQuestObjectiveLogic(VisitorQuestObjectiveData data);

    VisitorQuestType Type() const { return data.type; }
    ExerciseType GetExerciseType() const { return data.exerciseType; }
    /*  Null for an objective of any other type.  */
    const Exercise* GetExercise() const { return Type() == VisitorQuestType::Exercise ? data.exercise.Get() : nullptr; }

    /*  Whether it would advance on that piece; without a tier, by any of its exercises.  */
    bool CanUseEquipment(const IEquipmentInfo& equipment, std::optional<int> tier = std::nullopt) const;
    bool CanUseEstateType(const EstateType& estateType) const;

    void CompleteSteps(const Exercise& exercise, int equipmentUpgradeLevel);
    /*  The steps count as if they were done on a plain piece.  */
    void CompleteSteps(int steps) override { Advance(steps, 0); }

    /*  What has been earned, and what the rest earns on a plain piece.  */
    int CoinsReward() const override;
    int ExperienceReward() const override;
    /*  What the next exercise would earn on top on that piece.  */
    QuestRewards CalculateEstimatedBonusRewardsForEquipment(const IEquipmentInfo& equipment) const;
    /*  The cost is in RavUrora. For an exercise it is the price of one, however many are left.  */
    int GetRemainingSkipCost(const ISkipSettings& skipSettings) const;

private:
    struct Pay {
        float coins = 0, experience = 0;
    };
    Pay PayPerStep() const;
    static Pay UpgradeMultipliers(int upgradeLevel);
    const VisitorQuestBalance::StatsObjectiveBalance* StatsBalance() const;
    void Advance(int steps, int upgradeLevel);
    void RepairAccumulatedRewards();

    Inject<ISkipStrategy> skipStrategy{this};
};

}
