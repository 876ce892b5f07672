/*  What the daily quests ask for and give, for each of their kinds and grades.  */
#pragma once

#include "game/player/economy/CommodityType.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

enum class DailyQuestType;

/*  How a number is found: {"A": "Range", "Data": [2, 5]}. Who asks for it decides what the operator means there.  */
struct JMath {
    enum class JOp { Data, Range, Lerp, Random, Level };
    JOp a = JOp::Data; /* the operator */
    std::vector<int> data;
    static void Describe(RecordType& record);
};

/*  How often one of these types is drawn.  */
struct StorableReward {
    int amount = 0;
    std::vector<CommodityType> types;
    static void Describe(RecordType& record);
};

/*  One kind at one grade.  */
struct DailyQuestGradeConfig {
    DailyQuestType type{};
    int level = 0;
    int reset = 0; /* seconds */
    std::optional<JMath> related, exercise, equipment, rewardExp, rewardCoins, goal;
    std::vector<JMath> relatedGoal;
    std::vector<StorableReward> rewardResource;
};

struct DailyQuestConfig {
    DailyQuestType type{};
    int level = 0;               /* the player's, from which on it comes */
    int reset = 0, leadTime = 0; /* seconds */
    /*  Each list goes by grade; any of them may be missing.  */
    std::vector<JMath> related, exercise, equipment, rewardExp, rewardCoins, goal;
    std::vector<std::vector<JMath>> relatedGoal;
    std::vector<std::vector<StorableReward>> rewardResource;
    static void Describe(RecordType& record);

    int MaxGrade() const;
    /*  The last one for all grades beyond it.  */
    DailyQuestGradeConfig GetQuestGradeConfig(int grade) const;
};

struct DailyQuestSettings {
    int timeLimit = 0, questCooldown = 0, discardQuestCooldown = 0; /* seconds */
    std::vector<int> questAmountUnlocks;                            /* the levels at which there is one more */
    std::vector<JMath> multiplier;                                  /* of goals: [below this level, times] */
    std::vector<DailyQuestConfig> questConfigs, startedQuestConfigs;
    static void Describe(RecordType& record);

    const DailyQuestConfig* GetConfig(DailyQuestType type) const;
    int BackPacksPerDay() const;
};

}
