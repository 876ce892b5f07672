/*
 * Collects the answers to permission requests for a task that waits for them.
 * RequestPermissionsAsync passes the missing names to the system, whose callback fills a shared
 * record, and looks at that record until no answer is pending. On a desktop GrantSoon gives those
 * answers.
 */
#include "platform/system/Permissions.h"

#include "engine/time/Waits.h"

#include <algorithm>

namespace platform {

void DesktopPermissions::Request(std::vector<std::string> names, OnAnswer onAnswer) {
    GrantSoon(std::move(names), std::move(onAnswer)).Detach();
}

Task<> DesktopPermissions::GrantSoon(std::vector<std::string> names, OnAnswer onAnswer) {
    co_await NextFrame();
    for (const std::string& name : names) {
        // Entered first, so IsGranted is already true when onAnswer runs.
        granted_.insert(name);
        onAnswer(name, /*granted=*/true);
    }
}

auto AndroidPermissionsRequester::GetPermissionsState(const std::vector<std::string>& neededPermissions) const
    -> Permissions {
    Permissions state;
    for (const std::string& name : neededPermissions) state.push_back({name, system->IsGranted(name)});
    return state;
}

// With a checkDelayPauseMs of 100 it looks every 0.1 seconds, so the result can come that much
// after the last answer.
auto AndroidPermissionsRequester::RequestPermissionsAsync(Permissions permissions, int checkDelayPauseMs)
    -> Task<Permissions> {
    std::vector<std::string> missing;
    for (const PermissionInfo& each : permissions)
        if (!each.granted) missing.push_back(each.name);
    if (missing.empty()) co_return permissions;

    struct Answers {
        Permissions permissions;
        int pending;
    };
    // The system may answer after this task has ended.
    const auto answers = std::make_shared<Answers>(std::move(permissions), static_cast<int>(missing.size()));
    system->Request(std::move(missing), [answers](const std::string& name, bool granted) {
        const auto entry = std::ranges::find(answers->permissions, name, &PermissionInfo::name);
        // An answer for a name that is not in the list does not count.
        if (entry == answers->permissions.end()) return;
        entry->granted = granted;
        --answers->pending;
    });
    while (answers->pending > 0) co_await RealSeconds(checkDelayPauseMs / 1000.0);
    co_return answers->permissions;
}

}
