/*
 * Checks moments and spans of time by sending them through their text and binary forms and by
 * pushing sums past both ends of the range. Sums stop at the end they would cross and do not wrap.
 * Parsing gives an empty result for a text it cannot read.
 */
#include "engine/values/DateTime.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(DateTime, GoesThereAndBackFromEndToEnd) {
    // The moments are both ends of the range, one before 1970, and one with a fraction that needs
    // all seven decimals.
    for (const DateTime moment : {DateTime::least, DateTime::most, DateTime(1969, 12, 31, 23, 59, 59),
                                  DateTime(2024, 2, 29) + TimeSpan(1234567)}) {
        EXPECT_EQ(DateTime::Parse(moment.Text()), moment) << moment.Text();
        EXPECT_EQ(DateTime::FromBinary(moment.Binary()), moment);
        EXPECT_EQ(DateTime::FromBinary(moment.Binary()).GetZone(), DateTime::Zone::Utc);
    }
    EXPECT_EQ(DateTime::least.Text(), "0001-01-01T00:00:00.0000000Z");
    EXPECT_EQ(DateTime::most.Text(), "9999-12-31T23:59:59.9999999Z");
    // The least moment adds nothing to the number, so only the mark for UTC remains, bit 62.
    EXPECT_EQ(DateTime::least.Binary(), int64_t{1} << 62);
}

TEST(DateTime, ReadsTheUsualTexts) {
    const DateTime moment(2026, 12, 26, 8, 30);
    // All name the same moment: 11:00 at +02:30 and 00:30 at -08:00 are both 08:30 in UTC, and a
    // text without a zone is read as UTC.
    for (const std::string_view text :
         {"2026-12-26T08:30:00Z", "2026-12-26 08:30", "2026-12-26T11:00:00.0+02:30", "2026-12-26T00:30:00-0800"})
        EXPECT_EQ(DateTime::Parse(text), moment) << text;
    for (const std::string_view text : {"", "2026-12-26x", "2026-02-29", "2026-13-01", "0000-01-01", "2026-12-26T24:00",
                                        "2026-12-26T08:30:00ZZ", "26.12.2026"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTime, SumsHoldAtTheEnds) {
    EXPECT_EQ(DateTime::most + TimeSpan::FromDays(1), DateTime::most);
    EXPECT_EQ(DateTime::least - TimeSpan::longest, DateTime::least);
    EXPECT_EQ(DateTime(2026, 1, 1) + TimeSpan::longest, DateTime::most);
    EXPECT_EQ(TimeSpan::longest + TimeSpan::longest, TimeSpan::longest);
    EXPECT_EQ(TimeSpan::FromSeconds(1e300), TimeSpan::longest);
}

TEST(DateTime, TheLocalDayFollowsTheZone) {
    const DateTime evening(2026, 12, 26, 22, 30);
    const UseZone use(TimeSpan::FromHours(3));
    // 22:30 plus three hours is 01:30 on the next day.
    EXPECT_EQ(evening.Local().Date(), DateTime(2026, 12, 27));
    EXPECT_EQ(evening.Local().Utc(), evening);
    EXPECT_EQ(evening.Local().Local(), evening.Local());
    // Three hours more would leave the range, so the last moment stays where it is.
    EXPECT_EQ(DateTime::most.Local(), DateTime::most);
}

TEST(TimeSpan, IsReadFromItsPartsOrFromSeconds) {
    const struct {
        std::string_view text;
        int64_t seconds;
        std::string_view written;
    } cases[] = {{"1d 2h", 93600, "1d 2h 0m 0s"}, {"2h30m", 9000, "0d 2h 30m 0s"},       {"90m", 5400, "0d 1h 30m 0s"},
                 {"3600", 3600, "0d 1h 0m 0s"},   {"1d 2h 3m 4s", 93784, "1d 2h 3m 4s"}, {"", 0, "0d 0h 0m 0s"}};
    for (const auto& [text, seconds, written] : cases) {
        // Stops the test on a failure, because the next lines reach into the result.
        ASSERT_TRUE(TimeSpan::Parse(text)) << text;
        EXPECT_EQ(TimeSpan::Parse(text)->Ticks(), seconds * TimeSpan::perSecond) << text;
        EXPECT_EQ(TimeSpan::Parse(text)->Text(), written);
    }
    // Units are lower case, run from large to small and stand right behind their number. A bare
    // number means seconds, but one this large is refused, whereas too many days give the longest
    // span.
    for (const std::string_view text : {"1D", "soon", "1h 2d", "-1h", "1.5", "h", "5 m", "3000000000"})
        EXPECT_FALSE(TimeSpan::Parse(text)) << text;
    EXPECT_EQ(TimeSpan::Parse("999999999999d"), TimeSpan::longest);
}
