/*  The game's numbers that are no tables, by what they are for: DataTables::Instance().balanceData.startLevels.shop  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/core/config/SkipSettingsBalance.h"

#include <vector>

namespace Quillfen::Liftora {

/* Each group is a struct with a static Describe, which needs no object because it speaks of
   members and not of their values. A new number takes three steps: the member here, its line in
   that Describe, and its key in the data. */
struct BalanceData {
    struct GameCoreBalance {
        TimeSpan reloadGamePauseTime; /* a longer pause loads the gym anew */
        static void Describe(RecordType& record);
    };
    /* All three rates point the same way: an amount times its rate gives bucks. So 200 coins give
       200 * 0.005 = 1, and 3 platinum give 3 * 2 = 6. */
    struct CostsBalance {
        /*  What one coin, one platinum or one ticket is worth in RavUrora.  */
        float coinsToBucksRate = 0.005f;
        float platinumToBucksRate = 2;
        float skipItsToBucksRate = 2;
        static void Describe(RecordType& record);
    };
    struct OffersBalance {
        /* Without the initializer a default-initialized object would hold an indeterminate number;
           the same goes for the other plain numbers and switches below. */
        int startLevel = 0;
        static void Describe(RecordType& record);
    };
    struct QuestsBalance {
        struct DailyQuestsBalance {
            SkipSettingsBalance questSkipSettings;
            static void Describe(RecordType& record);
        };
        struct TimeQuestsBalance {
            int startLevel = 0;
            static void Describe(RecordType& record);
        };
        /* The only one of the three kinds of quests with a switch for its skip button, which is
           off by default. */
        struct LaneQuestsBalance {
            SkipSettingsBalance cooldownQuestSkipSettings;
            bool enableSkipButton = false;
            static void Describe(RecordType& record);
        };
        DailyQuestsBalance dailyQuests;
        TimeQuestsBalance timeQuests;
        LaneQuestsBalance laneQuests;
        static void Describe(RecordType& record);
    };
    /*  The player's levels at which features open.  */
    struct StartLevelsBalance {
        /* Every level has to keep its own "= 0": in a declaration with several names an
           initializer counts only for the name before it. */
        int showRateUs = 0, agency = 0, visitorQuests = 0, skipIts = 0, decor = 0, skipAll = 0, growthFund = 0;
        int achievements = 0, settings = 0, shop = 0, leaderboard = 0;
        static void Describe(RecordType& record);
    };
    struct SocialBalance {
        int facebookConnectReward = 0;
        static void Describe(RecordType& record);
    };
    struct EquipmentBalance {
        /* The lists start empty, so an index has to be checked against their size until the data
           has filled them. */
        struct UpgradesBalance {
            /*  Both hold one multiplier for each level of the upgrade.  */
            std::vector<float> experienceRewardMultipliers, coinsRewardMultipliers;
            static void Describe(RecordType& record);
        };
        UpgradesBalance upgrades;
        /* Separate factors for the equipment and its upgrades. Both default to 0, and a product
           with 0 is 0, so the data has to supply them. */
        float sellMultiplier = 0, sellUpgradeMultiplier = 0;
        SkipSettingsBalance assemblySkipSettings, repairSkipSettings;
        static void Describe(RecordType& record);
    };
    struct TutorialBalance {
        int levelForDetailAnalytics = 0;
        static void Describe(RecordType& record);
    };
    struct JuiceBarBalance {
        int unlockOrderSlotStartPrice = 0;
        SkipSettingsBalance juiceOrderSkipSettings, fruitTreeSkipSettings;
        static void Describe(RecordType& record);
    };
    struct NotificationsBalance {
        /* A float although it is a level. It starts at 3 and the delays at 5 and 2, where most
           numbers of this struct start at 0. */
        float initNotificationsLevel = 3;
        float initNotificationsLevelUpDelay = 5, initNotificationsStartupDelay = 2; /* seconds */
        std::vector<int> dailyActiveRemainderDays;
        static void Describe(RecordType& record);
    };
    struct RoomsBalance {
        SkipSettingsBalance unlockOrExpandSkipSettings;
        static void Describe(RecordType& record);
    };
    struct ShopBalance {
        SkipSettingsBalance sportResourceItemSkipSettings;
        static void Describe(RecordType& record);
    };
    /* The type and the member that holds it, skipForBucksAndAdSettings, have different names; the
       key in the data follows the member. */
    struct ShowBothSkipForBucksAndAdBalance {
        bool useShowBoth = false;
        static void Describe(RecordType& record);
    };

    GameCoreBalance gameCore;
    CostsBalance costs;
    OffersBalance offers;
    QuestsBalance quests;
    StartLevelsBalance startLevels;
    SocialBalance social;
    EquipmentBalance equipment;
    TutorialBalance tutorial;
    JuiceBarBalance juiceBar;
    NotificationsBalance notifications;
    RoomsBalance rooms;
    ShopBalance shop;
    ShowBothSkipForBucksAndAdBalance skipForBucksAndAdSettings;
    static void Describe(RecordType& record);
};

/* Stands apart from BalanceData and is described as a root of its own. */
struct TechnicalSettings {
    bool sendAdEcpmToFirebase = false;
    static void Describe(RecordType& record);
};

}
