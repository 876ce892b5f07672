/*  Draws what a new visitor wants. The player's level decides how much it is, and the rule sets of the balance spread
    machines, tiers and upgrades over all the quests that are in the club.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

class ExerciseEquipSelector;
class IEquipmentManager;
class ISportClub;
class IPlayerProfileManager;
class VisitorQuestLogic;

class VisitorQuestGenerator : public Object {
public:
    using Quests = std::vector<Handle<VisitorQuestLogic>>;

    /*  The objectives of one more quest beside those.  */
    std::vector<VisitorQuestObjectiveData> GenerateRandomQuest(const Quests& existing, int level);
    bool DrawSportsman() const;

private:
    /*  How many more objectives the rules want for each machine level, tier or upgrade level.  */
    using Wanted = Map<int, int>;

    static int RandomObjectivesCount(int level);
    static int RandomExerciseIterations(int level);
    static int RandomEquipmentUpgradeLevel(const EstateType& type, int level, Wanted& requiredUpgradeLevels);
    static int GetLevelOffsetThresholdByEquipmentUpgradeLevel(int upgradeLevel);
    static Wanted FillExistingEquipmentLevelRules(const Quests& existing, int level);
    static Wanted FillExistingQuestExercisesTierRules(const Quests& existing, int level);
    static Wanted FillExistingQuestEquipmentUpgradeLevelRequirementRules(const Quests& existing, int level);

    std::vector<Handle<const EstateType>> DrawEquipment(const Quests& existing, int level, int count);
    /*  False once more visitors wait for such a piece than the club has, and one more.  */
    bool IsEquipmentRelevant(const EstateType& type, const Quests& existing) const;
    Handle<const Exercise> DrawExercise(const Handle<const EstateType>& type, int level, bool needSimple,
                                        Wanted& tiers);
    VisitorQuestObjectiveData DrawStatsObjective(int level);

    Inject<ExerciseEquipSelector> selector{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ISportClub> logicSportsmen{this};
};

}
