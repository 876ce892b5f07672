/*  A notification of the system that tells the player something while he does not see the game. What only phones know
    stands in its `android`.  */
#pragma once

#include "engine/values/Color.h"
#include "engine/values/DateTime.h"
#include "platform/Common.h"

#include <optional>
#include <string>
#include <vector>

namespace platform {

struct NotificationExtensionAndroid {
    TimeSpan repeatInterval; /* zero: it comes once */
    bool useVibration = false;
    std::vector<int> vibrationPattern; /* milliseconds, still and shaking by turns */
    bool useLights = false;
    Color lightsColor;
    int lightsOn = 0, lightsOff = 0; /* milliseconds */
    std::string smallIconResource, largeIconResource;
};

struct LocalNotification {
    std::string title, message;
    bool useSound = false;
    std::string customSoundName;
    std::optional<NotificationExtensionAndroid> android = {};
};

}
