/*  Draws the quests of the board: nobody writes them. How many there are and whom they ask for follows from the
    player's level, and what they pay from what those sportsmen are worth.  */
#pragma once

#include "game/features/sport/lanequests/LaneQuestSaveModel.h"

#include <span>

namespace Quillfen::Liftora {

struct LaneQuestGenerator {
    /*  The cups of a series, from the cheapest on. They are also the keys of their names.  */
    static constexpr const char* QuestTypeIds[] = {"LaneQuestLocalEvent", "LaneQuestCityEvent", "LaneQuestCountryEvent",
                                                   "LaneQuestContinentalEvent", "LaneQuestWorldEvent"};
    static constexpr size_t mostQuests = std::size(QuestTypeIds);

    /*  The board with the lesson's one quest.  */
    static LaneQuestSaveModel GenerateTutorialPersistentData();
    /*  The board in the cooldown that follows `oldData`, with the next series.  */
    static LaneQuestSaveModel GenerateCooldownPersistentData(const LaneQuestSaveModel& oldData, int playerLevel);

    static int CalculateQuestCountByLevel(int playerLevel);
    /*  The most of one grade that a quest may ask for: fewer at low levels, and fewer
        the longer the training takes.  */
    static int LargestGoal(TimeSpan training, int playerLevel);
    /*  The quest has its rewards, and no name yet.  */
    static Shared<SportLaneQuestData> GenerateQuestDataFromObjectives(std::span<const SportObjectiveData> objectives);
};

}
