/*  The game from level 20 on, which the regular plays from a gym that somebody of his level would have.  */
#include "play/Investor.h"
#include "play/PlayTest.h"
#include "play/Staff.h"
#include "play/Talents.h"
#include "play/Visits.h"

namespace Quillfen::Liftora {
namespace {

using namespace testing;

/*  What the model of tools/content/simulate.py has at the beginning of that level.  */
struct Stage {
    int level;
    int earned; /* coins, since the first guest */
    int trainerLevel;
    // The income and length of the level that the played results are held against.
    int coinsPerMinute, minutesOfLevel;
};
void PrintTo(const Stage& stage, std::ostream* out) { *out << "level " << stage.level; }

class LateGameTest : public PlayTest, public WithParamInterface<Stage> {
protected:
    // Tops the parts up to 12 of each listed kind, plus what the club's next expansion takes. If
    // that needs 5 bricks, he gets up to 17. Only the difference is given, so repeated calls do
    // not pile parts up.
    void GiveParts() {
        std::map<CommodityType, int> parts;
        for (const CommodityType part : {CommodityType::Wrench, CommodityType::Brick, CommodityType::Cement,
                                         CommodityType::Ruler, CommodityType::Drill})
            parts[part] = 12;
        if (const std::optional<Cost> block = RoomOf(play, RoomType::Club).GetExpandCost())
            for (const auto& [part, count] : block->resources) parts[part] += count;
        for (const auto& [part, count] : parts)
            if (const int missing = count - AmountOf(play, part); missing > 0) Give(play, part, missing);
    }

    /*  He builds the gym by touch, from all that he would have earned, and comes back when it has been delivered.  */
    void Furnish() {
        play.EnterAt(GetParam().level);
        Give(play, Coins(GetParam().earned));
        Give(play, RavUrora(60));
        Give(play, Platinum(GetParam().level / 2));
        IStorage& storage = play.Gym().Get<IStorage>();
        // Ends at a quarter of the level, 5 at level 20, or earlier if an upgrade is refused.
        while (storage.ExpandLevel() < GetParam().level / 4 && storage.BuyNextUpgrade(GetParam().level)) {}
        AddTalent(play, 2);

        Investor investor(play);
        // The parts are renewed before each purchase, so coins and not parts are what runs out.
        // The limit of 600 keeps a purchase that repeats itself from going on for ever.
        for (int purchases = 0; purchases < 600; ++purchases) {
            GiveParts();
            if (!investor.Invest()) break;
            play.Wait(0.5);
        }
        for (PersonTrainer* trainer : TrainersOf(play))
            for (int level = 2; level <= GetParam().trainerLevel; ++level) {
                RaiseTo(*trainer, level);
                play.Wait(0.5);
            }
        // Replaces what the shopping has left by the income of 20 minutes, 7,400 coins at level
        // 20.
        SetMoney(play, Coins(20 * GetParam().coinsPerMinute));
        play.Picture("furnished");
        play.Restart(TimeSpan::FromHours(20));
    }
};

TEST_P(LateGameTest, HeEarnsWhatTheTablesReckon) {
    if (!std::getenv("LONG_TESTS")) GTEST_SKIP();
    Furnish();
    Visits visits(play);
    const auto played = [&] { return visits.Played().Seconds() / 60; };
    // With the spent coins added, a purchase does not change the sum: 500 in hand and 300 spent
    // are 800 before and after it.
    const auto coinsEverHad = [&] {
        return CoinsOf(play) + play.Gym().Get<IWallet>().GetAccount(CurrencyType::Coins)->spent;
    };
    const auto experience = [&] { return play.Gym().Get<ILogicPlayerProfile>().Experience(); };
    for (int visit = 0; visit < 2; ++visit) visits.PlayOneVisit(); // he unpacks
    const std::map<std::string, int> before = visits.Income();
    const double minutesBefore = played();
    // The wallet and the profile can be read only inside the gym, so it is entered for the numbers
    // and left again before the visits.
    play.Enter();
    const int experienceBefore = experience(), coinsBefore = coinsEverHad();
    play.Quit();
    // Level 50 has 155 minutes, which makes 23 visits. Level 20 would have 6 and gets the minimum
    // of 8.
    const int visitsOfLongerLevel = GetParam().minutesOfLevel * 3 / 20; // ten minutes each; few of them are luck
    for (int visit = 0; visit < std::max(8, visitsOfLongerLevel); ++visit) visits.PlayOneVisit();
    play.Enter();

    const double minutes = played() - minutesBefore;
    const ExperienceLevels& levels = play.Gym().Get<ILogicPlayerProfile>().ExpLevels();
    // Scales the time by experience: if 80 minutes bring twice what the level asks for, it lasts
    // 40.
    const double minutesOfLevel =
        minutes * levels.GetExpThreshold(GetParam().level) / (experience() - experienceBefore);
    std::string sources;
    double coins = (coinsEverHad() - coinsBefore) / minutes;
    for (const auto& [source, total] : visits.Income()) {
        // The income adds up over all visits, so the part from before the measurement is taken
        // off. A source that is new since then starts from 0.
        const double gained = (total - (before.contains(source) ? before.at(source) : 0)) / minutes;
        sources += Format(" {0} {1:F0}", source, gained);
        if (source == "TrainerIdleReward") coins -= gained; // while he was away
    }
    std::printf("Level %d: %.0f coins a minute (model: %d), %.0f minutes for the level (model: %d); coins from:%s\n",
                GetParam().level, coins, GetParam().coinsPerMinute, minutesOfLevel, GetParam().minutesOfLevel,
                sources.c_str());
    // The bounds are wide because guests and luck vary: at level 20 from 222 to 629 coins a
    // minute.
    EXPECT_GT(coins, 0.6 * GetParam().coinsPerMinute);
    EXPECT_LT(coins, 1.7 * GetParam().coinsPerMinute);
}

INSTANTIATE_TEST_SUITE_P(From, LateGameTest,
                         Values(Stage{20, 84'000, 3, 370, 46}, Stage{25, 189'000, 4, 500, 62},
                                Stage{30, 378'000, 4, 740, 67}, Stage{40, 1'210'000, 6, 1200, 107},
                                Stage{50, 3'070'000, 7, 1720, 155}),
                         [](const auto& stage) { return Format("Level{0}", stage.param.level); });

}
}
