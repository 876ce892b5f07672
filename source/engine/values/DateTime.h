/*  Moments and lengths of time, counted in steps of 100 nanoseconds. Year 1 means "none" and year 9999 "endless", and
    sums are clamped at both ends instead of overflowing.  */
#pragma once

#include <compare>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class TimeSpan {
public:
    static constexpr int64_t perMillisecond = 10'000;
    static constexpr int64_t perSecond = 1'000 * perMillisecond;
    static constexpr int64_t perMinute = 60 * perSecond;
    static constexpr int64_t perHour = 60 * perMinute;
    static constexpr int64_t perDay = 24 * perHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks)
        : ticks_(ticks) {}
    /*  Rounds to whole milliseconds, as all lengths in tables are.  */
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
    /*  "1d 2h 3m 4s", every part optional, or whole seconds. An empty text is no time at all, 0.  */
    static std::optional<TimeSpan> Parse(std::string_view text);
    /*  "1d 2h 3m 4s" with all four parts.  */
    std::string Text() const;

    constexpr int64_t Ticks() const { return ticks_; }
    constexpr double Seconds() const { return static_cast<double>(ticks_) / perSecond; }
    constexpr double Minutes() const { return static_cast<double>(ticks_) / perMinute; }
    constexpr double Hours() const { return static_cast<double>(ticks_) / perHour; }
    constexpr double Days() const { return static_cast<double>(ticks_) / perDay; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan operator-() const;
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }

    static const TimeSpan zero, longest;

private:
    int64_t ticks_ = 0;
};
inline constexpr TimeSpan TimeSpan::zero{0};
inline constexpr TimeSpan TimeSpan::longest{std::numeric_limits<int64_t>::max()};

class DateTime {
public:
    enum class Zone : uint8_t { Unspecified, Utc, Local };

    constexpr DateTime() = default; /* 0001-01-01 */
    constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::Utc)
        : ticks_(ticks)
        , zone_(zone) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = Zone::Utc);
    static DateTime FromUnixSeconds(double seconds);
    double UnixSeconds() const;
    /*  ISO with up to seven decimals; a zone other than "Z" is turned into UTC.  */
    static std::optional<DateTime> Parse(std::string_view text);
    /*  "2026-12-26T08:12:33.0000000Z"  */
    std::string Text() const;
    /*  The ticks with the mark for UTC in bit 62, as preferences and caches store them.  */
    int64_t Binary() const;
    static DateTime FromBinary(int64_t binary);

    constexpr int64_t Ticks() const { return ticks_; }
    constexpr Zone GetZone() const { return zone_; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return static_cast<int>(ticks_ / TimeSpan::perHour % 24); }
    int Minute() const { return static_cast<int>(ticks_ / TimeSpan::perMinute % 60); }
    int Second() const { return static_cast<int>(ticks_ / TimeSpan::perSecond % 60); }
    /*  Midnight of the same day.  */
    DateTime Date() const { return DateTime(ticks_ - ticks_ % TimeSpan::perDay, zone_); }

    /*  The same moment on the clocks of the device's place, and back. Only for what follows the calendar: today, the
        time until midnight, a notice in the morning.  */
    DateTime Local() const;
    DateTime Utc() const;

    /*  Order and equality look at the ticks alone.  */
    constexpr auto operator<=>(const DateTime& other) const { return ticks_ <=> other.ticks_; }
    constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }
    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const;
    TimeSpan operator-(DateTime other) const { return TimeSpan(ticks_ - other.ticks_); }

    static const DateTime least, most;

private:
    int64_t ticks_ = 0;
    Zone zone_ = Zone::Unspecified;
};

/*  While it lives, the device's clocks are so far ahead of UTC. For tests.  */
class UseZone {
public:
    explicit UseZone(TimeSpan aheadOfUtc);
    UseZone(const UseZone&) = delete;
    ~UseZone();

private:
    std::optional<TimeSpan> before_;
};

inline constexpr DateTime DateTime::least{0, Zone::Utc};
inline constexpr DateTime DateTime::most{3'155'378'975'999'999'999, Zone::Utc};

}
