/*
 * Checks decimal arithmetic by its written digits, since equal values may differ in how many
 * places they keep. Texts are parsed, calculated with and written again, and the results compared
 * as text. Whatever does not fit the digits available is rounded half to even, and a value beyond
 * the largest one throws.
 */
#include "engine/values/Decimal.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

using namespace engine;

namespace {
// Throws if the text is refused, so a mistyped number in a test cannot pass unnoticed.
Decimal Read(std::string_view text) { return Decimal::Parse(text).value(); }
// This is 2 to the power of 96, less one.
constexpr std::string_view mostText = "79228162514264337593543950335";
}

TEST(Decimal, KeepsItsDigitsAndRoundsHalfToEvenWhereTheyEnd) {
    const struct {
        std::string_view a;
        char sign;
        std::string_view b, result;
    } cases[] = {
        {"0.1", '+', "0.2", "0.3"},
        {"1.50", '+', "-1.5", "0.00"},
        {"-2", '+', "0.75", "-1.25"},
        {"1.20", '*', "-3.0", "-3.600"},
        {"10.00", '/', "2", "5.00"},
        {"1", '/', "4", "0.25"},
        {"150", '/', "0.5", "300"},
        {"1", '/', "3", "0.3333333333333333333333333333"},
        {"2", '/', "3", "0.6666666666666666666666666667"},
        {"100", '/', "3", "33.333333333333333333333333333"},
        {mostText, '/', "-1", "-79228162514264337593543950335"},
        {"7000000000000000000000000000.5", '+', "0.05", "7000000000000000000000000000.6"},
        {"7000000000000000000000000000.4", '+', "0.05", "7000000000000000000000000000.4"},
        {"7922816251426433759354395033.5", '+', "0.05", "7922816251426433759354395034"},
        {"0.00000000000001", '*', "0.00000000000000015", "0.0000000000000000000000000000"},
        {"7922816251426433759354395033.5", '*', "10.0", mostText},
    };
    for (const auto& [a, sign, b, result] : cases) {
        const Decimal x = Read(a), y = Read(b);
        EXPECT_EQ((sign == '+' ? x + y : sign == '*' ? x * y : x / y).Text(), result) << a << sign << b;
    }
    EXPECT_THROW(Decimal::most + 1, std::overflow_error);
    EXPECT_THROW(Decimal::most * 2, std::overflow_error);
    EXPECT_THROW(Decimal::most / Read("0.1"), std::overflow_error);
    EXPECT_THROW(Decimal(1) / 0, std::domain_error);
}

TEST(Decimal, ComparesByValue) {
    EXPECT_EQ(Read("1.5"), Read("1.500"));
    EXPECT_EQ(Read("-0.0"), 0);
    EXPECT_LT(Read("-2"), Read("-1.999"));
    // Bringing both to the same number of places would take far more than 96 bits, so comparing
    // must cope with that.
    EXPECT_LT(Read("0.0000000000000000000000000001"), Decimal::most);
    EXPECT_GT(Read("0.1"), Read("-5"));
}

TEST(Decimal, ReadsTextsAndFloatingNumbers) {
    for (const std::string_view text :
         {"", "-", ".", "1,5", "1.2.3", " 1", "0x1", "1e", "--1", "79228162514264337593543950336"})
        EXPECT_FALSE(Decimal::Parse(text)) << text;
    EXPECT_EQ(Read("+.5").Text(), "0.5");
    EXPECT_EQ(Read("12.5e-3").Text(), "0.0125");
    EXPECT_EQ(Read("0.99999999999999999999999999999999").Text(), "1.0000000000000000000000000000");
    // A double must come back unchanged, including a third, which has no short decimal form.
    for (const double value : {0.1, 1.0 / 3, -4.99, 0.0, 1e15, 123456.789}) EXPECT_EQ(Decimal(value).Number(), value);
    EXPECT_EQ(Decimal(0.1).Text(), "0.1");
    EXPECT_THROW(Decimal(1e30), std::overflow_error);
    EXPECT_THROW(Decimal{std::numeric_limits<double>::quiet_NaN()}, std::overflow_error);
}

TEST(Decimal, GivesWholeNumbers) {
    EXPECT_EQ((Read("0.5") * 300).Rounded().Whole(), 150);
    EXPECT_EQ(Read("2.5").Rounded(), 2);
    EXPECT_EQ(Read("-3.5").Rounded(), -4);
    // Whole cuts towards zero, while Rounded goes to the nearest number and from a half to the
    // even one: 2.5 gives 2, -3.5 gives -4.
    EXPECT_EQ(Read("-3.9").Whole(), -3);
    // Values outside the range of the integer stop at its end.
    EXPECT_EQ((-Decimal::most).Whole(), std::numeric_limits<int64_t>::min());
    // The positive counterpart of this number does not fit in 64 signed bits, so its sign cannot
    // simply be flipped first.
    EXPECT_EQ(Decimal(std::numeric_limits<int64_t>::min()).Text(), "-9223372036854775808");
}
