/*  Notifications on a desktop. Its service shows them at once and schedules nothing, so this keeps them until they are
    due, and hands them over while the window is hidden. Whoever quits the game gets no more.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/notifications/NotificationBus.h"
#include "platform/notifications/UnifiedNotificationsService.h"

namespace platform {

class ITrustedTime;

class DesktopNotifications : public Object, public INotificationsServiceManager {
public:
    /*  Without an address it speaks to the player's own desktop, and a run without a window to nobody but the log.  */
    explicit DesktopNotifications(std::string busAddress = {});

    void ScheduleLocalNotification(DateTime when, LocalNotification notification) override;
    void ClearLocalNotifications() override { waiting_.clear(); }

private:
    struct Waiting {
        DateTime when;
        LocalNotification notification;
    };
    void OnInjected() override;
    void ShowDue();
    void Show(const LocalNotification& notification);

    Inject<ITrustedTime> time{this};
    const std::string busAddress_;
    std::optional<NotificationBus> bus_; /* from the first notification on */
    std::vector<Waiting> waiting_;
};

}
