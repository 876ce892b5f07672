/*  The outside services that count what players do, each in its own words. The game itself speaks to IAnalytics.  */
#pragma once

#include "platform/analytics/IAnalytics.h"

#include <optional>

namespace platform {

class IAnalyticsService {
public:
    enum class DependencyStatus { Available, Unavailable };

    virtual ~IAnalyticsService() = default;
    virtual Task<DependencyStatus> CheckDependencies() = 0;
    virtual void SetUserId(std::string_view id) = 0;
    virtual void SetUserProperty(std::string_view name, const Json& value) = 0;
    virtual void SetSessionTimeout(TimeSpan timeout) = 0;
    virtual void LogEvent(std::string name, GameEventParams parameters = {}) = 0;
};

/*  Finds out which advertisement has brought a player. All its values are texts.  */
class IAttributionService {
public:
    virtual ~IAttributionService() = default;
    virtual void SetCustomerUserId(std::string_view id) = 0;
    virtual void Initialize(std::string_view developerKey, std::string_view applicationId) = 0;
    virtual void Start() = 0;
    virtual void RequestConversionData() = 0;
    virtual void SetCurrencyCode(std::string_view code) = 0;
    virtual void SendEvent(std::string name, GameEventParams values = {}) = 0;
};

/*  The social network's own counting.  */
class IAppEventService {
public:
    virtual ~IAppEventService() = default;
    virtual bool IsInitialized() const = 0;
    virtual void LogAppEvent(std::string name, std::optional<float> valueToSum, GameEventParams parameters = {}) = 0;
};

}
