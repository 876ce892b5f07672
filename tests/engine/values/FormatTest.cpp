/*
 * Checks how patterns turn values into text, which patterns are refused, and that logging copes
 * with both. Each row formats a single argument and compares the text; a pattern that does not fit
 * its value throws a FormatError, except in the log.
 */
#include "engine/values/Format.h"
#include "engine/Play.h"
#include "engine/values/Decimal.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

TEST(Format, WritesEveryKindOfValueInEveryForm) {
    const struct {
        std::string_view pattern;
        Argument value;
        std::string_view text;
    } cases[] = {
        {"{0} of {{0}}", 5, "5 of {0}"},
        {"{0}{0}", "a{0}", "a{0}a{0}"},
        {"{0}", true, "True"},
        {"{0}", 100000.0f, "100000"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e20, "1e+20"},
        {"{0}", -2.50, "-2.5"},
        {"{0:D2}", 5, "05"},
        {"{0:D2}", -123, "-123"},
        {"{0:F3}", 1.0005, "1.001"},
        {"{0:F2}", 0.125f, "0.13"},
        {"{0:F0}", 9.5, "10"},
        {"{0:F1}", -0.04, "0.0"},
        {"{0:F}", 12, "12.00"},
        {"{0:N0}", 1234567, "1,234,567"},
        {"{0:N0}", 123, "123"},
        {"{0:N}", -9999.999, "-10,000.00"},
        {"{0:P}", 0.0125, "1.25 %"},
        {"{0:P}", 12.5f, "1,250.00 %"},
        {"{0:P0}", 0.999, "100 %"},
        {"{0:X2}", 10, "0A"},
        {"{0:X2}", 255, "FF"},
        {"{0:00}", 7, "07"},
        {"{0:000000}", 1234567, "1234567"},
        {"{0:## ### ###}", 1234, " 1 234"},
        {"{0:## ### ###}", 12345678, "12 345 678"},
        {"{0:## ### ###}", 1234567890, "1234 567 890"},
        {"{0:## ### ###}", -1234, " -1 234"},
        {"{0:N0}", "12000", "12000"},
        {"{0:F2}", std::numeric_limits<double>::infinity(), "inf"},
    };
    for (const auto& [pattern, value, text] : cases) EXPECT_EQ(FormatList(pattern, {&value, 1}), text) << pattern;
    EXPECT_EQ(Format("{0} {0:F1} {0:N0}", *Decimal::Parse("1234.50")), "1234.50 1234.5 1,235");
    const Argument price(1234.5);
    // The decimal mark comes first, then the mark between groups.
    EXPECT_EQ(FormatList("{0:N2}", {&price, 1}, {",", "."}), "1.234,50");
}

TEST(Format, RefusesWhatThePatternCannotMean) {
    // D wants a whole number, so {0:D2} is refused for 1.5 though it works for 5 above.
    for (const std::string_view pattern : {"{1}", "{0", "{}", "{a}", "{-1}", "{0:Q}", "{0:D2}", "{0:F2000}", "{0:F-1}"})
        EXPECT_THROW(Format(pattern, 1.5), FormatError) << pattern;
}

TEST(Format, AWrongLineStillReachesTheLog) {
    const LogLines log;
    Log::Info("{\"a\": 1}");
    // There is no second argument, so the pattern itself is logged and nothing is thrown.
    Log::Info("{1}", 5);
    EXPECT_THAT(log.lines, ElementsAre("{\"a\": 1}", "{1}"));
}
