/*  The juice bar: building it, its trees, the press, and its guests.  */
#include "game/core/localization/Loc.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/cafe/JuiceBarInstaller.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/map/GameZone.h"
#include "game/gym/map/ZoneInfoProvider.h"
#include "game/gym/rooms/RoomFactory.h"
#include "game/gym/world/animation/WaypointsWalker.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipSettings.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/views/ScreenBox.h"
#include "play/Athletes.h"
#include "play/Bar.h"
#include "play/Monkey.h"
#include "play/NoNewGuests.h"
#include "play/PlayTest.h"
#include "play/Pupil.h"
#include "play/Regular.h"
#include "play/Riches.h"
#include "play/TaskTally.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

// Plays the juice bar by touch and by direct calls on its model, then compares coins, gems,
// storage, orders, fruit and guests with what they ought to be. A typical test enters a gym where
// the bar stands, lets game time pass by waits or by restarts with a shifted clock, and reads the
// state again from the playthrough. The order of the setup counts: visitors, language, lesson and
// tables are settled before the gym is entered. Many tests tap a remembered spot twice, to show
// that an impatient second tap neither pays again nor reaches what lies behind.
class JuiceBarTest : public PlayTest {
protected:
    static constexpr CommodityType apple = CommodityType::Apple, appleJuice = CommodityType::AppleJuice;

    /*  Begins with a bar that has just been built.  */
    void EnterBar(int level) {
        play.EnterAt(level);
        SetMoney(play, Coins(710));
        SetMoney(play, RavUrora(100));
        BuildBar(play);
        // Building may have taken gems, and the tests count from exactly 100. The coins are left
        // as the building leaves them.
        SetMoney(play, RavUrora(100));
        play.Wait(1.5);
    }
    void WithoutVisitors() {
        // The callers do this before they enter, so that the binding is in place when the gym asks
        // for its visitors.
        play.InGym([](Context& gym) { gym.Bind<IClubVisitors>().To<NoNewGuests>(); });
    }
    // The time away is added to the clock at the restart. It may be negative, which sets the clock
    // back. The walk to the bar is needed again afterwards, and the wait lets it end.
    void Return(TimeSpan away = {}) {
        play.Restart(away);
        BarView(play).StartTransitionToRoom();
        play.Wait(1.5);
    }
    void OpenPress() {
        play.Tap(BarCounter(play));
        WaitForPress(play);
    }
    // Gives exactly the fruit of the recipe and starts the juice on the model, so the stock of
    // fruit is the same afterwards and no window is needed. A failed ASSERT leaves this helper but
    // not the test that called it.
    void Order(CommodityType juice) {
        const JuiceRecipesTableData& recipe = *LogicJuiceBar::RecipeOf(juice);
        for (const auto& [fruit, count] : recipe.ingredients) Give(play, fruit, count);
        ASSERT_TRUE(BarOf(play).Make(recipe));
    }
    // The seconds count from now to the end of an order, with those ahead of it included: two
    // juices of 120 seconds give 120 and 240.
    std::vector<int> SecondsOfOrders() {
        std::vector<int> seconds;
        for (const auto& order : BarOf(play).Orders()) seconds.push_back(static_cast<int>(order->TimeLeft()));
        return seconds;
    }
    // Game time runs on while a test taps and waits, so a value may be up to 8 seconds lower, but
    // not higher: About(60) takes 52 to 60.
    static auto About(int seconds) { return AllOf(Le(seconds), Ge(seconds - 8)); }
    // Bricks take up exactly the room that is left, so that not even one more piece fits.
    void FillStorage() { Give(play, CommodityType::Brick, play.Gym().Get<IStorage>().CapacityAvailable()); }
    // Lets the guests in without their walk from the club and returns the first one when all of
    // them sit, which is the state Workout. With more guests than free stools somebody would stay
    // in line and the wait would be in vain. With none at all, at(0) throws.
    PersonJuicer& SeatGuests(size_t count) {
        for (size_t each = 0; each < count; ++each)
            JuicerFactory::CreateJuicer(&play.Gym().Get<IPersonManager>(), play.Now(), EntranceMode::ImmediateEntrance,
                                        "juicer_spawn_tutorial")
                .Detach();
        for (const Handle<PersonJuicer>& juicer : JuicersOf(play)) WaitForState(play, *juicer, PersonState::Workout);
        play.Wait(0.5);
        return *JuicersOf(play).at(0);
    }
    FruitTreeLogic& Tree(const char* name = "apple_tree") { return *BarOf(play).FruitTrees()[name]; }
    // Gives the icons on the sign over the zone. The refresh comes first, so that the icons match
    // the present state. While the zone shows another template than the unlocked one, the cast to
    // a reference throws and fails the test.
    std::vector<std::string> SignOfBar() {
        auto& sign = play.Gym().Get<ZoneInfoProvider>(GameZone::JuiceBar);
        sign.Refresh();
        std::vector<std::string> icons;
        for (const auto& icon : dynamic_cast<UnlockedZone&>(*sign.CurrentTemplate()).infoIcons())
            icons.push_back(icon.sprite);
        return icons;
    }
};

