/*  Takes the place of the analytics service where there is none: what would be sent goes to the log.  */
#pragma once

#include "platform/analytics/IAnalyticsService.h"

namespace platform {

class LoggedAnalytics : public Object, public IAnalyticsService {
public:
    Task<> Initialize() override { co_return; }
    void SetUserProperty(std::string_view name, const Json& value) override;
    void LogEvent(std::string_view name, const GameEventParams& parameters) override;
};

}
