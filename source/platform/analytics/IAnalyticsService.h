/*  One outside service that counts what players do. The game itself speaks to IAnalytics.  */
#pragma once

#include "platform/analytics/IAnalytics.h"

namespace platform {

class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;

    virtual Task<> Initialize() = 0;
    virtual void SetUserProperty(std::string_view name, const Json& value) = 0;
    virtual void LogEvent(std::string_view name, const GameEventParams& parameters) = 0;
};

}
