/*  Trusts the device's own clock as it stood at the start, where there is no server to ask, and counts on from there by
    the real-time counter: an exercise of ten seconds takes no hour when the clock is set back meanwhile.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"
#include "platform/time/ITrustedTime.h"

namespace platform {

class DeviceTrustedTime : public Object, public ITrustedTime {
public:
    void InitTrustedUtcTime() override {}
    DateTime GetTrustedUtcTime() const override {
        const Clock& clock = Clock::Current();
        return clock.UtcAtStart() + TimeSpan::FromSeconds(clock.RealTime());
    }
    TrustedTimeResult Result() const override { return TrustedTimeResult::Success; }
};

}
