/*  The window of a new level.  */
#include "game/core/localization/PrintHelper.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/player/economy/Cost.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Riches.h"
#include "play/Videos.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

/*  Returns the coins that the new level pays.  */
int ReachLevel(Playthrough& play, int level) {
    auto& player = play.Gym().Get<ILogicPlayerProfile>();
    // Only the missing experience is added, so he lands exactly on the level's lower threshold:
    // with 30 points and a threshold of 100 he gets 70.
    player.AddExperience(player.ExpLevels().GetPrevExpThreshold(level) - player.Experience());
    play.Wait(1);
    EXPECT_EQ(play.Level(), level);
    return player.LevelUpReward()->value;
}

TEST(LevelUpTest, ItShowsWhatIsNewAndStaysUntilTheRewardIsCollected) {
    Playthrough play;
    play.Enter();
    for (const int level : {2, 5, 8}) {
        // The coins are read first, as the declarators of one declaration run from left to right;
        // otherwise a reward paid too early would go unnoticed.
        const int before = CoinsOf(play), reward = ReachLevel(play, level);
        play.Picture(Format("level-{0}", level));
        EXPECT_THAT(play.Read("LevelUp/Reward"), StartsWith(std::to_string(reward)));
        EXPECT_EQ(play.Reads("LevelUp.Capacity"), level == 2);
        // Back must neither close the window nor pay: the coins stay as they were, and the tap on
        // idCollect still has to find its button.
        play.PressBack();
        EXPECT_EQ(CoinsOf(play), before);
        play.Tap("idCollect");
        play.Wait(4);
        EXPECT_EQ(CoinsOf(play), before + reward);
        EXPECT_FALSE(play.Sees("LevelUp/Reward"));
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(LevelUpTest, ALevelThatTodaysTableDoesNotHaveStaysInTheSave) {
    Playthrough play;
    play.PutSave(Playthrough::SaveOf({.level = 75, .experience = 2'000'000'000}));
    play.Enter();
    // The game plays at 60, but what it writes back on quitting is the 75 and the experience it
    // was given.
    EXPECT_EQ(play.Level(), 60);
    play.Quit();
    const Json player = play.DeviceSave()["PlayerProfile"]["data"];
    EXPECT_EQ(player["level"].Whole(), 75);
    EXPECT_EQ(player["experience"].Whole(), 2'000'000'000);
}

TEST(LevelUpTest, ItComesAlsoIfTheCameraIsJustLeavingTheRoom) {
    Playthrough play;
    play.Enter();
    play.Gym().Get<IPlayerProfileManager>().AddExperience(40);
    // The room is left while the window is still opening; after a wait of fixed length that moment
    // could be over.
    play.WaitUntil("a window to be made", [] { return GUIRoot::Windows().IsOpening(); });
    play.Gym().Get<IRoomManager>().DeactivateRoomRequest(RoomType::Club);
    play.WaitToSee("LevelUp/Reward");
}

TEST(LevelUpTest, AFurtherLevelTakesTheWindowOverAndBothArePaid) {
    Playthrough play;
    play.Enter();
    // Nothing is collected between the two calls, so the second level is reached while the first
    // reward is still unpaid, and one tap has to pay both.
    const int before = CoinsOf(play), first = ReachLevel(play, 19), second = ReachLevel(play, 20);
    EXPECT_THAT(play.Read("LevelUp/Reward"), StartsWith(PrintHelper::FormatCurrencyAmount(second)))
        << "not the question that follows it";
    play.Tap("idCollect");
    play.Wait(4);
    EXPECT_EQ(CoinsOf(play), before + first + second);
}

TEST(LevelUpTest, OnlyAWatchedVideoDoublesTheReward) {
    for (const bool isWatched : {true, false}) {
        Playthrough play;
        play.Enter();
        SetMoney(play, SkipIts(0));
        const int before = CoinsOf(play), reward = ReachLevel(play, 10);
        EXPECT_FALSE(play.Sees("LevelUp/Double")); // videos rest for a while after a start
        play.WaitToSee("LevelUp/Double", 70);
        play.Picture("with-video");
        play.Tap("LevelUp/Double");
        isWatched ? WatchVideo(play) : play.Tap("HouseAd.CloseEarly");
        play.Wait(4);
        EXPECT_FALSE(play.Sees("LevelUp/Reward"));
        // The coins are read after a restart, so they are those of the save: a reward of 100 has
        // to give 200 after a watched video and 100 after one closed early.
        play.Restart();
        play.Wait(4);
        EXPECT_EQ(CoinsOf(play), before + reward * (isWatched ? 2 : 1));
    }
}

}

}
