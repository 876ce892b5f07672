/*  The analytics and telemetry services of a build that has no outside ones: each call is a line of the Journal. Calls
    that are no events begin with "$". Keys are not written.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/analytics/IPerformanceService.h"

#include <map>

namespace platform {

/* Declared here without its header; the source file includes that, because it calls Add. */
class Journal;

class JournalAnalytics : public Object, public IAnalyticsService {
public:
    /* Answers at once, since there is no outside library to look for. */
    Task<DependencyStatus> CheckDependencies() override { co_return DependencyStatus::Available; }
    void SetUserId(std::string_view id) override;
    void SetUserProperty(std::string_view name, const Json& value) override;
    void SetSessionTimeout(TimeSpan timeout) override;
    void LogEvent(std::string name, GameEventParams parameters) override;

private:
    Inject<Journal> journal{this};
};

/* Keeps no state, so it does not check that Initialize comes before Start or SendEvent; the lines
   simply show the order of the calls. */
class JournalAttribution : public Object, public IAttributionService {
public:
    void SetCustomerUserId(std::string_view id) override;
    void Initialize(std::string_view developerKey, std::string_view applicationId) override;
    void Start() override;
    void RequestConversionData() override;
    void SetCurrencyCode(std::string_view code) override;
    void SendEvent(std::string name, GameEventParams values) override;

private:
    Inject<Journal> journal{this};
};

class JournalAppEvents : public Object, public IAppEventService {
public:
    /* Ready from the beginning, so callers that ask first need not hold events back. */
    bool IsInitialized() const override { return true; }
    void LogAppEvent(std::string name, std::optional<float> valueToSum, GameEventParams parameters) override;

private:
    Inject<Journal> journal{this};
};

/* Unlike the other three, it has state of its own: the recordings between their start and stop. */
class JournalPerformance : public Object, public IPerformanceService {
public:
    std::string Start() override { return "Ok"; }
    std::optional<Recording> StartRecordingLoadingTime(const LoadingLabel& label) override;
    void StopRecordingLoadingTime(Recording recording) override;

private:
    /* Keeps the label given at the start, because the stop brings just a number. */
    struct Running {
        LoadingLabel label;
        double since; /* real seconds */
    };

    Inject<Journal> journal{this};
    /* A recording that is not stopped stays here and leaves no line in the Journal. */
    std::map<Recording, Running> running_;
    /* The newest number handed out; 0 means none yet. */
    Recording lastRecording_ = 0;
};

}
