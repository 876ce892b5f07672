/*  The rule of the current window, the back key, and questions to the player.  */
#include "engine/interface/AwaitedPictures.h"
#include "game/core/localization/Loc.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/gym/rooms/view/GymUnlockViewData.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/network/ConnectionCheckWrapper.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/IBackKeyTaker.h"
#include "game/ui/windows/WindowPrefabProvider.h"
#include "play/Playthrough.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// The fixture starts a gym for each test and writes down what it hears: an opened window as
// "+BeachLocked", a closed one as "-BeachLocked". Tests act through play, then compare the whole
// list from Heard(), so a missing, extra or misplaced signal fails them.
class WindowsTest : public Test {
protected:
    using Names = std::vector<std::string>;
    // Bound under all three types below, so whoever asks for the tutorial gets this one, and a
    // test blocks the back key by setting a plain field.
    struct Tutorial : LogicTutorial {
        bool IsAnyBlockingTutorialRunning() const override { return isBlocking; }
        bool isBlocking = false;
    };

    WindowsTest() {
        play.InGym([](Context& gym) { gym.Bind<Tutorial, LogicTutorial, ILogicTutorial>(); });
        play.Enter();
        // Entering the gym may leave warnings of its own. They are dropped here, so that a test
        // which expects none judges only its own steps.
        play.warnings.clear();
        play.Gym().Get<Signals::WindowOpened>().AddListener(&ear, [this](WindowType type) { Hear("+", type); });
        play.Gym().Get<Signals::WindowClosed>().AddListener(&ear, [this](WindowType type) { Hear("-", type); });
    }
    void Hear(std::string what, WindowType type) { heard.push_back(what.append(ShortName(type.Name()))); }
    /*  What has been heard since the last call, once everything has come to rest.  */
    Names Heard() {
        // The wait comes before the list is taken, so signals that follow an animation still
        // count. The exchange leaves an empty list, and the next expectation starts from nothing.
        play.Wait(0.5);
        return std::exchange(heard, {});
    }
    // The callback writes into the same list as the window signals, so one comparison also proves
    // the order between them, as in {"yes", "-PopUp"}.
    Delegate<void()> Note(const char* name) {
        return {&ear, [this, name] { heard.emplace_back(name); }};
    }
    void Request(WindowType type, std::shared_ptr<const IWindowOptions> options = nullptr) {
        play.Gym().Get<Signals::WindowWithOptionsRequest>().Dispatch(type, options);
    }
    // With the default Block a tap beside the dialog gives no answer, so a test that wants one
    // from there must pass Ok or Cancel. The confirm button carries the text of idYes, by which
    // the tests tap it.
    Task<bool> Ask(BackgroundClickAction beside = BackgroundClickAction::Block) {
        return Dialog().AskUser(
            {.showCancel = true, .backgroundClickAction = beside, .confirmText = Loc::Get("idYes")});
    }
    // The tests rely on this point lying outside the panel of each window they open. A panel that
    // grew over it would turn these taps into taps on the window.
    void TapBeside() { play.Tap(Vector2(300, 20)); }
    // There are two shades, and either one counts, so false means that neither is left over the
    // gym.
    bool IsShaded() const { return play.Sees("imgModalBkg") || play.Sees("imgModalBkgConfirm"); }
    IModalDialog& Dialog() const { return play.Gym().Get<IModalDialog>(); }
    static ConfirmWnd& Confirm() { return GUIRoot::View<ConfirmWnd>(); }

    Playthrough play;
    Object ear;
    Names heard;
};

