/*  Two players made of code play the whole game.  */
#include "game/player/skip/SkipSettings.h"
#include "play/Athletes.h"
#include "play/Monkey.h"
#include "play/Online.h"
#include "play/Talents.h"
#include "play/Visits.h"

namespace Quillfen::Liftora {
namespace {

bool IsLong() { return std::getenv("LONG_TESTS") != nullptr; }

/*  Each seed stands for a level to begin with, and every other one plays online.  */
class MonkeyTest : public Online, public testing::WithParamInterface<int> {
protected:
    MonkeyTest() {
        if (GetParam() % 2 == 0) preferredSettingsFolder.clear();
        play.InApp([this](Context&) { server.SetTime(play.Now() + TimeSpan::FromSeconds(1)); });
        play.hasOffers = true;
        play.AsPupil();
    }
    /*  All that he would hardly earn.  */
    void OpenEstate() {
        Give(play, Coins(50'000));
        Give(play, RavUrora(2'000));
        OnTheHouse(play, [this] {
            for (const RoomType type : {RoomType::JuiceBar, RoomType::SportClub})
                if (Room& room = RoomOf(play, type); room.TryUnlockRequest())
                    room.TrySkipAsync(FreeSkipSettings::Instance()).Detach();
        });
        play.Wait(1.5);
        SetUpSportMachine(play, Kinds::roadTrainer);
        AddAthletes(play, Grade(1), 3);
        AddTalent(play);
    }

private:
    Random random_{static_cast<uint64_t>(GetParam())};
    const UseRandom useRandom_{random_};
};

TEST_P(MonkeyTest, HeBreaksNothing) {
    constexpr int levels[] = {1, 10, 20, 40, 60};
    const int level = levels[GetParam() % std::ssize(levels)];
    const FilePath save = Format("tests/saves/level-{0}.save", level);
    const bool isLived = std::filesystem::exists(save);
    if (isLived)
        play.TakeSave(save);
    else if (level > 1)
        play.PutSave(Playthrough::SaveOf({.level = level}));
    play.Start();
    play.WaitForGym(patience);
    if (level > 10 && !isLived) OpenEstate();
    Monkey monkey(play, static_cast<uint64_t>(GetParam()));
    monkey.whileClosed = [this] { server.ForgetRequests(); };
    monkey.Play(IsLong() ? TimeSpan::FromHours(10) : TimeSpan::FromMinutes(4));
}
INSTANTIATE_TEST_SUITE_P(Seed, MonkeyTest, testing::Range(0, IsLong() ? 10 : 5));

/*  The hours of the table in content/README.md.  */
TEST(RegularTest, HeRisesAtThePaceThatTheBalanceReckons) {
#if __has_feature(address_sanitizer)
    auto [level, hours] = std::pair(5, 0.15);
#else
    auto [level, hours] = IsLong() ? std::pair(60, 82.7) : std::pair(15, 2.5);
#endif
    const char* const goal = std::getenv("REGULAR_TO");
    if (goal) level = std::atoi(goal);
    Playthrough play;
    play.AsPupil();
    Visits visits(play);
    visits.PlayToLevel(level);
    EXPECT_THAT(play.warnings, testing::IsEmpty());
    EXPECT_THAT(play.errors, testing::IsEmpty());
    if (goal) return;
    EXPECT_GT(visits.Played().Seconds() / 3600, hours / 2);
    EXPECT_LT(visits.Played().Seconds() / 3600, hours * 1.5);
}

}
}
