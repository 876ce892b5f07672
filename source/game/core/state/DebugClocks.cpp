/*
 * Turns the chosen numbers into ISO text and leaves it to DateTime::Parse to judge them, so month
 * 0 ends at the device's time.
 */
#include "game/core/state/DebugClocks.h"

#include "engine/Facts.h"
#include "engine/time/Clock.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

DateTime SettableDateOptions::Now() const {
    if (useRealDate || !Facts::Current().isDebugBuild) return Clock::Current().Utc();
    // Padding matters: month 3, day 7, 9:05 becomes "-03-07T09:05:00Z" after the year.
    const std::string text = Format("{0:D4}-{1:D2}-{2:D2}T{3:D2}:{4:D2}:00Z", year, month, day, hours, minutes);
    if (const std::optional<DateTime> set = DateTime::Parse(text)) return *set;
    Debug::LogError("[Time] {0} is no date; the device's time holds", text);
    return Clock::Current().Utc();
}

}
