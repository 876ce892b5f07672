/*
 * Splits times into units and takes their words from Loc and the digit groups from Texts, so
 * Loc::Init has to run first.
 */
#include "game/core/localization/PrintHelper.h"

#include "engine/interface/Texts.h"
#include "game/core/localization/Loc.h"

#include <cmath>

namespace Quillfen::Liftora {

std::string PrintHelper::GetTimeString(TimeSpan time) { return Loc::Get(time); }

std::string PrintHelper::GetTimeString(float seconds) {
    // Rounding keeps a float just below a full unit from losing a whole step: 59.999996 becomes 60
    // and shows as one minute, not as 59 seconds.
    return GetTimeString(TimeSpan::FromSeconds(std::round(static_cast<double>(seconds) * 1000) / 1000));
}

std::string PrintHelper::ToShortTimeString(TimeSpan duration) {
    constexpr std::pair<std::string_view, int64_t> units[] = {{"timeShortDays", TimeSpan::perDay},
                                                              {"timeShortHours", TimeSpan::perHour},
                                                              {"timeShortMinutes", TimeSpan::perMinute},
                                                              {"timeShortSeconds", TimeSpan::perSecond}};
    const int64_t ticks = duration.Ticks();
    // Finds the largest unit that fits at least once; zero and negative times fit none.
    const auto* const largest = std::ranges::find_if(units, [&](const auto& unit) { return ticks >= unit.second; });
    if (largest == std::end(units)) return {};
    const std::string first = Loc::Get(largest->first, ticks / largest->second);
    const auto* const next = largest + 1;
    // The second unit is shown even when it is zero: 90 min gives 1 and 30, 2 h gives 2 and 0.
    // Seconds have no smaller unit and stand alone.
    return next == std::end(units) ? first
                                   : first + " " + Loc::Get(next->first, ticks % largest->second / next->second);
}

std::string PrintHelper::FormatCurrencyAmount(int value) { return Texts::Number(value); }

std::string PrintHelper::OutOf(int part, int whole) {
    return FormatCurrencyAmount(part) + "/" + FormatCurrencyAmount(whole);
}

}
