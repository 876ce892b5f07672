/*
 * Plays devices of different speed against the choice of quality, in a made-up time without
 * drawing anything. Each turn asks for the current step, works out how long a device would take
 * for it and hands that back as a measurement. The choice must settle within five seconds, hardly
 * change after that, and rise again when a slow time is over.
 */
#include "engine/drawing/AdaptiveQuality.h"

#include "engine/LogLines.h"

#include <gtest/gtest.h>

using namespace engine;

/*  A device needs so many milliseconds for the best picture, and a frame has sixteen.  */
TEST(AdaptiveQualityTest, EachDeviceGetsWhatItCanDrawAndKeepsIt) {
    struct Case {
        const char* device;
        bool isSimple; /* the first guess */
        double milliseconds;
        double simpleShare; /* of that time, which a simple picture takes */
        size_t step;
    };
    const Case cases[] = {
        {"quick", false, 3, 0.1, 0},
        {"in between two steps", false, 14, 0.1, 2},
        {"weak", false, 60, 0.1, 3},
        {"weak, and simple pictures help it less than they should", false, 60, 0.25, 4},
        {"hopeless", false, 900, 0.5, 5},
        {"none, on many cores", true, 20, 0.1, 3},
        {"none, on two cores", true, 240, 0.1, 5},
    };
    for (const Case& one : cases) {
        LogLines log;
        AdaptiveQuality quality;
        int changes = 0;
        const auto step = [&] { return size_t(&quality.Current() - Quality::steps.data()); };
        // now belongs to the lambda and is kept between calls, so the second call goes on from
        // second 5 and does not start again.
        auto playUntil = [&, now = 0.0](double end) mutable {
            for (; now < end; now += 1.0 / 60) {
                const size_t before = step();
                quality.Begin(one.isSimple, 1.0 / 60);
                const Quality& own = quality.Current();
                const double share = own.isSimple ? one.simpleShare * own.share : own.work;
                // One turn in forty measures nine times too much, and such single outliers must
                // not lower the quality.
                const bool isDisturbed = int(now * 60) % 40 == 0; // by something else on the machine
                if (quality.IsDue(now)) quality.Take(now, one.milliseconds / 1000 * share * (isDisturbed ? 9 : 1));
                changes += now > 5 && step() != before;
            }
            return step();
        };
        EXPECT_EQ(playUntil(5), one.step) << one.device;
        playUntil(3600);
        EXPECT_LE(changes, 14) << one.device << ": in an hour";
    }
}

TEST(AdaptiveQualityTest, ItComesBackAfterAHardTime) {
    LogLines log;
    AdaptiveQuality quality;
    // The best picture takes 200 ms for ten seconds, then 4 ms.
    for (double now = 0; now < 200; now += 0.1) quality.Take(now, quality.Current().work * (now < 10 ? 0.2 : 0.004));
    EXPECT_EQ(&quality.Current(), &Quality::steps[0]);
}
