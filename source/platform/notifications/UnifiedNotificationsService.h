/*  The same notifications for every system: each has a manager that knows how to show them.

        notifications->ScheduleLocalNotification(dateTime->UtcNow() + TimeSpan::FromHours(1), {"All done", "Come back"});
        notifications->ClearLocalNotifications();                    // he has  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/notifications/LocalNotification.h"

#include <set>

namespace platform {

class INotificationsServiceManager {
public:
    virtual ~INotificationsServiceManager() = default;
    virtual void ScheduleLocalNotification(DateTime when, LocalNotification notification) = 0;
    /*  Those that have not been shown yet never will be.  */
    virtual void ClearLocalNotifications() = 0;
};

class UnifiedNotificationsService : public Object {
public:
    /*  Of several for the same moment only the first is shown.  */
    void ScheduleLocalNotification(DateTime when, LocalNotification notification);
    void PresentLocalNotificationNow(LocalNotification notification); /* Nothing shipped uses it yet. */
    void ClearLocalNotifications();

private:
    InjectOptional<INotificationsServiceManager> manager{this};
    std::set<DateTime> datesOfScheduledNotifications_;
};

}
