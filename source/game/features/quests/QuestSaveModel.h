/*  The base records of a quest's save model and of its objective's. A quest has an
    identity, so others can refer to it. Nothing shipped uses it yet.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

enum class QuestRewardType { CoinsAndExperience, BecameSportsmen };
inline void Describe(Enumeration& names, QuestRewardType) {
    names.Alias("coinsAndExpirience", QuestRewardType::CoinsAndExperience);
    names.Alias("becameSportsmen", QuestRewardType::BecameSportsmen);
}

struct QuestSaveModel {
    bool claimed = false;
    QuestType type = QuestType::Visitor;
    int iterationsDone = 0;
    bool isNew = false;
    static void Describe(RecordType& record);
};

struct QuestObjectiveSaveModel {
    int iterationsDone = 0;
    int iterationsGoal = 0;
    static void Describe(RecordType& record);
};

}
