/*
 * Writes player properties and events to the log as readable lines.
 */
#include "platform/analytics/LoggedAnalytics.h"

#include "engine/Log.h"

namespace platform {

void LoggedAnalytics::SetUserProperty(std::string_view name, const Json& value) {
    Log::Info("[Analytics] The player's {0} is {1}", name, value.Write());
}

void LoggedAnalytics::LogEvent(std::string_view name, const GameEventParams& parameters) {
    // Each parameter brings its own leading comma: "tutorial_step, step = 3".
    std::string listed;
    for (const GameEventParam& each : parameters) listed += Format(", {0} = {1}", each.name, each.value.Write());
    Log::Info("[Analytics] {0}{1}", name, listed);
}

}
