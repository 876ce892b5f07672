/*  What the HUD shows, and where its buttons lead.  */
#include "game/ui/hud/HUD.h"
#include "engine/interface/widgets/Icon.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/StorageItemInfo.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/NetworkStatus.h"
#include "game/ui/overhead/BarJuiceCloudView.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

TEST(HudTest, ItShowsTheRealWalletAndProfile) {
    Playthrough play;
    play.EnterAt(6);
    EXPECT_THAT(play.warnings, Each(Not(ContainsRegex("no class .*(HUD|Hud|Window)"))));
    IWallet& wallet = play.Gym().Get<IWallet>();
    ILogicPlayerProfile& profile = play.Gym().Get<ILogicPlayerProfile>();
    // Amounts are compared as the game prints them, so shortened numbers match too.
    const auto amountOf = [&](CurrencyType type) {
        return PrintHelper::FormatCurrencyAmount(wallet.GetAmountOf(type));
    };
    EXPECT_EQ(play.Read("Hud/Gems/Amount"), amountOf(CurrencyType::RavUrora));
    EXPECT_FALSE(play.Sees("Hud/SkipTickets")) << "he has never had one";

    const std::string before = play.Read("Hud/Coins/Amount");
    wallet.Add(Coins(123'456'789));
    wallet.Add(SkipIts(2));
    // Brings the experience to exactly 30 above the start of level 6, whatever the save held, so
    // the bar must read 30 and the level stay.
    profile.AddExperience(profile.ExpLevels().ExpByLvl(6) - profile.Experience() + 30);
    play.Wait(0.3);
    // After 0.3 seconds the number is still running: it has left the old amount and not reached
    // the new one.
    EXPECT_THAT(play.Read("Hud/Coins/Amount"), Not(AnyOf(before, amountOf(CurrencyType::Coins)))) << "it counts";
    // Spending while the number still runs up must turn it to the new amount, and not let it end
    // at the old target.
    wallet.Spend(Coins(123'400'000));
    play.Wait(1.2);
    EXPECT_EQ(play.Read("Hud/Coins/Amount"), amountOf(CurrencyType::Coins));
    EXPECT_EQ(play.Read("Hud/SkipTickets/Amount"), "2");
    EXPECT_EQ(play.Read("Hud/Experience/Level"), "6");
    EXPECT_EQ(play.Read("Hud/Experience/Bar"),
              "30/" + PrintHelper::FormatCurrencyAmount(profile.ExpLevels().GetExpThreshold(6)));
    play.Picture("club");

    // More experience than the levels hold: the bar shows the word for the maximum in place of
    // numbers.
    profile.AddExperience(profile.ExpLevels().MaxExp());
    play.Wait(1.2);
    EXPECT_EQ(play.Read("Hud/Experience/Bar"), Loc::Get("idMax"));
    EXPECT_EQ(play.Read("Hud/Experience/Level"), std::to_string(profile.Level()));
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(HudTest, OneRuleShowsItsElements) {
    using Names = std::vector<std::string>;
    Playthrough play;
    play.EnterAt(2);
    // The steps rely on this: he starts at level 2 without a shop and gets it at level 3. If the
    // table changes, the test stops here and not with puzzling lists.
    ASSERT_EQ(DataTables::Instance().balanceData.startLevels.shop, 3);
    HUD& hud = GUIRoot::Hud();
    HUD::HudModeSelectStrategy& modes = hud.ModeSelectStrategy();
    ILogicPlayerProfile& profile = play.Gym().Get<ILogicPlayerProfile>();
    const auto setGlobalView = [&](bool on) { play.Gym().Get<Signals::SwitchGlobalViewSignal>().Dispatch(on); };
    const auto setVisible = [&](bool on) { play.Gym().Get<Signals::ChangeHudVisibilitySignal>().Dispatch(on); };
    // The steps build on one another: each begins in the state that the one before has left, so
    // their order matters.
    const struct {
        const char* what;
        std::function<void()> step;
        Names shown;
    } steps[] = {
        {"start", [] {}, {"Coins", "Settings"}},
        {"new level",
         [&] {
             profile.AddExperience(profile.ExpLevels().ExpByLvl(3) - profile.Experience());
             play.Wait(1);
             GUIRoot::HideWindows();
         },
         {"Coins", "Settings", "Shop"}},
        {"editing", [&] { modes.TryToBlatanlySetHudModeTo(HUDMode::Editing); }, {"Back", "Coins"}},
        {"done", [&] { modes.SetPreviousMode(HUDMode::Editing); }, {"Coins", "Settings", "Shop"}},
        {"editing asked for twice",
         [&] {
             // Asking twice must not stack the mode: one SetPreviousMode is enough to leave it.
             for (int finger = 0; finger < 2; ++finger) modes.TryToBlatanlySetHudModeTo(HUDMode::Editing);
             modes.SetPreviousMode(HUDMode::Editing);
         },
         {"Coins", "Settings", "Shop"}},
        {"estate", [&] { setGlobalView(true), setGlobalView(true); }, {"Coins", "FitPoints", "Settings"}},
        {"a mode waits",
         [&] { modes.TryToBlatanlySetHudModeTo(HUDMode::SportClub); },
         {"Coins", "FitPoints", "Settings"}},
        {"another was there for a moment",
         [&] { modes.TryToBlatanlySetHudModeTo(HUDMode::Editing), modes.SetPreviousMode(HUDMode::Editing); },
         {"Coins", "FitPoints", "Settings"}},
        {"back in", [&] { setGlobalView(false); }, {"Coins", "Settings", "Shop", "Storage"}},
        {"suspended", [&] { setVisible(false), hud.RequestUpdateHUD(); }, {}},
        {"released", [&] { setVisible(true); }, {"Coins", "Settings", "Shop", "Storage"}},
    };
    for (const auto& [what, step, shown] : steps) {
        step();
        play.Frames(2);
        play.Picture(what);
        Names seen;
        // The names are in the same alphabetical order as the expected lists, as the vectors are
        // compared in order. Trainers is in none of those lists, so it must stay hidden
        // throughout.
        for (const std::string name : {"Back", "Coins", "FitPoints", "Settings", "Shop", "Storage", "Trainers"})
            if (play.Sees("Hud/" + name)) seen.push_back(name);
        EXPECT_EQ(seen, shown) << what;
    }
    EXPECT_FALSE(play.Sees("Hud/StorageShown")) << "only a tutorial brings that out";
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(HudTest, TheStorageIsThereOnceWhenAWindowClosesDuringALessonAndNeverInTheClub) {
    Playthrough play;
    play.LeaveOpen("DailyQuest");
    play.EnterAt(6);
    play.Wait(2);
    // Without a running lesson the checks below would prove nothing, so the test ends here.
    ASSERT_TRUE(play.Gym().Get<ILogicTutorial>().IsAnyBlockingTutorialRunning());
    for (const HUDMode mode : {HUDMode::Club, HUDMode::JuiceBar}) {
        GUIRoot::Hud().ModeSelectStrategy().TryToBlatanlySetHudModeTo(mode);
        // Hiding and showing the HUD is what a window does to it when it opens and closes.
        for (const bool isVisible : {false, true})
            play.Gym().Get<Signals::ChangeHudVisibilitySignal>().Dispatch(isVisible);
        play.Frames(2);
        // The storage belongs to the juice bar and not to the club, and its second copy
        // StorageShown may not appear beside it in either.
        EXPECT_EQ(play.Sees("Hud/Storage"), mode == HUDMode::JuiceBar);
        EXPECT_FALSE(play.Sees("Hud/StorageShown"));
    }
}

TEST(HudTest, ItsButtonsOpenTheirWindowsOnce) {
    using namespace WindowTypes;
    Playthrough play;
    play.EnterAt(6);
    const bool isDynamic = DataTables::Instance().dynamicBankConfig.shouldUseDynamicBank;
    const std::pair<const char*, WindowType> buttons[] = {
        {"Hud/Shop", XShop()},
        {"Hud/Settings", Settings()},
        {"Hud/DailyBonus", DailyBonus()},
        {"Hud/Coins/Bank", isDynamic ? WindowType(DynamicBankWindow()) : CoinsBank()},
    };
    for (const auto& [path, type] : buttons) {
        // The pixel is taken before the window opens, so the second tap falls on the same spot.
        // The log must still tell of one showing only.
        const Vector2 button = Spot(play.Get(path)).Reach();
        play.Tap(button);
        play.Tap(button);
        play.Wait(0.5);
        EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), type) << path;
        EXPECT_EQ(play.Logged("on show " + std::string(ShortName(type.Name()))), 1) << path;
        GUIRoot::HideWindows();
        play.Wait(0.1);
    }
}

