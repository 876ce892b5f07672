/*
 * Checks that trusted time follows the seconds a device counts and not later changes to its UTC
 * clock.
 */
#include "platform/time/DeviceTrustedTime.h"

#include <gtest/gtest.h>

namespace platform {
namespace {

struct Device : engine::TimeSource {
    void NextFrame() override {}
    double Seconds() const override { return seconds; }
    DateTime Utc() const override { return utc; }

    double seconds = 1000;
    DateTime utc{2026, 5, 2, 17, 30};
};

TEST(DeviceTrustedTimeTest, GoesOnHoweverThePlayerSetsTheClock) {
    const auto device = std::make_shared<Device>();
    const engine::Clock clock(device);
    const DeviceTrustedTime time;
    // Ten seconds pass, so 17:30:00 becomes 17:30:10, although the date first jumps back a day and
    // then ahead to the 9th.
    device->seconds += 10;
    device->utc = DateTime(2026, 5, 1);
    EXPECT_EQ(time.GetTrustedUtcTime(), DateTime(2026, 5, 2, 17, 30, 10));
    device->utc = DateTime(2026, 5, 9);
    EXPECT_EQ(time.GetTrustedUtcTime(), DateTime(2026, 5, 2, 17, 30, 10));
}

}
}
