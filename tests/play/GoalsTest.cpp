/*  The quests of the day and the ranks: what counts, what is paid, and that no turn of the clock pays twice.  */
#include "play/Goals.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/dailyquests/DailyQuestGenerator.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "play/Bar.h"
#include "play/Chores.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Pupil.h"
#include "play/TaskTally.h"
#include "play/Videos.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Tests swap the day's quests for a list of their own with GiveDailyQuests, and Quest(place) then
// follows the order of that list. The tests with a midnight in them start through
// EnterBeforeMidnight, the others through EnterAt or a save of their own.
class GoalsTest : public PlayTest {
protected:
    using Daily = DailyQuestType;
    using Rank = RankAchievementType;

    // The save has to be in place before Enter, which starts the game from it.
    void EnterAt(int level, DateTime savedAt = Playthrough::today) {
        play.PutSave(Playthrough::SaveOf({.level = level}, savedAt));
        play.Enter();
    }
    // Midnight is today plus what is left of the local day: at 10:00 that is 14 hours. The leap to
    // it is counted from play.Now(), so that time spent on entering is not added twice. With 8
    // seconds the game restarts at 23:59:52 local time.
    void EnterBeforeMidnight(double seconds) {
        const DateTime midnight = Playthrough::today + (Playthrough::today.Local().Date() + TimeSpan::FromDays(1) -
                                                        Playthrough::today.Local());
        EnterAt(9);
        play.Restart(midnight - play.Now() - TimeSpan::FromSeconds(seconds));
    }
    DailyQuest& Quest(size_t place) { return *DailyQuestsOf(play).Quests().at(place); }
    // Looked up afresh at each call, as Quest is, so a test can go on using it after a restart or
    // a midnight that has put another backpack in its place.
    DailyQuest& Backpack() { return *Handle(DailyQuestsOf(play).BackPack()); }
    void OpenQuests() {
        play.Tap("LeftRail/DailyQuests");
        play.Wait(0.6);
    }
    // The place is found once and both taps go there, so the second hits whatever the first has
    // left or brought up at that spot.
    void DoubleTap(std::string_view path) {
        play.WaitToSee(path);
        const Vector2 place = Spot(play.Get(path)).Reach();
        for (int tap = 0; tap < 2; ++tap) play.Tap(place);
    }
};

