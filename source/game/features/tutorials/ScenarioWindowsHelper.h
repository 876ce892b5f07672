/*  Windows as state machines name them, and the kinds that these names stand for.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

/*  The numbers stand in files.  */
enum class ScenarioWindowType {
    None,
    Shop,
    Settings,
    PopUp,
    ConfirmWithBucks,
    HUD,
    OldDailyQuests,
    DailyBonus,
    VisitorQuests,
    LevelUp,
    TutorialMsg,
    TutorialMsgModal,
    Storage,
    BuyWithResources,
    SportShop,
    SportsmansList,
    SportLaneQuest,
    SportsmenAgency,
    SportTimeQuest,
    SportsmanTraining,
    GymUnlock,
    ShopUltimate,
    RateUs,
    Tooltip,
    FriendsList,
    Promo,
    RankAchievements,
    RankLvlUp,
    StyleWindow,
    UpgradeEquipment,
    HQ,
    SportClubLocked,
    JuiceBarLocked,
    MakeJuice,
    SportAgencyLocked,
    Trainers,
    TrainersInfoView,
    WheelOfFortneView,
    XShop,
    Leaderboard,
    BeachLocked = 41,
    StadiumLocked,
    SpecialOffers,
    SantaWindow,
    ChristmasGiftWindow,
    ChristmasGiftsWarning,
    ChristmasGiftsLocked,
    ChristmasMerryChristmas,
    ZidaHint,
    ZidaModalHint,
    Welcome,
    DailyQuests,
    InApp,
    GymCustomize,
    ModalDialog,
    BuyWithBucks,
    EventMap,
    LootboxOpening,
    CareeristWindow,
    GrowthFundWindow,
    CoinsBank,
    RavuroraBank,
    DynamicBank,
    Other = 100,
};

class ScenarioWindowsHelper {
public:
    /*  A name that stands for a kind already keeps it.  */
    static void Register(ScenarioWindowType type, WindowType window);
    /*  False for a name that stands for none.  */
    static bool Is(ScenarioWindowType type, WindowType windowType);
    /*  Throws for a name that stands for none.  */
    static WindowType ToRealType(ScenarioWindowType type);
};

}