TEST_F(WindowsTest, OneWindowIsCurrentAndDialogsStackOverIt) {
    using namespace WindowTypes;
    Request(JuiceBarLocked(), std::make_shared<FeatureLockedWindowOptions>("Not yet"));
    EXPECT_EQ(Heard(), Names{"+JuiceBarLocked"});
    EXPECT_EQ(play.Read("JuiceBarLockedWindow/Description"), "Not yet");
    play.Picture("built-in");

    // The two requests follow each other without a wait. The list below shows the rule: the new
    // window is announced first, then the one it replaces is closed, and the window in the middle
    // still gets both signals.
    Request(StadiumLocked());
    Request(BeachLocked());
    EXPECT_EQ(Heard(), (Names{"+StadiumLocked", "-JuiceBarLocked", "+BeachLocked", "-StadiumLocked"}));
    EXPECT_FALSE(play.Sees("JuiceBarLockedWindow") || play.Sees("StadiumLockedWindow"));
    play.Picture("template");

    // Both questions are open at once, with the second on top. So "idYes" answers the second while
    // the first still waits, and "idCancel" then reaches the first.
    const Task<bool> first = Ask(), second = Ask();
    play.Tap("idYes");
    play.Wait(0.1);
    EXPECT_TRUE(second.Result());
    EXPECT_FALSE(first.IsDone());
    play.Tap("idCancel");
    Heard();
    EXPECT_FALSE(first.Result());
    // The window under the dialogs must outlive both of them and keep its shade.
    EXPECT_TRUE(play.Sees("BeachLockedWindow") && IsShaded());

    // Unlike a question, this pop-up takes the place of the current window instead of lying over
    // it.
    Confirm().OnStorageNotEnough();
    EXPECT_FALSE(play.Sees("BeachLockedWindow"));
    const Task<bool> overBuiltIn = Ask();
    play.Tap("idYes");
    Heard();
    EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), NoWindow());
    EXPECT_FALSE(IsShaded()) << "a shade without a window would lock the player out";
    EXPECT_THAT(play.warnings, IsEmpty());
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(WindowsTest, AWindowOpensWhenItsPicturesAreDrawn) {
    // While pictures are awaited the window exists, but its panel stays at scale 0. Setting the
    // count to 0 lets the panel grow.
    AwaitedPictures::count = 3;
    Request(WindowTypes::BeachLocked());
    play.Wait(0.5);
    const Transform& panel = play.Get("BeachLockedWindow/Panel").transform;
    EXPECT_EQ(panel.Scale().x, 0);
    AwaitedPictures::count = 0;
    play.Wait(0.5);
    EXPECT_GT(panel.Scale().x, 0);
    // The count is static and outlives this test, so it is cleared for the tests that follow. The
    // checks above are EXPECT and not ASSERT, so a failure still gets as far as this line.
    AwaitedPictures::count.reset();
}

TEST_F(WindowsTest, AWindowClosesInEveryWayButNotByTheTapThatOpenedIt) {
    const std::function<void()> ways[] = {
        [&] { play.Tap("Panel/BtnClose"); },
        [&] { TapBeside(); },
        [&] { play.PressBack(); },
        [&] { play.Gym().Get<Signals::WindowHideRequest>().Dispatch(); },
    };
    for (const auto& close : ways) {
        // The distance from the start of the array is the index of the case, so a failure with 0
        // means the close button and 3 the hide signal.
        SCOPED_TRACE(&close - ways);
        Request(WindowTypes::BeachLocked());
        // Only 0.1 seconds after the request, the tap beside must be ignored: the list that
        // follows holds the opening and no closing.
        play.Wait(0.1);
        TapBeside();
        EXPECT_EQ(Heard(), Names{"+BeachLocked"});
        close();
        EXPECT_EQ(Heard(), Names{"-BeachLocked"});
        // The back key in particular must close the window without also bringing up the question
        // about quitting.
        EXPECT_FALSE(play.Sees("BeachLockedWindow") || IsShaded() || play.IsMessageUp());
    }
}

