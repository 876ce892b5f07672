/*  Two players made of code play the whole game.  */
#include "play/Monkey.h"
#include "play/Online.h"
#include "play/Riches.h"
#include "play/Visits.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

bool IsLong() { return std::getenv("LONG_TESTS") != nullptr; }

/*  Each seed stands for a level to begin with, and every other one plays online.  */
class MonkeyTest : public Online, public testing::WithParamInterface<int> {
protected:
    // The even seeds clear preferredSettingsFolder, the odd ones keep what the fixture has set.
    MonkeyTest() {
        if (GetParam() % 2 == 0) preferredSettingsFolder.clear();
        // This runs with the installation of the application, so each start sets the server's
        // clock anew, one second ahead of the player's.
        play.InApp([this](Context&) { server.SetTime(play.Now() + TimeSpan::FromSeconds(1)); });
        play.hasOffers = true;
        play.AsPupil();
    }

private:
    Random random_{static_cast<uint64_t>(GetParam())};
    // Declared after random_, to which it refers: members are built in this order and destroyed in
    // the reverse one.
    const UseRandom useRandom_{random_};
};

TEST_P(MonkeyTest, HeBreaksNothing) {
    constexpr int levels[] = {1, 10, 20, 40, 60};
    // Seeds 0 to 4 give levels 1, 10, 20, 40 and 60. The long run's seeds 5 to 9 give them once
    // more, and since five is odd, each level then meets both the even and the odd branch of the
    // fixture.
    const int level = levels[GetParam() % std::ssize(levels)];
    // Level 1 begins without a save, as a new player does.
    if (level > 1) play.TakeSave(Format("tests/saves/level-{0}.save", level));
    play.Start();
    play.WaitForGym(patience);
    if (level > 10) Give(play, RavUrora(2'000));
    Monkey monkey(play, static_cast<uint64_t>(GetParam()));
    monkey.beforeMeasuring = [this] { server.ForgetRequests(); };
    monkey.Play(IsLong() ? TimeSpan::FromHours(10) : TimeSpan::FromMinutes(4));
}
INSTANTIATE_TEST_SUITE_P(Seed, MonkeyTest, testing::Range(0, IsLong() ? 10 : 5));

struct Pace {
    int level;
    double hours; /* in the table of content/README.md */
};
#if __has_feature(address_sanitizer)
// The sanitizer makes the program much slower, so the goal is near even if long tests are asked
// for.
Pace Goal() { return {5, 0.1}; }
#else
Pace Goal() { return IsLong() ? Pace{60, 76} : Pace{15, 0.9}; }
#endif

TEST(RegularTest, HeRisesAtThePaceThatTheBalanceReckons) {
    using namespace testing;
    const char *const asked = std::getenv("REGULAR_TO"), *const seed = std::getenv("REGULAR_SEED");
    const Pace goal = Goal();
    Playthrough play(seed ? std::strtoull(seed, nullptr, 10) : 1);
    play.AsPupil();
    Visits visits(play);
    visits.PlayToLevel(asked ? std::atoi(asked) : goal.level);
    EXPECT_THAT(play.warnings, IsEmpty());
    EXPECT_THAT(play.errors, IsEmpty());
    // The hours belong to the goal's own level, so a run to another level, asked for by
    // REGULAR_TO, has nothing to be compared with.
    if (asked) return;
    // Half to one and a half times the reckoned time will do: 76 hours allow 38 to 114.
    EXPECT_THAT(visits.Played().Seconds() / 3600, AllOf(Gt(goal.hours / 2), Lt(goal.hours * 1.5)));
    // The shares are those of a whole career, so only the long run to level 60 checks them.
    if (goal.level < 60) return;
    // The model of the balance gives these two places 11 and 6 % of all his coins.
    EXPECT_THAT(visits.ShareOf({"LaneQuest", "SportAgency", "SportResource"}), AllOf(Gt(0.05), Lt(0.2)));
    EXPECT_THAT(visits.ShareOf({"Juice"}), AllOf(Gt(0.03), Lt(0.12)));
}

/*  One run is luck: the bounds lie above what content/README.md promises for the mean of three.  */
TEST(RegularTest, ANewcomersFirstThreeHoursAreFull) {
    if (!IsLong()) GTEST_SKIP();
    const char* const seed = std::getenv("REGULAR_SEED");
    Playthrough play(seed ? std::strtoull(seed, nullptr, 10) : 1);
    play.AsPupil();
    Visits visits(play, Hands::OfNewcomer());
    visits.PlayOneVisit();
    for (const Visits::Stage& stage : visits.Stages()) {
        // The first stage beyond level 16 ends the loop, and whatever follows it goes unchecked.
        if (stage.level > 16) break;
        EXPECT_LT(stage.minutes, stage.level > 12 ? 22 : 18) << "at level " << stage.level;
        EXPECT_LT(stage.taps, stage.level > 12 ? 560 : 480) << "at level " << stage.level;
        EXPECT_LT(stage.longestMinutesWithoutNews, stage.level > 12 ? 12 : 8) << "at level " << stage.level;
    }
    EXPECT_LT(visits.MinutesUntil("HireTrainer"), 35);
    EXPECT_LT(visits.MinutesUntil("JuiceBar Unlock"), 75);
    EXPECT_LT(visits.MinutesUntil("SportClub Unlock"), 125);
}

}
}
