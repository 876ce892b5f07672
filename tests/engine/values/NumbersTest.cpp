/*
 * Pins the edges of the small numeric helpers: parsing that takes a whole text or nothing,
 * rounding that saturates, random draws and smooth noise. The random tests replace the shared
 * source by one that returns a chosen number, or compare seeded generators draw by draw.
 */
#include "engine/values/Numbers.h"
#include "engine/values/Noise.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

TEST(Numbers, AreReadWholeOrNotAtAll) {
    EXPECT_EQ(ParseWhole("+007"), 7);
    EXPECT_EQ(ParseWhole("-2147483648"), std::numeric_limits<int>::min());
    // A sign needs a digit right after it, blanks are not skipped, and 2147483648 is refused
    // because it is one above the largest int.
    for (const std::string_view text : {"", "+", "+-1", "1 ", "1.0", "2147483648", "0x1"})
        EXPECT_FALSE(ParseWhole(text)) << text;
    EXPECT_FALSE(ParseWhole<uint8_t>("-1"));

    EXPECT_EQ(ParseNumber("-0.25"), -0.25);
    EXPECT_EQ(ParseNumber<float>("+.1"), 0.1f);
    // The plain parser knows neither exponents nor grouping commas; the one for cells below takes
    // both.
    for (const std::string_view text : {"", ".", "-", "inf", "nan", "1e3", "1,5", "--1", "+-1", "1 ", "-.x"})
        EXPECT_FALSE(ParseNumber(text)) << text;

    EXPECT_EQ(ParseCellNumber("1,234,567.5"), 1234567.5);
    EXPECT_EQ(ParseCellNumber("1.5e3"), 1500);
    // Commas may group digits before the decimal point but not after it.
    EXPECT_FALSE(ParseCellNumber("1.5,0"));
    EXPECT_FALSE(ParseCellNumber<float>("1e99"));
}

TEST(Rounding, HasFourWays) {
    const struct {
        double value;
        int halfEven, down, up, cut;
    } cases[] = {{0.5, 0, 0, 1, 0},   {1.5, 2, 1, 2, 1},      {2.5, 2, 2, 3, 2},
                 {-0.5, 0, -1, 0, 0}, {-2.6, -3, -3, -2, -2}, {3, 3, 3, 3, 3}};
    for (const auto& [value, halfEven, down, up, cut] : cases) {
        EXPECT_EQ(RoundHalfEven(value), halfEven) << value;
        EXPECT_EQ(RoundDown(value), down) << value;
        EXPECT_EQ(RoundUp(value), up) << value;
        EXPECT_EQ(Truncate(value), cut) << value;
    }
    EXPECT_EQ(RoundUp(0.01f * 100), 1); // as single precision gives it
    // Values beyond the target type stop at its nearest limit, and a NaN becomes 0, so no cast
    // goes out of range.
    EXPECT_EQ(RoundUp(1e12), std::numeric_limits<int>::max());
    EXPECT_EQ(Truncate<int64_t>(-1e30), std::numeric_limits<int64_t>::min());
    EXPECT_EQ(RoundDown(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(Random, ReachesBothEndsAndNothingBeyond) {
    // A source that returns the same number until it is told another, which lets the test ask for
    // the lowest and the highest draw.
    struct : Random {
        uint32_t Next() override { return next; }
        uint32_t next = 0;
    } source;
    // While this object lives, Random::Shared() draws from the source above.
    const UseRandom use(source);
    EXPECT_EQ(Random::Shared().Between(2, 5), 2);
    EXPECT_EQ(source.Whole(-3, 4), -3);
    source.next = 0xFFFFFFFF;
    EXPECT_EQ(Random::Shared().Between(2, 5), 5);
    // Whole leaves its upper bound out, so the highest draw from -3 to 4 gives 3, whereas Between
    // includes it and gave 5.
    EXPECT_EQ(source.Whole(-3, 4), 3);
    EXPECT_EQ(source.Whole(7, 7), 7);
    // The width of this range is 4294967295, which does not fit an int, so the arithmetic must be
    // done in a wider or unsigned type.
    EXPECT_EQ(source.Whole(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
              std::numeric_limits<int>::max() - 1);
}

TEST(Random, RepeatsWithASeedAndNeverWithout) {
    Random a(7), b(7), c, d;
    int counts[3] = {};
    for (int draw = 0; draw < 3000; ++draw) {
        const int value = a.Whole(0, 3);
        ASSERT_EQ(value, b.Whole(0, 3));
        ++counts[value];
        const Vector2 place = a.InDisc();
        ASSERT_EQ(place, b.InDisc());
        ASSERT_LE(glm::length(place), 1.0001f);
    }
    // With 3000 draws over three values, each is expected 1000 times; the standard deviation is
    // about 26, so 120 leaves ample room.
    for (const int count : counts) EXPECT_NEAR(count, 1000, 120);
    EXPECT_NE(c.Share(), d.Share());
}

TEST(Noise, IsSmoothAndFillsItsRange) {
    float least = 1, most = 0;
    // The uneven step samples places between whole numbers too, where a fault in the blending
    // would show.
    for (float x = -50; x < 50; x += 0.173f) {
        const float value = Noise(x, 5);
        EXPECT_NEAR(Noise(x + 0.001f, 5), value, 0.01f);
        least = std::min(least, value);
        most = std::max(most, value);
    }
    EXPECT_GE(least, 0);
    EXPECT_LT(least, 0.25f);
    EXPECT_GT(most, 0.75f);
    EXPECT_LE(most, 1);
}