TEST_F(GoalsTest, EveryKindOfQuestAndTaskCountsWhatThePlayerDoes) {
    constexpr int walk = 11, jog = 12;
    struct QuestCase {
        Daily type;
        int related, steps;
    };
    // Most kinds come in pairs, one row that the actions below must count and one of the same kind
    // that they must leave at 0. Two rounds on the treadmill give 2 steps to its exercise, tier,
    // equipment and the total, but 4 to Cardio. Claiming the extra quest gives the one step of
    // BackPack.
    const QuestCase quests[] = {{Daily::Stats, static_cast<int>(ExerciseType::Cardio), 4},
                                {Daily::Stats, static_cast<int>(ExerciseType::Arms), 0},
                                {Daily::Exercise, walk, 2},
                                {Daily::Exercise, jog, 0},
                                {Daily::ExerciseTier, 1, 2},
                                {Daily::ExerciseTier, 2, 0},
                                {Daily::Equipment, Kinds::treadmill, 2},
                                {Daily::Equipment, Kinds::bench, 0},
                                {Daily::BuyEquip, Kinds::legExtension, 1},
                                {Daily::BuyEquip, Kinds::bench, 0},
                                {Daily::ExerciseTotal, 0, 2},
                                {Daily::VisitorQuest, 0, 1},
                                {Daily::ClaimDailyReward, 0, 1},
                                {Daily::VideoAd, 0, 1},
                                {Daily::BackPack, 0, 1}};

    EnterAt(12);
    SetMoney(play, Coins(50000));
    SetMoney(play, RavUrora(5000));
    std::vector<std::tuple<Daily, int, int>> given;
    // A goal of 99 is out of reach here, so none of these quests is completed and its steps can be
    // read at the end.
    for (const QuestCase& each : quests) given.emplace_back(each.type, each.related, 99);
    given.emplace_back(Daily::ExerciseTotal, 0, 1); // one to be claimed
    GiveDailyQuests(play, given);
    // The tally is made before the first action and checked after the last. The bench with 0 is
    // the counter-case to the leg extension, and the 4 decorations are the four palms.
    const TaskTally tally(play, {{Rank::BuyEquipTotal, 1},
                                 {Rank::BuyEquip, 1, Kinds::legExtension},
                                 {Rank::BuyEquip, 0, Kinds::bench},
                                 {Rank::BuyDecorTotal, 4},
                                 {Rank::EarnCoins, Ge(116)},
                                 {Rank::CompleteDailyActivitiesTotal, 1},
                                 {Rank::TrainVisitors, 1},
                                 {Rank::GetDailyBonusDay, 1},
                                 {Rank::GetDailyBonus, 1},
                                 {Rank::WatchAd, 1},
                                 {Rank::ExpandGym, 1},
                                 {Rank::ReachStyle, Gt(0)},
                                 {Rank::ExpandStorage, Gt(0)}});

    // One guest who trains twice: the exercise quests get two steps, while VisitorQuest and
    // TrainVisitors count him once. Each round waits for ExerciseComplete before he is sent off
    // again or tapped.
    PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill, 2);
    for (int round = 0; round < 2; ++round) {
        SendToTrain(play, guest);
        WaitForState(play, guest, PersonState::ExerciseComplete);
    }
    TapGuest(play, guest);
    ASSERT_TRUE(CollectDailyBonus(play));
    play.Wait(1);
    play.PressBack();
    BuyPiece(play, Kinds::legExtension);
    for (int palm = 0; palm < 4; ++palm) BuyPiece(play, Kinds::palm);
    LogicAdvertisements& ads = play.Gym().Get<LogicAdvertisements>();
    const std::string place = DataTables::Instance().rewardedAdsConfig.placementSettings.idleTrainerReward.placementStr;
    // A video need not be ready at once, hence the long limit. With noLimits false the limits on
    // the player's videos count as well.
    play.WaitUntil("a video", [&] { return ads.IsRewardedVideoAvailable(place, /*noLimits=*/false); }, 200);
    // The callback does nothing, so the quest and the rank task have to learn of the video from
    // the game itself.
    ads.ShowRewardedVideo([](bool) {}, place);
    WatchVideo(play);
    // The fifteen cases take the places 0 to 14, so this is place 15, the extra quest with a goal
    // of 1. The exercises above have completed it.
    Quest(std::size(quests)).Claim();
    ASSERT_TRUE(play.Gym().Get<IStorage>().BuyNextUpgrade(play.Level()));
    // The first sign that can be tapped is enough, as ExpandGym is expected to count 1.
    for (const UnblockableCell* const sign : World::FindAll<UnblockableCell>())
        if (TapIfInReach(play, &sign->GetObject(), 2)) break;
    play.Tap(play.Get("btnBuy"));
    play.Wait(3);

    // The quests stand in the order of the cases, so one running place finds each. The extra quest
    // at the end is not looked at.
    for (size_t at = 0; const QuestCase& each : quests)
        EXPECT_EQ(Quest(at++).IterationsDone(), each.steps) << NameOf(each.type) << each.related;
    tally.Check();
}

TEST_F(GoalsTest, QuestsAreCollectedOnceAndTwoBackpacksAreOpenedInOneSitting) {
    EnterAt(13);
    SetMoney(play, RavUrora(100));
    OpenQuests();
    play.Picture("fresh");
    play.PressBack();
    GiveDailyQuests(play, {{Daily::ExerciseTotal, 0, 1},
                           {Daily::BackPack, 0, 1},
                           {Daily::VisitorQuest, 0, 1},
                           {Daily::ClaimDailyReward, 0, 1}});
    // Read before anything is completed, since the check below covers the quest's pay and the
    // backpack's together.
    const int coins = CoinsOf(play);
    Quest(0).CompleteStep();
    OpenQuests();
    play.Picture("ready");
    // Collecting this quest is the one step that the backpack needs. The second tap lands while
    // the reward is under way and must not pay again.
    DoubleTap("Quests/Collect");
    TakeWhatTheBackpackHolds(play); // it opens by itself
    play.Wait(1);
    play.Picture("resting");
    // 200 is one payment for the quest and one for the backpack. A second payment of either would
    // go beyond it.
    EXPECT_EQ(CoinsOf(play), coins + 200);
    EXPECT_EQ(Backpack().Grade(), 1);

    // The price is read while the quest still rests, as the skip ends that. Of 100 gems just one
    // price may be gone after two taps, and the quest must have moved on by one grade only.
    const int price = Quest(0).SkipCost()->AmountOf(CurrencyType::RavUrora);
    DoubleTap("Skip/Buy");
    play.Wait(2.5);
    EXPECT_EQ(GemsOf(play), 100 - price);
    EXPECT_EQ(Quest(0).Grade(), 1);

    // Place 1 is the backpack itself and is left out. 99 steps are more than the goals ask, which
    // completes each quest whatever its grade, and the three collected together fill the second
    // backpack.
    for (const size_t place : {0, 2, 3}) {
        Quest(place).CompleteSteps(99);
        play.Tap("Quests/Collect");
        play.Wait(1.5);
    }
    // Counted after the first backpack is emptied and just before the second is opened, so the 4
    // things are the second one's alone.
    const int things = play.Gym().Get<IStorage>().CountTotal();
    play.Tap("Backpack/Lootbox");
    TakeWhatTheBackpackHolds(play);
    play.Wait(1);
    play.Picture("two-opened");
    EXPECT_EQ(Backpack().Grade(), 2);
    EXPECT_EQ(play.Gym().Get<IStorage>().CountTotal(), things + 4);
}

