/*  Where videos are offered or shown, from which level on, and how often.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

/*  What holds for a range of the player's levels.  */
struct AdsPeriodConfig {
    int startLevel = 0, endLevel = 0;           /* endLevel is the first one after the range */
    int impressions = 0, impressionsPayers = 0; /* until the reset; payers have bought anything */
    TimeSpan resetTime, cooldown, hardCooldown;
    static void Describe(RecordType& record);
};

struct AdsGlobalsConfig {
    int startLevel = 0;
    std::vector<AdsPeriodConfig> periodConfigs;
    std::string removeAdsPurchaseId; /* the product that ends the videos that nobody asks for */
    static void Describe(RecordType& record);

    /*  The last one for levels that none is for.  */
    const AdsPeriodConfig& GetPeriodConfigForLevel(int level) const;
};

/*  A place in the game where there may be a video.  */
struct PlacementConfig {
    std::string placementStr; /* its name for the service */
    int minLevel = 0;
    TimeSpan placementSpecificCooldown;
    static void Describe(RecordType& record);
};

/*  Videos that the player chooses to see for a reward. What the configuration lacks is taken from the default one.  */
struct RewardedVideosPlacements {
    struct TvBox : PlacementConfig {
        int reward = 0;
        static void Describe(RecordType& record);
    };
    struct DailyQuestWindow : PlacementConfig {
        TimeSpan reset;
        static void Describe(RecordType& record);
    };
    struct WheelOfFortune : PlacementConfig {
        int views = 0;
        TimeSpan reset, freeReset;
        static void Describe(RecordType& record);
    };
    struct DoubleCoins : PlacementConfig {
        int minCoinsToStart = 0;
        static void Describe(RecordType& record);
    };
    struct LevelUpReward : PlacementConfig {
        int multiplierCurrency = 0, multiplierResource = 0;
        static void Describe(RecordType& record);
    };
    /*  Only waits that are at least so long can be skipped so.  */
    struct Skip : PlacementConfig {
        TimeSpan skipThreshold;
        static void Describe(RecordType& record);
    };

    PlacementConfig defaultPlacement;
    TvBox tvBox;
    DailyQuestWindow dailyQuestWindow;
    WheelOfFortune wheelOfFortune;
    DoubleCoins doubleCoins;
    LevelUpReward levelUpReward;
    PlacementConfig idleTrainerReward;
    Skip exerciseSkip, assemblySkip, repairSkip, interactableOfferClaim;
    PlacementConfig dynamicBankAdItemClaim;
    static void Describe(RecordType& record);

    /*  None when there is no such place.  */
    const PlacementConfig* GetConfigByPlacementId(std::string_view id) const;

private:
    void FillFromDefault();
};

/*  Videos that come by themselves between two things.  */
struct InterstitialAdsPlacements {
    PlacementConfig friendVisit, dailyQuestClaim, achievementClaim, exerciseStart, windowOpen;
    static void Describe(RecordType& record);

    const PlacementConfig* GetConfigByPlacementId(std::string_view id) const;
};

struct RewardedAdsConfig {
    AdsGlobalsConfig globalSettings;
    RewardedVideosPlacements placementSettings;
    static void Describe(RecordType& record);
};

struct InterstitialAdsConfig {
    AdsGlobalsConfig globalSettings;
    InterstitialAdsPlacements placementSettings;
    static void Describe(RecordType& record);
};

}
