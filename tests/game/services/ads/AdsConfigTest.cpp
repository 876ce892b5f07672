/*
 * Reads the settings for ads from JSON and checks what is used where they have gaps: the last
 * period for levels that no period covers, and the default placement for missing ones.
 */
#include "game/services/ads/AdsConfig.h"

#include "engine/LogLines.h"
#include "engine/records/RecordType.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

TEST(AdsConfig, LevelsOutsideAllPeriodsHaveTheLast) {
    AdsGlobalsConfig globals;
    EXPECT_EQ(globals.GetPeriodConfigForLevel(5).impressions, 0) << "without periods there are no videos";
    ReadJson(Json::Parse(R"({"periods": [{"startLevel": 1, "endLevel": 10}, {"startLevel": 10, "endLevel": 30}]})"),
             globals);
    // A period ends before its endLevel, so 10 belongs to the second one. Levels 40 and 0 lie in
    // neither and get the last.
    for (const auto& [level, start] : {std::pair(9, 1), {10, 10}, {40, 10}, {0, 10}})
        EXPECT_EQ(globals.GetPeriodConfigForLevel(level).startLevel, start) << level;
}

TEST(AdsConfig, TheDefaultPlacementStandsInForEachThatIsMissing) {
    LogLines log;
    RewardedVideosPlacements places;
    ReadJson(Json::Parse(R"({"default": {"placementStr": "any", "minLevel": 7}, "tvBox": {"placementStr": ""},
                             "dailyQuestWindow": {"placementStr": "daily", "minLevel": 6}})"),
             places);
    EXPECT_EQ(places.GetConfigByPlacementId("daily")->minLevel, 6);
    EXPECT_EQ(places.GetConfigByPlacementId("any0"), &places.tvBox);
    EXPECT_EQ(places.GetConfigByPlacementId("any1")->minLevel, 7);
    EXPECT_EQ(places.GetConfigByPlacementId("any"), nullptr);
    EXPECT_EQ(log.lines.size(), 10u);
}

}