TEST_F(GoalsTest, TheWayToTheScreenIsShownWhenThereIsSomethingToWatch) {
    EnterAt(12);
    GiveDailyQuests(play, {{Daily::VideoAd, 0, 1}});
    OpenQuests();
    play.Tap("DailyQuests.Show");
    play.Wait(0.5);
    play.Picture("resting");
    // The patterns go in where the minutes and seconds would, so the translated sentence becomes a
    // regular expression itself. It takes a wait of 10 to 19 minutes with any number of seconds,
    // and fits in whatever language the words are.
    const std::string wait = Loc::Get("timerMinutes", "1[0-9]", "[0-9]+");
    EXPECT_THAT(play.Read("Message/Text"), MatchesRegex(Loc::Get("idNextAdIn", wait)));
    // With a skip ticket the same button no longer answers with the wait but leads to the screen,
    // and the quests' window is gone.
    SetMoney(play, SkipIts(1));
    play.Tap("DailyQuests.Show");
    play.Wait(1);
    play.Picture("screen");
    EXPECT_EQ(GUIRoot::Instance()->GetCurrentType(), WindowTypes::NoWindow());
}

TEST_F(GoalsTest, AQuestLeadsFromTheSportClubToAGuestOrTheScreenInTheClub) {
    play.TakeSave("tests/saves/level-40.save");
    play.Enter();
    IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    for (const Daily kind : {Daily::VisitorQuest, Daily::VideoAd}) {
        GiveDailyQuests(play, {{kind, 0, 1}});
        // Each round starts from the sport club again, since the round before has ended in the
        // club.
        rooms.TryTransitTo(RoomType::SportClub);
        play.Wait(3);
        OpenQuests();
        play.Tap("DailyQuests.Show");
        // Changing rooms takes time, and what the quest leads to can be looked for only once the
        // club is the active room.
        play.WaitUntil("the club", [&] { return rooms.ActiveRoom() == &rooms.Get(RoomType::Club); });
        play.Wait(1);
        play.Picture("there");
        // Both checks run for both kinds: a visitor quest shows a guest and selects no piece, a
        // video quest selects a piece and shows no guest.
        EXPECT_EQ(play.Sees("Guest/personName"), kind == Daily::VisitorQuest);
        EXPECT_EQ(PiecesOf(play).HasSelection(), kind == Daily::VideoAd);
    }

    // One who waits to pay does so, and goes to the bar, where he is somebody else.
    for (const Handle<PersonJuicer>& drinker : JuicersOf(play)) drinker->KickRequest();
    for (const Handle<PersonVisitor>& guest : GuestsOf(play)) guest->SkipAll();
    GiveDailyQuests(play, {{Daily::VisitorQuest, 0, 1}});
    // Counted after SkipAll and before the tap. With nobody waiting, waiting - 1 would wrap round
    // to a huge size_t and the check would fail rather than pass by chance.
    const size_t waiting = GuestsOf(play, PersonState::ExerciseComplete).size();
    OpenQuests();
    play.Tap("DailyQuests.Show");
    play.Wait(1);
    EXPECT_EQ(GuestsOf(play, PersonState::ExerciseComplete).size(), waiting - 1);
}

