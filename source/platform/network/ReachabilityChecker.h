/*  Finds out whether the internet can be reached. One of them stands in the scene of the gym.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/time/Task.h"
#include "platform/Common.h"

namespace platform {

enum class ReachabilityStatus {
    Offline,
    Error,
    Mismatch, /* somebody else has answered, such as the sign-in page of a hotel */
    NetVerified,
};

class ReachabilityChecker : public Component {
public:
    Setting<float> defaultCheckPeriod{this, "defaultCheckPeriod", 10}; /* seconds between two checks */

    virtual Task<ReachabilityStatus> Verify() = 0;
};

/*  Serves a game without servers, which needs no network and so never misses one.  */
class LocalReachabilityChecker : public ReachabilityChecker {
public:
    Task<ReachabilityStatus> Verify() override {
        co_await NextFrame();
        co_return ReachabilityStatus::NetVerified;
    }
};

}