TEST_F(WindowsTest, AHastyHandClosesNothingThatThePlayerHasNotSeenYetAndThenItDoes) {
    // Taps every quarter of a second: tapFor(0.5) makes two taps and tapFor(1) makes four.
    const auto tapFor = [&](double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.25) {
            TapBeside();
            play.Wait(0.25);
        }
    };
    // A finished task serves as a start value. The second case puts its question here, so that the
    // task lives on while the taps go on.
    Task<bool> question = Task<bool>::Of(true);
    const std::function<void()> ways[] = {
        [&] { Request(WindowTypes::BeachLocked()); },
        [&] { question = Ask(BackgroundClickAction::Cancel); },
    };
    for (const auto& open : ways) {
        SCOPED_TRACE(&open - ways);
        tapFor(0.5);
        open();
        tapFor(1);
        // Four taps in the first second after opening must leave the window up, although the
        // tapping began before it was there. Four more in the next second must close it, so the
        // protection ends even if the taps never pause.
        EXPECT_TRUE(GUIRoot::Windows().TopWindow());
        tapFor(1);
        EXPECT_FALSE(GUIRoot::Windows().TopWindow());
    }

    Request(WindowTypes::BeachLocked());
    play.Wait(2);
    // The window has been up for two seconds and a tap would close it by now. A noted change
    // starts the protection again, so the tap 0.2 seconds later does nothing.
    GUIRoot::Windows().TopWindow()->NoteChange();
    play.Wait(0.2);
    TapBeside();
    play.Wait(0.5);
    EXPECT_TRUE(GUIRoot::Windows().TopWindow()) << "nobody taps so soon on what he has seen";
}

TEST_F(WindowsTest, RefusedRequestsLeaveEverythingAsItWas) {
    using namespace WindowTypes;
    WindowManager& windows = GUIRoot::Windows();
    // Two kinds of refusal: a type without a window throws to the one who asks, while options of
    // the wrong type only log an error. Neither may send a signal or leave the manager in the
    // middle of opening.
    EXPECT_THROW(Request(Santa()), NoSuchWindowFoundException);
    Request(BeachLocked(), std::make_shared<IWindowOptions>());
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THAT(play.errors, ElementsAre(HasSubstr("options must have type")));
    EXPECT_FALSE(windows.IsOpening());

    // In edit mode the locked window is refused but the confirm pop-up still comes, so "+PopUp" is
    // all that is heard.
    windows.states.inEditMode = true;
    Request(JuiceBarLocked());
    Confirm().OnBucksNeeded();
    EXPECT_EQ(Heard(), Names{"+PopUp"});
    windows.states.Reset();

    // A request would replace the current window, so while closing is prevented it must do as
    // little as the back key.
    windows.PreventWindowClose(true);
    Request(JuiceBarLocked());
    play.PressBack();
    EXPECT_THAT(Heard(), IsEmpty());
    windows.PreventWindowClose(false);

    // A listener that fails must not keep all later windows shut.
    play.Gym().Get<Signals::WindowOpened>().AddOnce(&ear, [](WindowType) { throw std::runtime_error("oh no"); });
    // The listener's exception comes back through the request. It was added for one call only, so
    // the next opening meets no failing listener, and what matters is whether the manager has
    // recovered.
    EXPECT_ANY_THROW(Request(JuiceBarLocked()));
    Heard();
    Request(Leaderboard());
    // Contains and not an exact list, because closings of earlier windows may be heard along with
    // the opening.
    EXPECT_THAT(Heard(), Contains("+Leaderboard"));
    EXPECT_TRUE(play.Reads("Leaderboard.Everyone"));
}

TEST_F(WindowsTest, TheBackKeyDoesExactlyOneThing) {
    // Stands for any part of the interface that takes the back key: it switches itself off and
    // returns true to say that the key is used up.
    struct Panel : Component, IBackKeyTaker {
        bool OnBackKey() override { return GetObject().SetActive(false), true; }
    };
    const SceneObject& panel = World::Create("Panel").Add<Panel>().GetObject();
    Request(WindowTypes::BeachLocked());
    const Task<bool> question = Ask();
    // Counts what is still there: the dialog, the window, the panel, and one more as long as the
    // question about quitting is not up. So 4 means that the press did nothing, and a press that
    // did two things would lower the count by two.
    const auto pressAndCount = [&] {
        Heard();
        play.PressBack();
        Heard();
        return play.Sees("ModalDialogWindow") + play.Sees("BeachLockedWindow") + panel.IsActive() + !play.IsMessageUp();
    };
    play.Gym().Get<Tutorial>().isBlocking = true;
    EXPECT_EQ(pressAndCount(), 4);
    play.Gym().Get<Tutorial>().isBlocking = false;
    // Three presses remove the dialog, the window and the panel, one at a time. The fourth brings
    // up the question about quitting (0), the fifth takes it away (1) and the sixth brings it back
    // (0), which the lines below need.
    for (const int left : {3, 2, 1, 0, 1, 0}) EXPECT_EQ(pressAndCount(), left);
    EXPECT_FALSE(question.Result());

    play.Picture("quit");
    play.Tap("idNo");
    EXPECT_FALSE(play.IsMessageUp()) << "he is asked once";
    play.PressBack();
    play.Tap("idYes");
    play.WaitForEnd();
}