TEST_F(GoalsTest, AFullBackpackWaitsOnTheHudAndForRoomInTheStorage) {
    EnterAt(6);
    IStorage& storage = play.Gym().Get<IStorage>();
    // Bricks for exactly the free places leave the storage full, with no room for what the
    // backpack holds.
    Give(play, CommodityType::Brick, storage.CapacityAvailable());
    Backpack().CompleteStep();
    play.WaitToSee("Backpack/Hint");
    // Selecting a piece brings up other buttons. The hint has to go with the HUD's and come back
    // after PressBack.
    play.Tap(ActorOf(play, PieceOf(play, Kinds::treadmill)).GameObject());
    play.Wait(0.5);
    EXPECT_FALSE(play.Sees("Backpack/Hint")) << "it goes with the buttons around it";
    play.PressBack();
    play.WaitToSee("Backpack/Hint");
    play.Tap("Backpack/Hint");
    play.WaitToRead("Lootbox.StorageFull");
    play.Wait(4);
    play.Picture("storage-full");
    // The refused backpack must be neither lost nor paid: it stays ready until there is room.
    EXPECT_TRUE(Backpack().IsReadyToClaim());

    play.Tap("DailyQuests.Show");
    play.WaitUntil("the shop", [] { return GUIRoot::Instance()->GetCurrentType() == WindowTypes::XShop(); });
    // Three bricks less make room for this backpack. The restart then shows that a full backpack
    // is kept in the save and that its hint comes back.
    storage.SpendCommodities(CommodityType::Brick, {}, 3);
    play.Restart();
    play.WaitToSee("Backpack/Hint");
    play.Tap("Backpack/Hint");
    TakeWhatTheBackpackHolds(play);
    EXPECT_EQ(Backpack().Grade(), 1);
    EXPECT_FALSE(play.Sees("Backpack/Hint"));
}

TEST_F(GoalsTest, TheLessonLeadsToTheFirstQuestAndOnToTheShop) {
    // This must come before entering, or the lesson would not be there to run.
    play.LeaveOpen("DailyQuest");
    EnterAt(6);
    Pupil pupil(play);
    pupil.FinishLesson();
    // The pupil may see other steps too, but these three must be among them.
    EXPECT_THAT(pupil.seen, IsSupersetOf({"DailyQuest/Open", "DailyQuest/Tap", "DailyQuest/Backpack"}));
    EXPECT_EQ(GUIRoot::Instance()->GetCurrentType(), WindowTypes::XShop());
}

TEST_F(GoalsTest, NoTurnOfTheClockDoublesOrLosesAQuestsReward) {
    EnterBeforeMidnight(8);
    // The backpack needs 2 steps, so the one collected below leaves it half full and midnight has
    // something to clear.
    GiveDailyQuests(play, {{Daily::ExerciseTotal, 0, 1}, {Daily::VisitorQuest, 0, 1}, {Daily::BackPack, 0, 2}});
    const int coins = CoinsOf(play);
    Quest(0).CompleteStep();
    Quest(1).CompleteStep();
    OpenQuests();
    // Both quests are ready and the tap meets the last card, which is Quest(1). Quest(0) is left
    // uncollected on purpose of the last checks, where it must still be ready a week later.
    play.Tap("Quests/Collect"); // the last card's
    EXPECT_EQ(Backpack().IterationsDone(), 1);
    play.Wait(8);
    EXPECT_EQ(Backpack().IterationsDone(), 0) << "midnight brings a new one";

    // The clock now stands before the moment of the claim. The rest may not grow longer than its
    // full length, the claim must hold, and the time since it may not turn negative.
    play.Restart(TimeSpan::FromDays(-2));
    EXPECT_LE(Quest(1).TimeLeft(), Quest(1).TotalTime());
    EXPECT_TRUE(Quest(1).Claimed());
    EXPECT_GE(DailyQuestsOf(play).SecondsSinceClaim(Daily::VisitorQuest), 0) << "or that kind would stay away for long";
    // This step is made on the day two days back. Going forward again reaches a day that has
    // already begun, so the backpack is not renewed and keeps the step.
    Backpack().CompleteStep();
    play.Restart(TimeSpan::FromDays(2));
    EXPECT_EQ(Backpack().IterationsDone(), 1) << "that day has begun before";
    // A week on, a new day does begin: the backpack is empty and the collected quest has no timer
    // left and starts at grade 0. Over all the turns the coins have grown by a single reward.
    play.Restart(TimeSpan::FromDays(7));
    EXPECT_EQ(Backpack().IterationsDone(), 0);
    EXPECT_FALSE(Quest(1).Timer());
    EXPECT_EQ(Quest(1).Grade(), 0);
    EXPECT_TRUE(Quest(0).IsReadyToClaim());
    EXPECT_EQ(CoinsOf(play), coins + 100);
}

TEST_F(GoalsTest, ABackpackThatStandsOpenAtMidnightPaysWhatItShows) {
    EnterBeforeMidnight(12);
    // A goal of 1 lets one step fill the backpack, so that it can stand open before the twelve
    // seconds are over.
    GiveDailyQuests(play, {{Daily::ExerciseTotal, 0, 1}, {Daily::BackPack, 0, 1}});
    const int coins = CoinsOf(play);
    Backpack().CompleteStep();
    OpenQuests();
    play.WaitToRead("Lootbox.TapToTake", 8);
    // The day's new backpack is not completed, which tells that midnight has passed while the old
    // one is still on the screen.
    play.WaitUntil("midnight", [&] { return !Backpack().Completed(); }, 12);
    TakeWhatTheBackpackHolds(play);
    play.Restart();
    // What was shown is paid once and survives the restart. The payment must not count for the new
    // day's backpack, so that one is still at grade 0.
    EXPECT_EQ(CoinsOf(play), coins + 100);
    EXPECT_EQ(Backpack().Grade(), 0);
}

