/*
 * Does the arithmetic, the reading and writing, and the zone changes for moments and lengths of
 * time, all on one count of ticks since year 1. Sums go through HeldSum, which stops at the ends
 * of the integer, and moments are then clamped to their own narrower range. Calendar fields are
 * worked out from the ticks on demand. Local and Utc shift the ticks by the offset that AheadOfUtc
 * finds, which a living UseZone replaces for the whole program.
 */
#include "engine/values/DateTime.h"

#include "engine/values/Numbers.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <utility>

namespace engine {

namespace {
constexpr int64_t unixEpoch = 621'355'968'000'000'000;
constexpr int64_t utcMark = int64_t{1} << 62;

// A sum can overflow only when both numbers have the same sign, so the sign of b tells which end
// was passed.
int64_t HeldSum(int64_t a, int64_t b) {
    int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}
// The lowest value has no positive counterpart, and negating it would overflow, so it becomes the
// highest.
int64_t NegatedTicks(int64_t ticks) {
    return ticks == std::numeric_limits<int64_t>::min() ? std::numeric_limits<int64_t>::max() : -ticks;
}

std::chrono::year_month_day CalendarDay(int64_t ticks) {
    using namespace std::chrono;
    // Division cuts towards zero, so moments before 1970 are first moved back by a day less one
    // tick to round down. One tick before 1970 becomes exactly -perDay, which is day -1, 31
    // December 1969.
    return year_month_day(
        sys_days(days((ticks - unixEpoch - (ticks < unixEpoch ? TimeSpan::perDay - 1 : 0)) / TimeSpan::perDay)));
}

/*  Reads the numbers of a fixed pattern, in which '0' stands for a digit.  */
struct DateReader {
    std::string_view text;
    bool ok = true;

    // Failure clears ok and gives 0 without consuming text. Callers can read on and check ok once
    // at the end.
    int Digits(size_t count) {
        int value = 0;
        if (text.size() < count) return ok = false, 0;
        for (const char digit : text.substr(0, count)) {
            if (digit < '0' || digit > '9') return ok = false, 0;
            value = value * 10 + digit - '0';
        }
        text.remove_prefix(count);
        return value;
    }
    bool Take(char sign) {
        if (text.empty() || text[0] != sign) return false;
        text.remove_prefix(1);
        return true;
    }
    // Take stands first so that the sign is consumed even after an earlier failure, and ok never
    // turns true again.
    void Expect(char sign) { ok = Take(sign) && ok; }
};
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    if (std::isnan(seconds)) return zero;
    const double ticks = std::round(seconds * 1000) * perMillisecond;
    // The bounds lie just inside the range of int64_t, since converting a double beyond it is
    // undefined.
    if (ticks >= 9.2e18) return longest;
    if (ticks <= -9.2e18) return TimeSpan(std::numeric_limits<int64_t>::min());
    return TimeSpan(static_cast<int64_t>(ticks));
}

TimeSpan TimeSpan::operator+(TimeSpan other) const { return TimeSpan(HeldSum(ticks_, other.ticks_)); }
TimeSpan TimeSpan::operator-(TimeSpan other) const { return TimeSpan(HeldSum(ticks_, NegatedTicks(other.ticks_))); }
TimeSpan TimeSpan::operator-() const { return TimeSpan(NegatedTicks(ticks_)); }

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
    text = Trimmed(text);
    if (const auto seconds = ParseWhole<int32_t>(text)) return TimeSpan(*seconds * perSecond);
    struct Unit {
        char letter;
        int64_t length;
    };
    constexpr Unit units[] = {{'d', perDay}, {'h', perHour}, {'m', perMinute}, {'s', perSecond}};
    const std::string_view whole = text;
    TimeSpan sum;
    for (const Unit& unit : units) {
        text = Trimmed(text);
        const size_t end = text.find_first_not_of("-0123456789");
        // The units are tried from days down to seconds, and one that does not match is passed
        // over. In "2h 1d" the days come too late, stay in the text and make the whole fail.
        if (end == std::string_view::npos || text[end] != unit.letter) continue;
        const auto count = ParseWhole<int64_t>(text.substr(0, end));
        // Too large a count is held at the longest span, but one too far below zero is refused.
        if (!count || *count < -(longest.ticks_ / unit.length)) return std::nullopt;
        sum += *count > longest.ticks_ / unit.length ? longest : TimeSpan(*count * unit.length);
        text.remove_prefix(end + 1);
    }
    // A minus is taken only as Text() writes it: in "-1h 30m" nobody knows what it covers.
    const bool hasStrayMinus = whole.find('-') != std::string_view::npos && sum.Text() != whole;
    return text.empty() && !hasStrayMinus ? std::optional(sum) : std::nullopt;
}

std::string TimeSpan::Text() const {
    const auto part = [this](int64_t unit, int64_t most) {
        // Division cuts towards zero, so each part that is not 0 carries the sign: -90 seconds
        // give "0d 0h -1m -30s". Parse adds the parts up to the same length. Fractions of a second
        // are dropped.
        return std::to_string(most ? ticks_ / unit % most : ticks_ / unit);
    };
    return part(perDay, 0) + "d " + part(perHour, 24) + "h " + part(perMinute, 60) + "m " + part(perSecond, 60) + "s";
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Zone zone)
    : zone_(zone) {
    using namespace std::chrono;
    // Nothing is checked here, so Parse tests its fields before it calls this. The zone is a label
    // and does not shift the ticks.
    const sys_days days = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) /
                          std::chrono::day(static_cast<unsigned>(day));
    ticks_ = unixEpoch + days.time_since_epoch().count() * TimeSpan::perDay + hour * TimeSpan::perHour +
             minute * TimeSpan::perMinute + second * TimeSpan::perSecond;
}

