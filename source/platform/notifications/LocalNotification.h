/*  A notification of the system that tells the player something while he does not see the game. What only phones know
    stands in its `android` and `ios`.  */
#pragma once

#include "engine/values/Color.h"
#include "engine/values/DateTime.h"
#include "platform/Common.h"

#include <optional>
#include <string>
#include <vector>

namespace platform {

/*  What it takes to fire while the phone sleeps.  */
enum class ScheduleMode { None, Exact, AllowWhileIdle };
enum class Priority { Min = -2, Low, Default, High, Max };
enum class Category {
    None,
    Alarm,
    Call,
    Email,
    Error,
    Event,
    Message,
    Progress,
    Promo,
    Recommendation,
    Reminder,
    Service,
    Social,
    Status,
    System,
    Transport
};

/*  A desktop heeds the icons, the progress, `repeatInterval`, `priority` and `ongoing`.  */
struct NotificationExtensionAndroid {
    ScheduleMode scheduleMode = ScheduleMode::None;
    TimeSpan repeatInterval; /* zero: it comes once */

    std::string ticker, subText;
    int progressMax = 0, progress = 0; /* no bar while the first is 0 */
    bool progressIndeterminate = false;
    std::string group;
    bool isGroupSummary = false;
    Category category = Category::None;
    Priority priority = Priority::Default;
    bool autoCancel = false, localOnly = false, onlyAlertOnce = false;
    bool ongoing = false; /* it stays until the player has closed it */
    std::string person;

    bool showWhen = false;
    DateTime customWhenDate;
    bool whenIsChronometer = false, chronometerCountdown = false;
    int64_t customWhenChronometer = 0; /* milliseconds */

    std::string customSoundName;
    bool useVibration = false;
    std::vector<int> vibrationPattern; /* milliseconds, still and shaking by turns */
    bool useLights = false;
    Color lightsColor;
    int lightsOn = 0, lightsOff = 0; /* milliseconds */
    Color color;
    std::string smallIconResource, largeIconResource;
};

enum class CalendarIdentifier {
    GregorianCalendar,
    BuddhistCalendar,
    ChineseCalendar,
    HebrewCalendar,
    IslamicCalendar,
    IslamicCivilCalendar,
    JapaneseCalendar,
    RepublicOfChinaCalendar,
    PersianCalendar,
    IndianCalendar,
    ISO8601Calendar
};
enum class RepeatInterval { None, Era, Year, Month, Day, Hour, Minute, Second, Week, Weekday, WeekdayOrdinal, Quarter };

struct NotificationExtensionIOS {
    bool hasAction = false;
    int applicationIconBadgeNumber = 0;
    std::string soundName;
    CalendarIdentifier repeatCalendar = CalendarIdentifier::GregorianCalendar;
    RepeatInterval repeatInterval = RepeatInterval::None;
};

struct LocalNotification {
    std::string title, message;
    bool useSound = false;
    std::string customSoundName;
    std::optional<NotificationExtensionAndroid> android = {};
    std::optional<NotificationExtensionIOS> ios = {};
};

}