TEST(HudTest, ABankOpensAlsoWhileAThumbRestsOnTheGym) {
    Playthrough play;
    play.EnterAt(6);
    // The finger stays down in the middle of the gym while the button is tapped, and must not keep
    // the bank from opening.
    PointerInput::Current().Touch(1, Screen::Current().Size() / 2.0f);
    play.Frames(2);
    play.Tap("Hud/Coins/Bank");
    play.Wait(0.5);
    EXPECT_NE(GUIRoot::Windows().GetCurrentType(), WindowTypes::NoWindow());
}

TEST(HudTest, TheJuiceCloudShowsOnePictureForEachJuice) {
    Playthrough play;
    play.Enter();
    const BarJuiceCloudView::Holder cloud({"JuiceCloud"});
    // The cloud needs a place in the world to hang over, and here a fixed point stands in for a
    // guest.
    cloud.icon->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(Vector3(5, 2, 5)));
    cloud.SetActive(true);
    const CommodityType a = CommodityType::Brick, b = CommodityType::Wrench;
    const auto shownAfter = [&](double seconds) {
        play.Wait(seconds);
        std::vector<std::string> pictures;
        for (const Icon* icon : cloud->GetObject().GetAllBelow<Icon>()) pictures.push_back(icon->icon().name);
        return pictures;
    };
    // The count of an item becomes that many pictures: two of a and one of b make three.
    cloud->SetItems({{a, 2}, {b, 1}});
    EXPECT_EQ(shownAfter(0.5), (std::vector{a.GetIcon(), a.GetIcon(), b.GetIcon()}));
    play.Picture("cloud");
    cloud->SetItems({});
    // Halfway through the hiding the cloud is filled again. It must turn back and end with the one
    // new picture, with none left from before.
    play.Wait(cloud->HideAnimTime() / 2);
    cloud->SetItems({{b, 1}}); // one that is going comes back
    EXPECT_EQ(shownAfter(1), std::vector{b.GetIcon()});
    EXPECT_TRUE(play.errors.empty());
}

