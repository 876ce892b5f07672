/*
 * Hands notifications to the injected manager, if there is one, and drops any whose date is
 * already in the set. Dates stay there until ClearLocalNotifications, even when they have passed.
 */
#include "platform/notifications/UnifiedNotificationsService.h"

#include "engine/Log.h"

namespace platform {

void UnifiedNotificationsService::ScheduleLocalNotification(DateTime when, LocalNotification notification) {
    if (!manager || !datesOfScheduledNotifications_.insert(when).second) return;
    Log::Info("[Notifications] Added notification for {0}: {1}", when.Text(), notification.title);
    manager->ScheduleLocalNotification(when, std::move(notification));
}

void UnifiedNotificationsService::PresentLocalNotificationNow(LocalNotification notification) {
    // Goes past the set of dates, so several in a row are all handed on.
    if (manager) manager->ScheduleLocalNotification(DateTime::least, std::move(notification));
}

void UnifiedNotificationsService::ClearLocalNotifications() {
    datesOfScheduledNotifications_.clear();
    if (manager) manager->ClearLocalNotifications();
}

}