TEST_F(GoalsTest, GoalsGrowWithThePlaceAndTheLevel) {
    EnterAt(20); // whose goals are doubled
    const auto generator = play.Gym().Create<DailyQuestGenerator>();
    DailyQuestGradeConfig config;
    config.goal = JMath{JMath::JOp::Lerp, {4, 10}};
    // The goal runs from 4 to 10 and is doubled at this level. 0.5 gives 7, so 14. 0.99 gives
    // 9.94, doubled 19.88 and cut to 19; cutting before doubling would give 18. Complexities
    // outside 0 to 1 are held at the ends, so -1 gives 8 and 2 gives 20.
    for (const auto& [complexity, goal] : {std::pair{-1.f, 8}, {0.5f, 14}, {0.99f, 19}, {2.f, 20}})
        EXPECT_EQ(generator->GenerateQuestData(config, complexity, 0)->iterationsGoal, goal) << complexity;
    EXPECT_THAT(DailyQuestsOf(play).Quests(), SizeIs(5));
}

TEST_F(GoalsTest, ARanksTasksAndTheNextRankPayOnceAlsoIfTheGameEndsBeforeTheLastTap) {
    EnterAt(5);
    SetMoney(play, Coins(5000));
    // Read before the first task is collected: both checks of the gems below count from here.
    const int gems = GemsOf(play);
    BuyPiece(play, Kinds::legExtension);
    EarnCoins::Send(600);
    play.Wait(1);
    ASSERT_TRUE(OpenAchievements(play));
    play.Picture("tasks");
    DoubleTap("item_2/btnClaim");
    play.Wait(2);
    EXPECT_EQ(GemsOf(play), gems + 1);

    // The events are sent straight to the tasks, which spares the test from training fifteen
    // guests.
    for (int guest = 0; guest < 15; ++guest) TrainVisitor::Send();
    play.Frames(2);
    play.Picture("one-collected");
    // Collects one task after another until no such button can be reached, which brings up the new
    // rank.
    while (TapIfInReach(play, play.Find("Tasks/btnClaim"))) {}
    play.WaitToRead("RankLvlUp.Header");
    play.Wait(1);
    play.Picture("new-rank");
    // The game ends while the window of the new rank still waits for its tap. The rank and its
    // reward must already be saved by then.
    play.Kill();
    play.Restart();
    EXPECT_EQ(RanksOf(play).CurrentRank(), 2);
    // The tasks of the first rank pay 5 gems in all, the one collected above included, and the
    // reward of rank 2 comes on top just once.
    EXPECT_EQ(GemsOf(play), gems + 5 + DataTables::Instance().rankReward[2].reward);
}

TEST_F(GoalsTest, EveryRanksTasksHaveTheirWordsAndPictures) {
    EnterAt(5);
    RankAchievementsSaveModel all;
    // The rows beyond the first rank are loaded as if all were current, so a single window shows
    // them together.
    for (const RankAchievementTableData& row : DataTables::Instance().rankAchievements)
        if (row.rank > 1) all.tasksData.push_back({.task = row});
    RanksOf(play).Deserialize(all);
    GUIRoot::Instance()->ShowWindow(WindowTypes::RankAchievements());
    play.Wait(0.5);
    // A brace left in a text is a placeholder such as {0} that was given no value.
    EXPECT_THAT(play.Texts(), Each(Not(AnyOf(HasSubstr("["), HasSubstr("{")))));
}

TEST_F(GoalsTest, ASavedTaskThatNobodyCanDoHoldsNobodyBack) {
    EnterAt(5);
    const size_t before = RanksOf(play).Tasks().size();
    // The saved task must be dropped while loading, which is why the number of tasks stays as it
    // was.
    RanksOf(play).Deserialize({.tasksData = {{.task = {.rank = 1, .type = Rank::CompleteTimeQuest, .goal = 1}}}});
    EXPECT_EQ(RanksOf(play).Tasks().size(), before);
    // The exchange takes the expected warning out of the list, so that it is not left for a later
    // look at the warnings.
    EXPECT_THAT(std::exchange(play.warnings, {}), ElementsAre(HasSubstr("Rank 1 asks for quests against time")));
}

}

}