TEST(HudTest, ANetworkFailureShowsAnIconThatExplainsItself) {
    Playthrough play;
    play.Enter();
    auto& statusChanged = play.App().Get<Signals::NetworkStatusChanged>();
    statusChanged.Dispatch(GenericNetworkStatus::ConnectionFailed);
    play.Frames(1);
    // The finger is put down and held, since the explanation is looked at while it rests on the
    // icon.
    play.PutFinger(play.Get("Hud/Network"));
    play.Wait(0.1);
    play.Picture("tooltip");
    EXPECT_TRUE(play.Reads("GenericNetworkStatusConnectionFailedHeader"));
    const Vector2 tip = Spot(play.Get("PopUps/TooltipView")).Pixel(), icon = Spot(play.Get("Hud/Network")).Pixel();
    EXPECT_NEAR(tip.x, icon.x, 1);
    // Y grows upwards here, so a smaller one means that the tooltip hangs below the icon.
    EXPECT_LT(tip.y, icon.y) << "there is no room above";

    // When the network is back, icon and tooltip must both go, even though the finger still rests
    // there.
    statusChanged.Dispatch(GenericNetworkStatus::OK);
    play.Frames(2);
    EXPECT_FALSE(play.Sees("Hud/Network") || play.Sees("PopUps/TooltipView"));
    play.LiftFinger();

    // A reported status opens a message, where a changed one only sets the icon.
    play.App().Get<Signals::ReportNetworkStatus>().Dispatch(GenericNetworkStatus::NetworkUnavailable);
    play.WaitToRead("GenericNetworkStatusNetworkUnavailableHeader");
    EXPECT_TRUE(play.Reads("inAppPurchaseNotAvailableMessage"));
    play.App().Get<Signals::ReportNetworkStatus>().Dispatch(GenericNetworkStatus::OutdatedVersion);
    play.WaitToRead("GenericNetworkStatusOutdatedVersionMessage"); // no connection would help
}

}

}
