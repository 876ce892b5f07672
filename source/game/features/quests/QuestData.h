/*  What is saved of quests. A quest and the person who brings it are saved in different places and refer to the same
    record, so it is held by Shared.  */
#pragma once

#include "engine/records/Unread.h"
#include "game/core/util/TimerFloat.h"
#include "game/gym/equipment/EstateType.h"
#include "game/player/economy/CommodityType.h"

#include <optional>

namespace Quillfen::Liftora {

enum class DailyQuestType;

enum class QuestStage { New, InProgress, Completed };
enum class QuestType { Visitor, Daily, Sport, Juice };
enum class VisitorQuestType { Exercise, Stats, None };

struct BaseQuestData {
    bool claimed = false, deleted = false;
    QuestType type;
    int iterationsDone = 0;
    std::optional<TimerFloat> timer;
    bool isNew = true;
    bool shouldBecomeSportsman = false;

    explicit BaseQuestData(QuestType type)
        : type(type) {}
    static void Describe(RecordType& record);
    /*  Empty without a timer.  */
    std::string GetTime() const; /* Nothing shipped uses it yet. */
};

struct DailyQuestData : BaseQuestData {
    DailyQuestType dailyQuestType{};
    int iterationsGoal = 0;
    int relatedId = 0;
    Handle<const Exercise> exercise;
    Handle<const EstateType> equipment;
    float complexity = 0;
    int rewardCoins = -1, rewardExp = -1; /* -1: none */
    Map<CommodityType, int> rewardResource;
    int grade = 0;
    Unread unread; /* rewards that only another version of the game knows */

    DailyQuestData()
        : BaseQuestData(QuestType::Daily) {}
    static void Describe(RecordType& record);
};

struct VisitorQuestData : BaseQuestData {
    int visitorId = 0; /* -1: a new guest is on his way */
    float activeCoinsMultiplier = 0;

    explicit VisitorQuestData(int visitorId = 0)
        : BaseQuestData(QuestType::Visitor)
        , visitorId(visitorId) {}
    static void Describe(RecordType& record);
};

struct BaseQuestObjectiveData {
    int iterationsDone = 0, iterationsGoal = 0;
    static void Describe(RecordType& record);
};

struct VisitorQuestObjectiveData : BaseQuestObjectiveData {
    VisitorQuestType type = VisitorQuestType::None;
    ExerciseType exerciseType = ExerciseType::Cardio;
    Handle<const Exercise> exercise;
    int equipmentUpgradeLevel = 0;
    int accumulatedExperienceReward = 0, accumulatedCoinsReward = 0;
    static void Describe(RecordType& record);
};

}
