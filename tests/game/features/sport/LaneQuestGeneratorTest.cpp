/*
 * Checks the lane quests from the size of a single goal to a board restored from a save. Goals and
 * generated series are read straight from the generator, while the last test puts a save into a
 * playthrough and enters the game with it. The playthrough is entered before quests are generated
 * or the board is read.
 */
#include "game/features/sport/lanequests/LaneQuestGenerator.h"

#include "play/Athletes.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

TEST(LaneQuestGeneratorTest, GoalsAreCappedByLevelAndByTheLengthOfTheTraining) {
    // The lower cap wins: level 26 allows 6, but a training of 180 minutes allows only 3. A length
    // of 0 leaves the cap of the level alone, and even 900 minutes still give 1.
    constexpr struct {
        int minutes, level, largest;
    } cases[] = {{60, 12, 1}, {60, 13, 2},  {60, 17, 3},  {60, 20, 4},  {60, 26, 6},
                 {0, 26, 6},  {120, 26, 5}, {180, 26, 3}, {360, 26, 1}, {900, 26, 1}};
    for (const auto& [minutes, level, largest] : cases)
        EXPECT_EQ(LaneQuestGenerator::LargestGoal(TimeSpan::FromMinutes(minutes), level), largest)
            << minutes << " minutes at level " << level;
}

TEST(LaneQuestGeneratorTest, ASeriesAsksOnlyForWhatCanBeTrainedAndPaysItsWorth) {
    Playthrough play;
    play.Enter();
    const std::vector<SportObjectiveData> wanted{{{.iterationsGoal = 2}, Grade(1)}, {{.iterationsGoal = 3}, Grade(0)}};
    using enum SportQuestRewardType;
    EXPECT_THAT(LaneQuestGenerator::GenerateQuestDataFromObjectives(wanted)->rewards,
                ElementsAre(FieldsAre(Coin, _, 800), FieldsAre(Platinum, _, 2), FieldsAre(FitPoints, _, 8),
                            FieldsAre(Resource, _, 1), FieldsAre(Experience, _, 250)));

    // The first pair is spelled out because the type of the list is deduced from it.
    for (const auto& [level, quests] : {std::pair(12, 0u), {13, 2u}, {21, 3u}, {50, 5u}}) {
        const LaneQuestSaveModel board = LaneQuestGenerator::GenerateCooldownPersistentData({}, level);
        ASSERT_EQ(board.objectiveDatas.size(), quests) << level;
        std::set<SportsmanType> ofSeries;
        for (const std::vector<SportObjectiveData>& objectives : board.objectiveDatas) {
            std::set<SportsmanType> ofQuest;
            for (const SportObjectiveData& objective : objectives) ofQuest.insert(objective.sportsmanType);
            // Equal sizes mean that no type occurs twice within a quest.
            EXPECT_THAT(ofQuest, AllOf(SizeIs(objectives.size()), Not(IsEmpty()), IsSubsetOf(TrainableTypesAt(level))));
            // merge takes the elements out of ofQuest, so this has to follow the check.
            ofSeries.merge(ofQuest);
        }
        // Even five quests share at most four types.
        EXPECT_LE(ofSeries.size(), 4u);
    }
}

TEST(LaneQuestGeneratorTest, NoSeriesOpensWithoutQuestsAndDamagedBoardsAreMended) {
    Playthrough play;
    Json save = Playthrough::SaveOf({.level = 5});
    // Two quests are saved but only one list of objectives, so one quest remains, and its missing
    // type is filled in.
    save.Set("LaneQuestPersistentData", Json::Parse(R"({"questState": "ProgressAccumulation",
        "questDatas": [{}, {}], "objectiveDatas": [[{"iterationsGoal": 1, "sportsmanType": "Sportsman_2"}]],
        "questStateTimer": {"secondsTotal": 99.0, "secondsToFinish": 99.0}})"));
    // The save has one slot for selling, yet three are available after loading.
    save.Set("SportAgencyData",
             Json::Parse(R"({"slotsSell": [{"state": "Sell", "_sportsmanId": 7}], "slotsBuy": []})"));
    play.PutSave(save);
    play.Enter();
    ASSERT_EQ(BoardOf(play).CurrentLaneQuest().QuestsCount(), 1);
    EXPECT_EQ(BoardOf(play).CurrentLaneQuest().GetQuest(0)->QuestTypeId(), "LaneQuestLocalEvent");
    EXPECT_EQ(AgencyOf(play).SlotsSellAvailable(), 3);

    // Two days run far past the 99 seconds of the saved timer. Level 5 lies below 13, where the
    // test above first finds quests, so no new series opens.
    for (int day = 0; day < 2; ++day) play.Restart(TimeSpan::FromDays(1));
    EXPECT_FALSE(BoardOf(play).FinishCooldownStateIfCan());
    EXPECT_THAT(play.errors, IsEmpty());
}

}

}
