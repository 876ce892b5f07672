/*
 * Simulates three seconds of frames on displays of several refresh rates, and checks that the
 * pacer gives the expected number a second at even distances.
 */
#include "platform/window/FramePacer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <vector>

using platform::FramePacer;

/*  A display takes a finished frame at its next refresh, or at once if it doesn't wait.  */
TEST(FramePacerTest, EachFrameIsShownEquallyLong) {
    enum class Waits { ForSeveral, ForOne, Never };
    struct Case {
        int refreshRate;
        Waits waits;
        bool isSlow;
        int frames; /* a second */
    };
    const Case cases[] = {
        {60, Waits::ForSeveral, false, 60},  {75, Waits::ForSeveral, false, 75}, {90, Waits::ForSeveral, false, 90},
        {144, Waits::ForSeveral, false, 72}, {144, Waits::ForOne, false, 72},    {240, Waits::ForSeveral, false, 60},
        {50, Waits::ForSeveral, false, 50},  {0, Waits::Never, false, 60},       {75, Waits::Never, false, 60},
        {60, Waits::ForSeveral, true, 30},   {60, Waits::Never, true, 30},
    };
    for (const Case& one : cases) {
        const std::string what = std::to_string(one.refreshRate) + " Hz, " + std::to_string(int(one.waits));
        constexpr double work = 0.002;
        FramePacer pacer;
        pacer.SetDisplay(one.refreshRate, one.isSlow);
        // A rate of 0 would divide by zero, so 60 takes its place.
        const double refresh = 1.0 / (one.refreshRate ? one.refreshRate : 60);
        // At 144 Hz and 72 frames a second, a display that waits for several refreshes shows each
        // frame for 2/144 s. One that waits for a single refresh leaves the rest of the pause to
        // NextFrame.
        const double interval = refresh * (one.waits == Waits::ForSeveral ? pacer.Refreshes() : 1);
        std::vector<double> shown;
        for (double now = 0; now < 3;) {
            now += work;
            // Rounds up to the next refresh. The small addition moves a frame that ends exactly on
            // a refresh to the one after it.
            if (one.waits != Waits::Never) now = std::ceil(now / interval + 1e-6) * interval;
            // The first second is left out, so two seconds are counted, hence the half below.
            if (now > 1) shown.push_back(now);
            now = std::max(now, pacer.NextFrame(now));
        }
        EXPECT_NEAR(double(shown.size()) / 2, one.frames, 1) << what;
        for (size_t at = 1; at < shown.size(); ++at)
            EXPECT_NEAR(shown[at] - shown[at - 1], 1.0 / one.frames, 1e-4) << what;
    }
}