TEST_F(WindowsTest, TheConfirmPopUpRunsOneActionOnce) {
    const struct {
        const char* name;
        std::function<void()> answer;
        Names heard;
    } cases[] = {
        {"double tap",
         [&] {
             // The place is worked out before the first tap, because after it the button may no
             // longer be there to be found.
             const Vector2 button = Spot(play.Get("ConfirmWnd/btnConfirm")).Reach();
             play.Tap(button);
             play.Tap(button);
         },
         {"yes", "-PopUp"}},
        {"a tap that was meant for the question before", [&] { play.Tap(play.Get("ConfirmWnd/btnConfirm")); }, {}},
        {"cancel", [&] { play.Tap("idCancel"); }, {"no"}},
        {"cross", [&] { play.Tap("ConfirmWnd/BtnClose"); }, {"no"}},
        {"back", [&] { play.PressBack(); }, {"no"}},
        {"beside", [&] { TapBeside(); }, {}},
        {"replaced", [&] { Confirm().OnAdReward(1), play.Tap("idCollect"); }, {"+PopUp", "-PopUp", "-PopUp"}},
    };
    // In "replaced" neither "yes" nor "no" may be heard: the new mode's button must not run the
    // callbacks of the question it took over.
    for (const auto& each : cases) {
        GUIRoot::HideWindows();
        Confirm().OnSellConfirm(Coins(50), "Sell?", "");
        // Set after the question is opened, so that these are the callbacks in force when the
        // answer comes. The Heard() below then drops the signals of the opening.
        Confirm().onConfirm = Note("yes");
        Confirm().onCancel = Note("no");
        Heard();
        each.answer();
        EXPECT_EQ(Heard(), each.heard) << each.name;
    }
}