TEST_F(JuiceBarTest, ItIsLockedUntilItsLevelThenBuiltFromTheHud) {
    WithoutVisitors();
    play.EnterAt(9);
    EXPECT_FALSE(play.Sees("Hud/JuiceBar"));
    // The counter has to be on the screen before it can be tapped.
    CameraController::Instance()->CenterCameraOn(BarView(play).HomeFocusPosition());
    play.Wait(1.5);
    play.Picture("locked");
    play.Tap(BarCounter(play));
    play.WaitToRead("unlockJuiceBarMessage");

    // The same playthrough goes on one level higher, where the button of the bar appears in the
    // HUD.
    play.Quit();
    play.EnterAt(10);
    SetMoney(play, Coins(710));
    SetMoney(play, RavUrora(100));
    play.Tap("Hud/JuiceBar");
    play.WaitToRead("unlockJuiceBarAvailableMessage");
    play.Wait(0.5);
    play.Picture("offer");
    play.Tap(play.Get("Unlock"));
    play.WaitToRead("unlockJuiceBarWaiting");

    // An hour is enough for the building to be finished, which the button then tells.
    play.Restart(TimeSpan::FromHours(1));
    play.Wait(0.2);
    EXPECT_THAT(play.Read("Hud/JuiceBar"), HasSubstr(Loc::Get("idReady")));
    play.Tap("Hud/JuiceBar");
    play.Wait(2);
    EXPECT_TRUE(BarView(play).IsActivated());
    EXPECT_FALSE(play.Sees("Hud/JuiceBar"));
    EXPECT_TRUE(Tree().IsAtCap()) << "the first tree comes with the bar";
    EXPECT_EQ(play.Logged("Unlock JuiceBar, Level = 10"), 1);
}

TEST_F(JuiceBarTest, ItsLessonLeadsFromThePressToTheFirstPayAndCostsNothing) {
    play.LeaveOpen("JuiceBar");
    EnterBar(15);
    WaitForPress(play);
    Pupil pupil(play);
    for (const char* const hint : {"makeAppleJuiceMessage", "let'sSkipMessage", "let'sFeastMessage", "dragJuiceMessage",
                                   "let'sCollectApplesMessage", "collectJuicerRewardMessage"}) {
        // Follows the lesson until this hint can be read, for at most 20 seconds of game time. As
        // the loop stays with one hint until it shows, the hints have to come in the order of the
        // list. A hint that is already up needs no further step of the pupil.
        for (const DateTime begin = play.Now(); !play.Reads(hint); play.Wait(0.2)) {
            ASSERT_LT((play.Now() - begin).Seconds(), 20) << hint;
            if (play.Sees("OrderIcon(Clone)")) play.Picture("order");
            pupil.Follow();
        }
        play.Wait(0.6);
        play.Picture(hint);
    }
    pupil.FinishLesson(/*seconds=*/10);
    // After the restart the numbers come from what was saved, not from what the lesson left in
    // memory.
    play.Restart();
    EXPECT_EQ(CoinsOf(play), 55);
    EXPECT_EQ(GemsOf(play), 100);
    // Of four apples three go into the glass and six come from the tree, which leaves 7.
    EXPECT_EQ(AmountOf(play, apple), 4 - 3 + 6);
    EXPECT_THAT(BarOf(play).GetAvailableJuices(), SizeIs(3));
}

TEST_F(JuiceBarTest, TheMentorLeavesTheSlotsFreeWhereTheyRunFromTheRight) {
    // Arabic runs from right to left, so the slots of the press lie on the other side, where the
    // mentor's panel could cover them.
    play.SetLanguage("ar");
    play.LeaveOpen("JuiceBar");
    EnterBar(10);
    WaitForPress(play);
    play.Wait(1);
    EXPECT_FALSE(ScreenBoxOf(play.Get("messagePanelLeft")).Overlaps(ScreenBoxOf(play.Get("MakeJuiceWindow/Order"))));
    // The lesson also has to be playable to its end in this layout.
    Pupil(play).FinishLesson(/*seconds=*/60);
}

