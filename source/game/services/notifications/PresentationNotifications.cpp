/*
 * Schedules notifications of the system. A call names a description, whose looks come from the
 * settings, and whose texts are looked up under keys built from the same name. An unknown name or
 * a date that is too near is logged and dropped before the service is asked for anything.
 */
#include "game/services/notifications/PresentationNotifications.h"

#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/IDateTime.h"
#include "platform/notifications/UnifiedNotificationsService.h"

namespace Quillfen::Liftora {

// A field added to the struct needs a line here as well, or the record does not know of it.
void NotificationDescription::Describe(RecordType& record) {
    record.Field("name", &NotificationDescription::name);
    record.Field("smallIcon", &NotificationDescription::smallIcon);
    record.Field("largeIcon", &NotificationDescription::largeIcon);
    record.Field("useSound", &NotificationDescription::useSound);
    record.Field("customSoundName", &NotificationDescription::customSoundName);
    record.Field("useVibration", &NotificationDescription::useVibration);
    record.Field("vibrationPattern", &NotificationDescription::vibrationPattern);
    record.Field("useLights", &NotificationDescription::useLights);
    record.Field("lightsColor", &NotificationDescription::lightsColor);
    record.Field("lightsOnMs", &NotificationDescription::lightsOnMs);
    record.Field("lightsOffMs", &NotificationDescription::lightsOffMs);
}

void PresentationNotifications::SetNotification(std::string_view name, DateTime when, std::string_view subject) {
    // The first match wins, so a second description of the same name has no effect.
    const auto look = std::ranges::find(notifications(), name, &NotificationDescription::name);
    if (look == notifications().end()) return Debug::LogError("Unknown notification description '{0}'.", name);
    // With a deadZoneTime of 60 at 12:00:00, a date of 12:00:59 is dropped, while 12:01:00 exactly
    // is still scheduled.
    if (when < dateTime->UtcNow() + TimeSpan::FromSeconds(deadZoneTime()))
        return Log::Info("Fire date of notification '{0}' is too soon ({1}), ignoring it.", name, when.Text());

    // The name "Energy" would take its texts from "NotificationEnergyTitle" and
    // "NotificationEnergyMessage". The subject is filled into the message only.
    unifiedNotificationsService->ScheduleLocalNotification(
        when, {.title = Loc::Get(Format("Notification{0}Title", name)),
               .message = Loc::Get(Format("Notification{0}Message", name), subject),
               .useSound = look->useSound,
               .customSoundName = look->customSoundName,
               .android = {{.useVibration = look->useVibration,
                            .vibrationPattern = look->vibrationPattern,
                            .useLights = look->useLights,
                            .lightsColor = look->lightsColor,
                            .lightsOn = look->lightsOnMs,
                            .lightsOff = look->lightsOffMs,
                            .smallIconResource = look->smallIcon,
                            .largeIconResource = look->largeIcon}}});
}

void PresentationNotifications::ClearLocalNotifications() { unifiedNotificationsService->ClearLocalNotifications(); }

}
