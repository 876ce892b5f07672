/*  A service that holds the texts of the configuration, so that numbers can change
    without a new version of the game.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/Collections.h"
#include "engine/values/DateTime.h"
#include "platform/Common.h"

#include <string>

namespace platform {

class IRemoteConfiguration {
public:
    using Texts = Map<std::string, std::string>;
    virtual ~IRemoteConfiguration() = default;

    /*  All that it has, by key. What was fetched before may serve while it is younger than that. Throws when
        the service cannot be reached.  */
    virtual Task<Texts> Fetch(TimeSpan cacheTime) = 0;
};

}