TEST_F(WindowsTest, EachModeOfTheConfirmPopUpShowsOnlyItsOwnParts) {
    // Four kinds of resource fill the places res0 to res3. The mode after it needs a single kind,
    // which proves that res3 is hidden again.
    Cost building(Cost::ResourcesAndCoins, 12500);
    for (const auto kind : {CommodityType::Brick, CommodityType::Cement, CommodityType::Saw, CommodityType::Drill})
        building.AddResource(kind, 3);
    const ConfirmWnd::Custom custom{Loc::Get("confirmThankYou"), Loc::Get("confirmCollectReward")};
    ConfirmWnd& confirm = Confirm();
    // Each mode lists parts that must be visible in it. A part that any other mode lists must then
    // be hidden, so a new part need only be named where it belongs.
    const struct {
        std::function<void()> open;
        Names parts;
    } modes[] = {
        {[&] { confirm.OnCannotExpandConfirm(CannotExpandReason::AvailableAtLevel, 7); }, {"expandIcon", "levelInfo"}},
        {[&] { confirm.OnNeedResources(building.ToItemPrice()); }, {"res0", "res3"}},
        {[&] { confirm.OnNeedMoney(Cost(CommodityType::Wrench, 2).ToItemPrice()); }, {"res0"}},
        {[&] { confirm.OnCustom(ItemPrice(RavUrora(9)), custom, 40, 1200); },
         {"genericIcon", "TotalReward", "btnCancel", "Price/Text"}},
        {[&] { confirm.OnAdReward(2); }, {"adIcon", "BucksIcon"}},
        {[&] { confirm.OnBuyConfirm(Cost(Cost::CoinsOnly, 2500), custom.header, custom.text); },
         {"coinsIcon", "btnCancel", "Price/Text"}},
        {[&] { confirm.OnCannotAddSportsmen("idClose"); }, {"sportsmenCoins", "btnCancel"}},
        {[&] { confirm.OnCannotExpandConfirm(CannotExpandReason::BlockedByWallEquipment, 7); }, {"expandIcon"}},
    };
    // The modes open one after the other without hiding the pop-up in between, so a part left over
    // from the mode before is caught.
    for (const auto& mode : modes) {
        SCOPED_TRACE(&mode - modes);
        mode.open();
        play.Wait(0.4);
        play.Picture("mode");
        for (const auto& other : modes)
            for (const std::string& part : other.parts)
                EXPECT_EQ(play.Sees("ConfirmWnd/" + part), std::ranges::count(mode.parts, part) > 0) << part;
        EXPECT_THAT(play.Texts(), Each(Not(StartsWith("["))));
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(WindowsTest, AQuestionGetsExactlyOneAnswer) {
    using enum BackgroundClickAction;
    // The place of the other button is taken while the dialog is still up. The second tap then
    // lands where "no" was, and the answer must stay true.
    const auto tapBoth = [&] {
        const Vector2 no = Spot(play.Get("ModalDialogWindow/Cancel")).Reach();
        play.Tap("idYes");
        play.Tap(no);
    };
    // An empty answer means that the question is still open.
    const struct {
        const char* name;
        BackgroundClickAction beside;
        std::function<void()> act;
        std::optional<bool> answer;
    } cases[] = {
        {"both buttons", Block, tapBoth, true},
        {"beside: yes", Ok, [&] { TapBeside(); }, true},
        {"beside: no", Cancel, [&] { TapBeside(); }, false},
        {"beside: nothing", Block, [&] { TapBeside(); }, std::nullopt},
        {"another window", Block, [&] { Confirm().OnBucksNeeded(); }, false},
        {"the gym reloads", Block, [&] { play.Gym().Get<Signals::ReloadGym>().Dispatch(), play.WaitForNextGym(); },
         false},
    };
    for (const auto& each : cases) {
        // Clears away the question that the case before may have left open, as "beside: nothing"
        // does.
        GUIRoot::HideWindows();
        const Task<bool> question = Ask(each.beside);
        Heard();
        each.act();
        Heard();
        // The result is read only from a finished task; an open one becomes nullopt. The next line
        // ties the screen to it: the dialog is visible exactly while there is no answer.
        EXPECT_EQ(question.IsDone() ? std::optional(question.Result()) : std::nullopt, each.answer) << each.name;
        EXPECT_EQ(play.Sees("ModalDialogWindow"), !each.answer) << each.name;
    }

    // Hidden before a single moment has passed, the question must still end with a "no", or
    // whoever awaits it would wait forever.
    const Task<bool> neverSeen = Ask();
    GUIRoot::HideWindows();
    EXPECT_FALSE(neverSeen.Result());

    const Task<bool> withPrice = Dialog().AskForEnergyRestore(40, ItemPrice(RavUrora(8)));
    Heard();
    play.Picture("energy");
    EXPECT_EQ(play.Read("ModalDialogWindow/Buy"), "8");
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(WindowsTest, TheConnectionWindowClosesOnlyThroughItsCheck) {
    play.Gym().Get<ConnectionCheckWrapper>().OpenConnectionWindow();
    EXPECT_EQ(Heard(), Names{"+CheckConnectionWindow"});
    play.PressBack();
    EXPECT_EQ(Heard(), Names{"-CheckConnectionWindow"});
    // The back key does close this window, but exactly one "NetVerified" in the log shows that the
    // check ran as well.
    EXPECT_EQ(play.Logged("NetVerified"), 1);
}

TEST_F(WindowsTest, TheUnlockWindowChangesInPlaceAndADoubleTapDoesNotBuyTheSkip) {
    // Something that is being built, whose end and price the test can change while the window
    // shows it.
    struct Building : Object, ISkippable {
        DateTime EndTime() const override { return end; }
        float TotalTime() const override { return 0; }
        float TimeLeft() const override { return static_cast<float>((end - Clock::Current().Utc()).Seconds()); }
        std::string SkipContextTag() const override { return {}; }
        SkipMode GetSkipMode() const override { return SkipMode::CostOrFree; }
        SharedSkipSettings SkipSettings() const override { return {}; }
        std::optional<ItemPrice> SkipCost() const override { return ItemPrice(RavUrora(price)); }
        Task<SkipResult> TrySkipAsync(SharedSkipSettings) override { co_return SkipResult::Failed; }
        DateTime end;
        int price = 77;
    } building;
    // Far enough away that the time does not run out during the test.
    building.end = play.Now() + TimeSpan::FromSeconds(100);
    const std::string title = Loc::Get("unlockJuiceBarHeader"), message = Loc::Get("unlockJuiceBarAvailableMessage");
    UnlockPressed pressed;
    // Asks for the same window type again, now with the building in place of a cost. It and
    // pressed refer to each other, so pressed is declared empty first and filled afterwards; both
    // must outlive the taps.
    const std::function<void()> showWait = [&] {
        heard.emplace_back("pressed");
        Request(WindowTypes::Unlock(), std::make_shared<UnlockWindowOptions>(
                                           GymUnlockViewData(RoomType::SportClub, title, message, building), pressed));
    };
    pressed = {&ear, [&showWait](RoomType) { return showWait(), Task<bool>::Of(true); }};

    Cost cost(Cost::ResourcesAndCoins, 1);
    cost.AddResource(CommodityType::Brick, 20);
    Request(WindowTypes::Unlock(), std::make_shared<UnlockWindowOptions>(
                                       GymUnlockViewData(RoomType::JuiceBar, title, message, cost), pressed));
    EXPECT_EQ(Heard(), Names{"+Unlock"});
    play.Picture("cost");
    // The price covers the missing bricks, all 20 here. Once the player has 5 of them, the open
    // window must show the price of 15 by itself.
    EXPECT_EQ(play.Read("UnlockWindow/Unlock/Price"),
              Format("{0}", CurrencyExchange::PriceInRavurora(CommodityType::Brick, 20)));
    Give(play, CommodityType::Brick, 5); // as after a purchase in the bank, which has put the window away
    play.Wait(0.6);
    EXPECT_EQ(play.Read("UnlockWindow/Unlock/Price"),
              Format("{0}", CurrencyExchange::PriceInRavurora(CommodityType::Brick, 15)));
    // This is 5000 more than the player owns, so coins alone cannot pay it. The button shows the
    // worth of the whole sum, not of the missing 5000, and does so at once, without a wait.
    const int coins = CoinsOf(play) + 5000;
    Request(WindowTypes::Unlock(),
            std::make_shared<UnlockWindowOptions>(
                GymUnlockViewData(RoomType::JuiceBar, title, message, Cost(Cost::CoinsOnly, coins)), pressed));
    EXPECT_EQ(play.Read("UnlockWindow/Unlock/Price"), Format("{0}", ItemPrice(Coins(coins)).ToRavUrora()));

    // One place for both taps: after the first, the button there offers to skip the wait, and the
    // second tap must not reach it.
    const Vector2 button = Spot(play.Get("UnlockWindow/Unlock")).Reach();
    play.Tap(button);
    play.Tap(button);
    play.Picture("busy");
    // A single "pressed" proves three things: the second tap did not count, and neither the
    // request with coins nor the one made by the tap closed or reopened the window.
    EXPECT_EQ(Heard(), Names{"pressed"});
    EXPECT_EQ(play.Read("UnlockWindow/Unlock/Price"), "77");
    const std::string timeBefore = play.Read("UnlockWindow/Time");
    // Nobody tells the window about the new price. It must ask the building again while it waits.
    building.price = 50;
    play.Wait(1);
    EXPECT_NE(play.Read("UnlockWindow/Time"), timeBefore);
    EXPECT_EQ(play.Read("UnlockWindow/Unlock/Price"), "50"); // the less is left, the less it costs
    play.Picture("waiting");
    EXPECT_THAT(play.warnings, IsEmpty());
}

}

}
