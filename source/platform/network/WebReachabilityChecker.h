/*  Asks the ReachabilityUrl of the ServiceSettings, which answers "ok". Without that address no network is missed.  */
#pragma once

#include "platform/network/ReachabilityChecker.h"

namespace platform {

class WebReachabilityChecker : public LocalReachabilityChecker {
public:
    Task<ReachabilityStatus> Verify() override;
};

}