TEST_F(JuiceBarTest, ALessonThatNobodyFollowsGivesThePlayerFree) {
    WithoutVisitors();
    play.LeaveOpen("JuiceBar");
    EnterBar(10);
    play.WaitToRead("makeAppleJuiceMessage");
    // This is all that the player does. From here on the lesson has to end by itself within 65
    // seconds.
    play.PressBack();
    play.WaitUntil("the lesson's end", [] { return Pupil::Step().empty(); }, 65);
    // These taps and the way back to the club work only when the lesson has let go of the screen.
    play.Tap("MakeJuiceWindow/BtnClose");
    play.Wait(1);
    ClubView(play).StartTransitionToRoom();
    play.WaitUntil("the club", [&] { return ClubView(play).IsActivated(); });
}

TEST_F(JuiceBarTest, FromTheTreeToAGuestWhoWalksOverFromTheClub) {
    EnterBar(10);
    using enum RankAchievementType;
    // Each row has a kind of task, the expected count, an id and a parameter. Six fruits count for
    // Fruit_01 and none for Fruit_02, so a harvest must not count for another fruit. The tally
    // starts before the first harvest and is checked after the guest has paid.
    const TaskTally tally(play, {{HarvestFruits, 6, 0, "Fruit_01"},
                                 {HarvestFruits, 0, 0, "Fruit_02"},
                                 {MakeJuice, 1, 0, "Juice_01"},
                                 {CompleteJuiceQuest, 1}});
    play.Wait(3);
    play.Picture("bar");
    play.Tap(*TreeActor(0).GetOverheadUIIcon());
    play.Wait(0.3);
    play.Picture("picked");
    play.Wait(1.5);
    EXPECT_EQ(AmountOf(play, apple), 6);

    PersonVisitor& visitor = WaitForGuest(play);
    // His wishes in the club are fulfilled at once, for he goes over to the bar only when his
    // quest there is claimed.
    visitor.SkipAll();
    ASSERT_TRUE(visitor.ClaimQuestRequest(/*forceClaim=*/false));
    PersonJuicer& guest = *JuicersOf(play).at(0);

    play.Tap(play.Get("PressIcon(Clone)"));
    WaitForPress(play);
    play.Tap(GUIRoot::View<MakeJuiceView>().GetDragHandler(0));
    play.Wait(0.1);
    // Six apples are there and the recipe takes three.
    EXPECT_THAT(play.Read("MakeJuiceWindow/Ingredients"), HasSubstr("6/3"));
    play.Picture("recipe");
    play.PutFinger(GUIRoot::View<MakeJuiceView>().GetDragHandler(0));
    play.MoveFinger(play.Get("MakeJuiceWindow/Orders"));
    play.Picture("in-hand");
    // Still six: the fruit is not taken while the juice is merely in the hand, so a drag that is
    // given up costs nothing.
    EXPECT_THAT(play.Read("MakeJuiceWindow/Ingredients"), HasSubstr("6/3"));
    play.LiftFinger();
    play.Wait(0.5);
    play.Picture("press");
    play.Tap(play.Get("MakeJuiceWindow/Order/Take"));
    EXPECT_THAT(SecondsOfOrders(), ElementsAre(About(60))) << "a tap does not finish it";
    play.PressBack();
    // Ends the order's time directly instead of waiting a minute for it.
    BarOf(play).Orders()[0]->Time().Complete();
    WaitForState(play, guest, PersonState::Workout);
    play.Wait(0.7);
    play.Picture("ready");
    play.Tap(play.Get("JuiceCloud(Clone)"));
    play.Wait(2);

    TapGuest(play, guest);
    play.Wait(0.5);
    play.Picture("order");
    // A drag on the floor would move the camera. One that begins at a glass must not, or the guest
    // would slide away under the finger.
    const Vector3 camera = CameraController::Instance()->GetTransform().Position();
    DragToGuest(play, guest);
    EXPECT_EQ(CameraController::Instance()->GetTransform().Position(), camera);
    play.WaitToRead("idEating");
    EXPECT_EQ(AmountOf(play, appleJuice), 0);
    play.Wait(1);
    play.Picture("drinking");
    // The price is read before the tap, for afterwards nothing is left to skip.
    const int gems = GemsOf(play) - guest.SkipCost()->AmountOf(CurrencyType::RavUrora);
    // The spot is kept as a pixel, because the button may be gone by the second tap. That tap must
    // not cost anything.
    const Vector2 skip = Spot(play.Get("Skip/SkipBtn")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(skip);
    play.WaitUntil("the last sip", [&] { return guest.HasDrunk(); }, 3);
    EXPECT_EQ(GemsOf(play), gems);
    play.Wait(0.7);
    play.Picture("pay");
    const int coins = CoinsOf(play);
    const Vector2 pay = Spot(*guest.GetActor()->GetOverheadUIIcon()).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(pay);
    play.Wait(2.5);
    EXPECT_EQ(CoinsOf(play), coins + 55);
    EXPECT_FALSE(GUIRoot::Windows().TopWindow()) << "the counter behind the coin heard the second tap";
    tally.Check();
    play.WaitUntil("him to have gone", [&] { return JuicersOf(play).empty(); }, 40);
}

TEST_F(JuiceBarTest, OrdersWaitInLineAndEachIsPaidForOnce) {
    WithoutVisitors();
    EnterBar(35);
    // Four bananas are enough for the first glass but not for the second, which therefore asks
    // whether to buy the missing fruit.
    Give(play, CommodityType::Banana, 4);
    OpenPress();
    DragToPress(play, 1);
    DragToPress(play, 1);
    play.Wait(0.5);
    play.PressBack();
    WaitForPress(play); // who does not buy the fruit is back at the press
    DragToPress(play, 1);
    play.Wait(0.5);
    play.Picture("fruit-missing");
    play.Tap(play.Get("ConfirmWithBucks/btnConfirm"));
    WaitForPress(play);
    EXPECT_EQ(GemsOf(play), 98);
    // Both slots are taken, so this drag must not add an order.
    DragToPress(play, 0);
    EXPECT_THAT(SecondsOfOrders(), ElementsAre(About(120), About(240))) << "there are two slots";

    // The second tap lands where the button was. It must neither pay the 15 gems again nor buy the
    // fourth slot, which would cost 30.
    const Vector2 thirdSlot = Spot(play.Get("Order3/btnUnlock")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(thirdSlot);
    EXPECT_EQ(GemsOf(play), 98 - 15);
    EXPECT_EQ(play.Read("Order4/txtUnlockPrice"), "30");
    // The third juice takes 60 seconds after the two of 120, so it would be done after 300.
    Order(appleJuice);

    // After 130 seconds the first juice is ready, the second has 240 - 130 = 110 seconds left and
    // the third 170. The clock then goes back a day, which must neither undo the first nor
    // lengthen the others.
    Return(TimeSpan::FromSeconds(130));
    Return(TimeSpan::FromDays(-1));
    EXPECT_THAT(BarOf(play).UncollectedJuices(), SizeIs(1)) << "what is ready stays so with the clock set back";
    OpenPress();
    play.Picture("queue");
    play.Tap(play.Get("Order3/btn"));
    play.Wait(0.6);
    play.Picture("claimed");
    // The 110 and 170 seconds have shrunk a little during the waits since then.
    EXPECT_THAT(SecondsOfOrders(), ElementsAre(About(105), About(165))) << "a ready one moves nobody on";

    const int left = GemsOf(play) - BarOf(play).Orders()[0]->SkipCost()->AmountOf(CurrencyType::RavUrora);
    const Vector2 skip = Spot(play.Get("Order/btnSkip")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(skip);
    // Unlike the taking of a ready juice, a skip does move the next one on: the third now has just
    // its own 60 seconds left. A second skip would have left the list empty.
    EXPECT_THAT(SecondsOfOrders(), ElementsAre(About(60)));
    EXPECT_EQ(GemsOf(play), left);
    play.Restart();
    // One of them was taken when it was ready, the other came with the skip.
    EXPECT_EQ(AmountOf(play, CommodityType::BananaJuice), 2);
}

TEST_F(JuiceBarTest, AFullStorageTakesNothingAndLosesNothing) {
    WithoutVisitors();
    EnterBar(11);
    Order(appleJuice);
    Order(CommodityType::BananaJuice);
    FillStorage();
    // After 70 seconds the first juice, of 60, is ready, while the second still runs until 180. So
    // the bar has a ready juice, a running one and a full tree at once.
    Return(TimeSpan::FromSeconds(70));
    EXPECT_THAT(SignOfBar(), UnorderedElementsAre(apple.GetIcon(), appleJuice.GetIcon()));
    // Three ways to put something into the storage: picking fruit, taking a ready juice and
    // skipping a running one. Each has to be refused with the same window, and the checks after
    // the loop show that neither fruit nor gems were lost.
    const std::function<void()> tries[] = {[&] { play.Tap(*TreeActor(0).GetOverheadUIIcon()); },
                                           [&] { play.Tap(play.Get("JuiceCloud(Clone)")); },
                                           [&] { OpenPress(), play.Tap(play.Get("Order/btnSkip")); }};
    for (const auto& attempt : tries) {
        attempt();
        play.Wait(0.5);
        EXPECT_EQ(GUIRoot::View<ConfirmWnd>().CurType(), ConfirmWnd::ConfirmTypes::StorageNE);
        play.PressBack();
        play.Wait(0.7);
    }
    play.Tap("MakeJuiceWindow/btnStorageHud"); // he is back where he has asked for the skip
    play.Wait(1.5);
    play.PressBack();
    play.Wait(0.2);
    play.PressBack(); // too hasty: the press is still coming
    WaitForPress(play);
    EXPECT_FALSE(play.IsMessageUp());
    play.PressBack();
    play.Wait(0.7);
    EXPECT_EQ(Tree().NumFruits(), 6);
    EXPECT_EQ(GemsOf(play), 100);

    // Makes room for five pieces, so that the ready juice fits.
    ASSERT_TRUE(play.Gym().Get<IStorage>().SpendCommodities(CommodityType::Brick, {}, 5));
    play.Tap(play.Get("JuiceCloud(Clone)"));
    play.Wait(2);
    EXPECT_EQ(AmountOf(play, appleJuice), 1);
    EXPECT_THAT(SecondsOfOrders(), ElementsAre(Gt(80))) << "the one that runs is not taken along";

    // The storage fills up while the skip is being paid for, as it may during a video.
    play.Gym().Get<Signals::AccountValueChanged>().AddOnce(&BarOf(play), [&](const auto&) { FillStorage(); });
    EXPECT_EQ(BarOf(play).Orders()[0]->TrySkipAsync().Result(), SkipResult::Skipped);
    play.Wait(2);
    EXPECT_EQ(AmountOf(play, CommodityType::BananaJuice), 1);
    // What has been paid for is delivered even beyond the capacity.
    EXPECT_GT(play.Gym().Get<IStorage>().CountTotal(), play.Gym().Get<IStorage>().Capacity());
}

TEST_F(JuiceBarTest, TreesAreBoughtAndGrowOneFruitAtATime) {
    WithoutVisitors();
    EnterBar(11);
    play.Tap(TreeActor(5));
    play.WaitToRead("JuiceBarUnlockFruitTreeMessage");
    play.Wait(0.5);
    play.Picture("too-early");
    play.PressBack();

    const TaskTally tally(play, {{RankAchievementType::BuyTree, 1, /*id=*/1}});
    // The tree costs 700, so 100 coins are missing, and the second window asks for their worth in
    // gems.
    SetMoney(play, Coins(600));
    play.Tap(*TreeActor(1).GetOverheadUIIcon());
    play.Wait(0.5);
    play.Picture("offer");
    // Both windows have their button to confirm at about this place, so a hasty second tap could
    // agree to the gems unread. The check that follows wants all 100 still there.
    const Vector2 yes = Spot(play.Get("ConfirmWnd/btnConfirm")).Reach();
    for (int tap = 0; tap < 2; ++tap) { // he has not read yet that it takes gems, too
        play.Tap(yes);
        play.Wait(0.5);
    }
    EXPECT_EQ(GemsOf(play), 100);
    play.Wait(1);
    play.Tap(play.Get("ConfirmWithBucks/btnConfirm"));
    EXPECT_TRUE(Tree("banana_plant").IsAtCap());
    tally.Check();
    EXPECT_EQ(CoinsOf(play), 0);
    EXPECT_EQ(GemsOf(play), 100 - CurrencyExchange::CoinsToRavUrora(100));

    // Empties the tree, from which the cases below count.
    play.Tap(*TreeActor(0).GetOverheadUIIcon());
    // The cases build on each other, and a fruit takes 15 minutes. After 50 minutes there are 3
    // fruits and the next is 5 minutes old, so 10 remain. Ten more minutes make it 4, with 15 to
    // go. A clock set back by 600 minutes changes nothing, and after two days the tree stops at 6
    // with nothing left to wait for.
    const struct {
        int minutesAway, fruits, minutesToNext;
    } cases[] = {{0, 0, 15}, {50, 3, 10}, {10, 4, 15}, {-600, 4, 15}, {2 * 24 * 60, 6, 0}};
    for (const auto& [minutesAway, fruits, minutesToNext] : cases) {
        play.Restart(TimeSpan::FromSeconds(60 * minutesAway));
        EXPECT_EQ(Tree().NumFruits(), fruits) << minutesAway;
        EXPECT_NEAR(Tree().TimeLeft(), 60 * minutesToNext, 20) << minutesAway;
    }

    EXPECT_EQ(Tree().CollectFruits(), 6);
    // The second apple is due at 30 minutes, four seconds after this return, so it ripens while
    // the panel is open.
    Return(TimeSpan::FromSeconds(29 * 60 + 56));
    play.Tap(TreeActor(0));
    play.WaitUntil("the second apple", [&] { return Tree().NumFruits() == 2; });
    play.Wait(1);
    play.Picture("growing");
    const int left = GemsOf(play) - Tree().SkipCost()->AmountOf(CurrencyType::RavUrora);
    // Just after a fruit has ripened the whole time of the next one is left. If the total were
    // that of several fruits, the ratio would be far below 1.
    EXPECT_NEAR(Tree().TimeLeft() / Tree().TotalTime(), 1, 0.01) << "the panel's bar runs once for each fruit";
    const Vector2 skip = Spot(play.Get("Skip/SkipBtn")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(skip);
    // From 2 to 3: the two taps bring one fruit and are paid for once.
    EXPECT_EQ(Tree().NumFruits(), 3);
    EXPECT_EQ(GemsOf(play), left);
    play.Wait(1);
    EXPECT_TRUE(play.Sees("Skip/SkipBtn")) << "the next fruit grows";
}

TEST_F(JuiceBarTest, AGuestIsWhereHeWasAfterARestartAndPaysEvenIfNobodyAsks) {
    WithoutVisitors();
    EnterBar(21);
    // Puts a guest there directly, as no visitors come over from the club in this test.
    BarOf(play).Spawn(EntranceMode::ImmediateEntrance);
    const Cost order = JuicersOf(play).at(0)->JuiceQuest()->GetOrder();
    // Looks the guest up at every use, so that it never holds on to one from before a restart.
    const auto guest = [&]() -> PersonJuicer& { return *JuicersOf(play).at(0); };
    Return();
    WaitForState(play, guest(), PersonState::Workout);
    Return(TimeSpan::FromDays(2));
    EXPECT_EQ(guest().JuiceQuest()->GetOrder(), order);

    TapGuest(play, guest());
    EXPECT_TRUE(BarOf(play).IsJuiceNeeded(*order.GetCommodityType()));
    play.Wait(0.5);
    play.Picture("order");
    // There is no juice in the storage, so the game offers to sell him the order for gems.
    DragToGuest(play, guest());
    play.Wait(0.5);
    play.Tap(play.Get("ConfirmWithBucks/btnConfirm"));
    EXPECT_EQ(GemsOf(play), 100 - order.ToItemPrice().ToRavUrora());
    // His pay is noted now, to be compared with the coins when he has left.
    const int pay = guest().JuiceQuest()->GetBaseCoinsReward().baseReward.amount;

    // The glasses on the tray at his seat, which have to follow the state that was loaded: one
    // while he drinks, none when he has finished.
    const auto glasses = [&] { return BarView(play).RoomObject().Child("_JuiceTrays/bar_seat_1")->Children().size(); };
    play.Restart();
    EXPECT_TRUE(guest().IsDrinking());
    EXPECT_EQ(glasses(), 1);
    play.Restart(TimeSpan::FromDays(2));
    EXPECT_TRUE(guest().HasDrunk());
    EXPECT_EQ(glasses(), 0);
    // The first restart brings the pay although nobody has tapped him, and the second must not
    // bring it again. The building has used up the coins, so the balance is exactly his pay.
    for (int restart = 0; restart < 2; ++restart) {
        play.Restart(TimeSpan::FromHours(1));
        play.Wait(0.2);
        EXPECT_EQ(CoinsOf(play), pay);
    }
    EXPECT_THAT(play.Gym().Get<JuiceQuestManager>().Quests(), IsEmpty());
}

TEST_F(JuiceBarTest, ATapOnTheArrowHandsTheGlassesOverToo) {
    WithoutVisitors();
    EnterBar(16);
    PersonJuicer& guest = SeatGuests(1);
    // One more than he wants of each juice, so that one glass is left if the order is taken once.
    // It also means that a second helping would show in the count.
    for (const auto& wanted : guest.JuiceQuest()->Objectives()) Give(play, wanted->Juice(), wanted->Amount() + 1);
    const JuiceQuestObjectiveLogic& first = *guest.JuiceQuest()->Objectives()[0];
    TapGuest(play, guest);
    play.Wait(0.5);
    const Vector2 arrow = Spot(play.Get("OrderIcon(Clone)/Arrow")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(arrow);
    EXPECT_TRUE(guest.IsDrinking());
    EXPECT_EQ(AmountOf(play, first.Juice()), 1);
}

TEST_F(JuiceBarTest, GuestsLineUpForTheStoolsAndOneWhoIsSentAwayMakesRoom) {
    EnterBar(16);
    SeatGuests(3);
    for (int each = 0; each < 4; ++each) {
        // All three stools are taken, so whoever is sent over now has to stand in line.
        PersonVisitor& visitor = WaitForGuest(play);
        visitor.SkipAll();
        ASSERT_TRUE(visitor.ClaimQuestRequest(/*forceClaim=*/true));
    }
    const auto waiting = [&] { return RoomOf(play, RoomType::JuiceBar).MembersInQueue(); };
    // The first in line stands at z = -11.7 and each further one 0.85 behind, so the third is at
    // -10.0; 0.3 of deviation is allowed. An empty line would pass as well, which is why its
    // length is checked separately.
    const auto isLinedUp = [&] {
        return std::ranges::all_of(waiting(), [spot = 0](IQueueMember* member) mutable {
            const Vector3 place(11.1f, 0, -11.7f + 0.85f * static_cast<float>(spot++));
            return glm::distance(dynamic_cast<Person&>(*member).GetActor()->Position(), place) < 0.3f;
        });
    };
    // Four were sent over, but one of them finds no place in the line.
    EXPECT_THAT(waiting(), SizeIs(3)) << "no more wait than there are stools";
    play.WaitUntil("the line", isLinedUp, 40);
    play.Picture("full");

    Return(TimeSpan::FromDays(2));
    // Has to stop the test if it fails, for the first of the line is used below.
    ASSERT_THAT(waiting(), SizeIs(3));
    EXPECT_THAT(play.Gym().Get<JuiceQuestManager>().Quests(), SizeIs(3)) << "they order when they come in";
    PersonJuicer &first = *JuicersOf(play).at(0), &next = dynamic_cast<PersonJuicer&>(*waiting()[0]);
    for (const Vector3& beside : {Vector3(-3.5f, 0, -3.5f), Vector3(-8, 0, 0)}) { // on the terrace and on the lawn
        TapGuest(play, first);
        play.Wait(0.5);
        play.Tap(BarView(play).HomeFocusPosition() + beside);
        play.Wait(0.5);
        EXPECT_FALSE(play.Sees("btnKick")) << "a tap beside him puts his order away";
    }
    TapGuest(play, first);
    play.Wait(0.5);
    EXPECT_TRUE(first.GetActor()->GetOverheadUIIcon()->frontIcon) << "no other icon hides his order";
    play.Tap(play.Get("btnKick"));
    play.WaitToRead("confirmSkipJuicerMessage");
    play.Tap("idOk");
    WaitForState(play, first, PersonState::Leaving, 1);
    // His order goes as soon as he leaves, not when he is out of the door.
    EXPECT_FALSE(play.Gym().Get<JuiceQuestManager>().GetQuest(first.Id()));
    WaitForState(play, next, PersonState::Workout);
    // The next guest gets his order on taking the stool, since those in line have none.
    EXPECT_TRUE(next.JuiceQuest());
    play.WaitUntil("the others to move up", isLinedUp, 5);
    play.Picture("moved-up");
}

TEST_F(JuiceBarTest, CarsWaitForGuestsWhoCrossTheStreet) {
    EnterBar(16);
    CameraController::Instance()->CenterCameraOn({7.5f, 0, -5});
    const auto cars = World::FindAll<WaypointsWalker>();
    bool haveWaited = false;
    for (int guests = 0; guests < 3; ++guests) {
        PersonVisitor& visitor = WaitForGuest(play);
        // Taken before the claim, because from then on it is the figure that is followed and no
        // longer the visitor.
        const Handle actor = visitor.GetActor();
        visitor.SkipAll();
        ASSERT_TRUE(visitor.ClaimQuestRequest(/*forceClaim=*/true));
        const auto isAcross = [&] {
            for (const WaypointsWalker* car : cars) {
                // The guest's place as seen from the car, with the signs dropped: x is to its side
                // and z along it. At 0.5 and 1.5 he is under the car, at 1.0 and 1.5 he stands
                // beside it. The exception ends the wait at once.
                const Vector3 way = glm::abs(car->GetTransform().PointToLocal(actor->Position()));
                if (way.x < 0.9f && way.z < 1.9f) throw std::runtime_error("a car runs him over");
            }
            // The exchange remembers that the first car has stood still and lets the picture be
            // taken just once, however often this is asked.
            if (cars[0]->pace == 0 && !std::exchange(haveWaited, true)) play.Picture("waiting");
            return actor->Position().z < -7.7f;
        };
        play.WaitUntil("him on the other side", isAcross, 30);
    }
    EXPECT_TRUE(haveWaited);
}

TEST_F(JuiceBarTest, TheRegularWorksThereToo) {
    EnterBar(11);
    // Exactly the price of the second tree, which he has to buy by himself.
    SetMoney(play, Coins(700));
    for (const CommodityType part :
         {CommodityType::Brick, CommodityType::Cement, CommodityType::Ruler, CommodityType::Drill})
        Give(play, part, 4); // for the blocks that he buys meanwhile
    SeatGuests(2);
    Regular(play).PlayUntil([&] { return play.Logged("Juicer Quest") > 0; }, TimeSpan::FromMinutes(9));
    EXPECT_TRUE(Tree("banana_plant").Unlocked());
    EXPECT_GE(GemsOf(play), 100) << "he waits instead of paying";
}

TEST_F(JuiceBarTest, TheMonkeyBreaksNothingThere) {
    EnterBar(35);
    Give(play, Coins(30'000));
    Give(play, RavUrora(500));
    SeatGuests(3);
    // The seed makes the random play repeatable. Even seeds begin with the press open and odd ones
    // with the bare room, so both get their share of taps.
    for (int seed = 0; seed < 6; ++seed) {
        GUIRoot::HideWindows();
        BarView(play).StartTransitionToRoom();
        play.Wait(1.5);
        if (seed % 2 == 0) BarOf(play).ShowMakeJuiceUI();
        Monkey(play, seed).Play(TimeSpan::FromSeconds(25));
    }
    // Random taps may well cause warnings, which do not count here. Errors are left as they are.
    play.warnings.clear();
}

TEST_F(JuiceBarTest, AFriendsBarIsOnlyLookedAt) {
    play.Enter();
    play.GoToZida();
    play.WaitForNextGym();
    IGameCamera::Instance()->Animate({.position = Vector3(6, 0, -10), .zoom = 0.5f});
    play.Wait(1.2);
    EXPECT_FALSE(BarView(play).IsActivated());
    play.Tap(BarCounter(play));
    play.Wait(2);
    play.Picture("zida");
    EXPECT_TRUE(BarView(play).IsActivated());
    // The friend's bar has guests and all its trees from the start, but taps on a tree and on the
    // counter must open nothing.
    EXPECT_THAT(JuicersOf(play), SizeIs(2));
    EXPECT_TRUE(TreeActor(5).Info().unlocked);
    play.Tap(TreeActor(5));
    play.Tap(BarCounter(play));
    play.Wait(1);
    EXPECT_FALSE(GUIRoot::Windows().TopWindow() || TreeActor(5).GetOverheadUIIcon());
}

TEST_F(JuiceBarTest, TheCafeAddOnBringsARoomAndFloorsThatTheClubOwnsToo) {
    // Floor 5 takes its price from the club's floor of the same id, while floor 3 has its own
    // price of 7 coins. The table has to be there before the gym is entered.
    play.Install("content/BalanceTables/JuiceBar_FloorShop.json",
                 R"([{"id": 5, "inherit": true}, {"id": 3, "price": {"currencies": {"Coins": 7}}}])");
    play.Add(std::make_shared<JuiceBarInstaller>());
    play.Enter();
    auto& shops = play.Gym().Get<ShoppingProvider>();
    const auto floors = shops.GetShopForRoom(RoomType::JuiceCafe)->GetItems<FloorShopItem>();
    const auto inClub = shops.GetDefaultShop().GetItems<FloorShopItem>();
    const FloorShopItem& fifth = **std::ranges::find(inClub, 5, &FloorShopItem::Id);
    ASSERT_THAT(floors, SizeIs(2));
    EXPECT_EQ(floors[0]->Price(), fifth.Price());
    EXPECT_EQ(floors[1]->Price(), ItemPrice(Coins(7)));
    // Bought in the cafe, the floor must count as owned in the club too.
    floors[0]->OnItemBought();
    EXPECT_TRUE(fifth.AlreadyBought());

    // A copy of the club's data in which just the type differs, so that the factory has to choose
    // the cafe by the type.
    RoomSetupData cafe = RoomOf(play, RoomType::Club).SetupData();
    cafe.roomType = RoomType::JuiceCafe;
    EXPECT_EQ(play.Gym().Get<IRoomFactory>().CreateRoom(cafe, std::nullopt)->Blocks().size(), 4);
    GUIRoot::Instance()->ShowWindow(WindowTypes::JuiceBarShopWindowType());
    play.WaitToRead("GymCustomize.Floors");
    play.Wait(0.5);
    play.Picture("shop");
}

}
}
