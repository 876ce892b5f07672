/*
 * Turns the calls of four service interfaces into Journal entries, each marked with its service's
 * name. Setters build a parameter list and pass it to their class's own LogEvent or SendEvent,
 * which adds the entry. Loading times differ: a start is held in memory, and the line is written
 * at the stop.
 */
#include "platform/analytics/JournalServices.h"

#include "engine/records/Enumeration.h"
#include "engine/time/Clock.h"
#include "platform/analytics/Journal.h"

namespace platform {

void JournalAnalytics::SetUserId(std::string_view id) { LogEvent("$user_id", {{"id", id}}); }

void JournalAnalytics::SetUserProperty(std::string_view name, const Json& value) {
    LogEvent("$user_property", {{std::string(name), value}});
}

void JournalAnalytics::SetSessionTimeout(TimeSpan timeout) {
    // The number is in seconds, whatever unit the caller built the TimeSpan from.
    LogEvent("$session_timeout", {{"seconds", timeout.Seconds()}});
}

void JournalAnalytics::LogEvent(std::string name, GameEventParams parameters) {
    journal->Add("analytics", std::move(name), std::move(parameters));
}

void JournalAttribution::SetCustomerUserId(std::string_view id) { SendEvent("$user_id", {{"id", id}}); }

// The developer key is left unnamed, which keeps it out of the entry.
void JournalAttribution::Initialize(std::string_view, std::string_view applicationId) {
    SendEvent("$initialize", {{"application", applicationId}});
}

void JournalAttribution::Start() { SendEvent("$start", {}); }
void JournalAttribution::RequestConversionData() { SendEvent("$conversion_data", {}); }
void JournalAttribution::SetCurrencyCode(std::string_view code) { SendEvent("$currency", {{"code", code}}); }

void JournalAttribution::SendEvent(std::string name, GameEventParams values) {
    journal->Add("attribution", std::move(name), std::move(values));
}

void JournalAppEvents::LogAppEvent(std::string name, std::optional<float> valueToSum, GameEventParams parameters) {
    // Put in front of the caller's own parameters: a sum of 4.5 with {"level", 3} gives
    // [["$sum",4.5],["level",3]]. A sum of 0 is written too, since the test asks whether there is
    // a value.
    if (valueToSum) parameters.insert(parameters.begin(), {"$sum", *valueToSum});
    journal->Add("app events", std::move(name), std::move(parameters));
}

auto JournalPerformance::StartRecordingLoadingTime(const LoadingLabel& label) -> std::optional<Recording> {
    // The number is raised before use, so the first recording is 1. Each start gets its own entry,
    // and recordings may overlap.
    running_[++lastRecording_] = {label, Clock::Current().RealTime()};
    return lastRecording_;
}

void JournalPerformance::StopRecordingLoadingTime(Recording recording) {
    // Taking the entry out makes a second stop with the same number, or one with an unknown
    // number, do nothing.
    const auto stopped = running_.extract(recording);
    if (!stopped) return;
    const auto& [label, since] = stopped.mapped();
    journal->Add("performance", "loading",
                 {{"state", NameOf(label.state)},
                  {"scene", NameOf(label.scene)},
                  {"previousScene", NameOf(label.previousScene)},
                  {"reloadType", NameOf(label.reloadType)},
                  {"seconds", Clock::Current().RealTime() - since}});
}

}
