/*
 * Collects notifications in a list, which ShowDue goes through: it logs those that are due, passes
 * them to a bus opened for the first of them, and drops or reschedules them.
 */
#include "platform/notifications/DesktopNotifications.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "platform/time/ITrustedTime.h"

#include <SDL.h>

namespace platform {

DesktopNotifications::DesktopNotifications(std::string busAddress)
    : busAddress_(std::move(busAddress)) {}

void DesktopNotifications::OnInjected() { Engine::Current().stillAsleep.Add(this, &DesktopNotifications::ShowDue); }

void DesktopNotifications::ScheduleLocalNotification(DateTime when, LocalNotification notification) {
    waiting_.push_back({when, std::move(notification)});
}

void DesktopNotifications::ShowDue() {
    const DateTime now = time->GetTrustedUtcTime();
    for (Waiting& each : waiting_) {
        if (each.when > now) continue;
        Show(each.notification);
        const TimeSpan pause = each.notification.android ? each.notification.android->repeatInterval : TimeSpan::zero;
        // The pause counts from now, not from `when`: one due at 10:00 that repeats hourly and is
        // first seen at 12:30 shows once and returns at 13:30. Without a pause, `most` marks it
        // for removal after the loop.
        each.when = pause > TimeSpan::zero ? now + pause : DateTime::most;
    }
    std::erase_if(waiting_, [](const Waiting& each) { return each.when == DateTime::most; });
    if (bus_) bus_->TakeAnswers();
}

void DesktopNotifications::Show(const LocalNotification& notification) {
    Log::Info("[Notifications] {0}: {1}", notification.title, notification.message);
    if (busAddress_.empty() && !SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (!bus_) bus_.emplace(busAddress_.empty() ? NotificationBus::AddressOfSession() : busAddress_);
    bus_->Notify(notification);
}

}
