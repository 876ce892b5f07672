/*  Trusts the device's own clock, where there is no server to ask.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"
#include "platform/time/ITrustedTime.h"

namespace platform {

class DeviceTrustedTime : public Object, public ITrustedTime {
public:
    void InitTrustedUtcTime() override {}
    DateTime GetTrustedUtcTime() const override { return Clock::Current().Utc(); }
    TrustedTimeResult Result() const override { return TrustedTimeResult::Success; }
};

}