DateTime DateTime::FromUnixSeconds(double seconds) { return DateTime(unixEpoch) + TimeSpan::FromSeconds(seconds); }
double DateTime::UnixSeconds() const { return static_cast<double>(ticks_ - unixEpoch) / TimeSpan::perSecond; }

int DateTime::Year() const { return static_cast<int>(CalendarDay(ticks_).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks_).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks_).day())); }

DateTime DateTime::operator+(TimeSpan span) const {
    // HeldSum has to come before the clamp, which would otherwise see a sum that had already
    // wrapped round.
    return DateTime(std::clamp(HeldSum(ticks_, span.Ticks()), least.ticks_, most.ticks_), zone_);
}
DateTime DateTime::operator-(TimeSpan span) const { return *this + -span; }

namespace {
std::optional<TimeSpan> replacedOffset;

/*  How far the clocks on the wall are ahead at a moment, summer time included.  */
TimeSpan AheadOfUtc(DateTime utc) {
    if (replacedOffset) return *replacedOffset;
    const auto seconds = static_cast<std::time_t>((utc.Ticks() - unixEpoch) / TimeSpan::perSecond);
    std::tm parts{};
    return localtime_r(&seconds, &parts) ? TimeSpan(parts.tm_gmtoff * TimeSpan::perSecond) : TimeSpan::zero;
}
}

UseZone::UseZone(TimeSpan aheadOfUtc)
    : before_(std::exchange(replacedOffset, aheadOfUtc)) {}
// Puts back what was in force before, so nested uses must end in reverse order.
UseZone::~UseZone() { replacedOffset = before_; }

// A moment without a zone counts as UTC. The sum is clamped, so a moment near either end may move
// by less than the offset.
DateTime DateTime::Local() const {
    return zone_ == Zone::Local ? *this : DateTime((*this + AheadOfUtc(*this)).ticks_, Zone::Local);
}

// The offset depends on the UTC moment, which is what is sought, so it is looked up twice. Say
// clocks go from +1 to +2 at 01:00 UTC: for 01:30 local the first lookup gives +2 and 23:30, the
// second gives +1 and the right 00:30.
DateTime DateTime::Utc() const {
    if (zone_ != Zone::Local) return DateTime(ticks_, Zone::Utc);
    const DateTime near = *this - AheadOfUtc(*this); // right but for the hours around a change of the clocks
    return DateTime((*this - AheadOfUtc(near)).ticks_, Zone::Utc);
}

std::string DateTime::Text() const {
    if (zone_ == Zone::Local) return Utc().Text();
    char text[40];
    std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d.%07dZ", Year(), Month(), Day(), Hour(), Minute(),
                  Second(), static_cast<int>(ticks_ % TimeSpan::perSecond));
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    DateReader read{text};
    const int year = read.Digits(4);
    read.Expect('-');
    const int month = read.Digits(2);
    read.Expect('-');
    const int day = read.Digits(2);
    int hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    if (read.Take('T') || read.Take(' ')) {
        hour = read.Digits(2);
        read.Expect(':');
        minute = read.Digits(2);
        if (read.Take(':')) second = read.Digits(2);
        // The first decimal is worth 1,000,000 ticks and the seventh 1. From the eighth on the
        // unit is 0, so further digits are consumed without effect.
        if (read.Take('.'))
            for (int64_t unit = TimeSpan::perSecond / 10;
                 !read.text.empty() && read.text[0] >= '0' && read.text[0] <= '9'; unit /= 10)
                fraction += read.Digits(1) * unit;
    }
    TimeSpan ahead;
    const bool east = read.Take('+');
    if (east || read.Take('-')) {
        const int hours = read.Digits(2);
        read.Take(':');
        ahead = TimeSpan((hours * int64_t{60} + read.Digits(2)) * TimeSpan::perMinute);
    } else {
        read.Take('Z');
    }
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day))};
    // All failures of the reader are caught here, before the fields reach the constructor. Year 0
    // is a valid calendar year but lies before tick 0.
    if (!read.ok || !read.text.empty() || year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    const DateTime moment(DateTime(year, month, day, hour, minute, second).ticks_ + fraction);
    // East of Greenwich the clocks are ahead, so the offset is taken off: 10:00+02:00 is 08:00
    // UTC.
    return east ? moment - ahead : moment + ahead;
}

// The highest tick count is below bit 62, so the mark never meets the ticks. Local is not marked
// and comes back as Unspecified with the same ticks.
int64_t DateTime::Binary() const { return zone_ == Zone::Utc ? ticks_ | utcMark : ticks_; }
DateTime DateTime::FromBinary(int64_t binary) {
    const int64_t ticks = binary & (utcMark - 1);
    return DateTime(std::min(ticks, most.ticks_), binary & utcMark ? Zone::Utc : Zone::Unspecified);
}

}
