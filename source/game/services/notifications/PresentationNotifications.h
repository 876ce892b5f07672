/*  Turns what the logic wants to tell into notifications of the system, with the looks that the scene gives them.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/values/Color.h"
#include "game/core/framework/BasePresenter.h"
#include "game/services/notifications/LogicNotifications.h"

namespace platform {
class UnifiedNotificationsService;
}

namespace Quillfen::Liftora {

/*  How a notification looks, sounds and feels. Icons go by the system's names for them; without one it shows that of
    games.  */
struct NotificationDescription {
    std::string name, smallIcon, largeIcon;
    bool useSound = false;
    std::string customSoundName;
    bool useVibration = false;
    std::vector<int> vibrationPattern;
    bool useLights = false;
    Color lightsColor;
    int lightsOnMs = 0, lightsOffMs = 0;
    static void Describe(RecordType& record);
};

class PresentationNotifications : public BasePresenterOf<INotificationsPresenter, LogicNotifications>,
                                  public INotificationsPresenter {
public:
    void SetNotification(std::string_view name, DateTime when, std::string_view subject) override;
    void ClearLocalNotifications() override;

private:
    Setting<std::vector<NotificationDescription>> notifications{this, "notifications"};
    Setting<float> deadZoneTime{this, "deadZoneTime"}; /* seconds; nothing is told that comes sooner */
    Inject<UnifiedNotificationsService> unifiedNotificationsService{this};
    Inject<IDateTime> dateTime{this};
};

}
