/*  The daily quests' component of a save.  */
#pragma once

#include "game/features/quests/QuestData.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct DailyQuestsSaveModel {
    static constexpr std::string_view SaveComponent = "DailyQuests";
    std::vector<std::shared_ptr<DailyQuestData>> questsData;
    Map<DailyQuestType, double> lastClaimed; /* seconds since year 1 */
    static void Describe(RecordType& record);
};

}
