/*  The way to the desktop's notification service: "org.freedesktop.Notifications" on the D-Bus session bus. The service
    may answer late or never, so nobody waits for it; if there is none, the log says so once.  */
#pragma once

#include "platform/notifications/LocalNotification.h"

#include <memory>

struct DBusConnection;
struct DBusMessage;

namespace platform {

class NotificationBus {
public:
    /*  Empty where no session bus runs. It never starts one.  */
    static std::string AddressOfSession();

    explicit NotificationBus(std::string address)
        : address_(std::move(address)) {}

    void Notify(const LocalNotification& notification);
    /*  Call it now and then after a notification: it learns whether that was refused.  */
    void TakeAnswers();

private:
    struct Closer {
        void operator()(DBusConnection* connection) const;
    };
    bool Connect();
    void Complain(const char* reason);

    const std::string address_;
    std::unique_ptr<DBusConnection, Closer> connection_;
    bool hasComplained_ = false;
};

}
