/*  A number in base ten: a whole number of 96 bits and up to 28 decimals. Prices, and the progress inside a level,
    which must not drift. It keeps the digits as they were written ("1.50"), rounds half to even where they do not
    fit, and throws std::overflow_error where even the whole part does not.  */
#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

class Decimal {
public:
    constexpr Decimal() = default;
    template <std::integral T>
    constexpr Decimal(T whole)
        : digits_(whole < 0 ? -static_cast<Digits>(whole) : static_cast<Digits>(whole))
        , negative_(whole < 0) {}
    /*  Takes the fewest digits that give the same floating number back: 0.1 stays 0.1.  */
    explicit Decimal(double value);
    /*  An optional sign, digits, "." for the fraction, and an exponent if there must be one.  */
    static std::optional<Decimal> Parse(std::string_view text);

    std::string Text() const;
    double Number() const; /* the nearest double */
    float Float() const { return static_cast<float>(Number()); }
    /*  Rounds to the nearest whole number; a half goes to the even neighbour.  */
    Decimal Rounded() const;
    /*  Drops the fraction, and clamps the number to the type.  */
    int64_t Whole() const;

    Decimal operator-() const;
    Decimal operator+(const Decimal& other) const;
    Decimal operator-(const Decimal& other) const { return *this + -other; }
    Decimal operator*(const Decimal& other) const;
    Decimal operator/(const Decimal& other) const; /* by 0: std::domain_error */
    Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
    Decimal& operator-=(const Decimal& other) { return *this = *this - other; }
    /*  Compares by value: 1.5 equals 1.50.  */
    std::strong_ordering operator<=>(const Decimal& other) const;
    bool operator==(const Decimal& other) const { return (*this <=> other) == 0; }

    static const Decimal most;

private:
    using Digits = unsigned __int128;
    static constexpr int mostScale = 28;
    static constexpr Digits mostDigits = (Digits{1} << 96) - 1;
    class Wide;

    constexpr Decimal(Digits digits, int scale, bool negative)
        : digits_(digits)
        , scale_(static_cast<uint8_t>(scale))
        , negative_(negative && digits) {}
    static std::optional<Decimal> Fit(Wide digits, int scale, bool negative, int mostDecimals = mostScale);
    static std::pair<Wide, Wide> WithOneScale(const Decimal& a, const Decimal& b);
    static Decimal Checked(const std::optional<Decimal>& result);

    Digits digits_ = 0;
    uint8_t scale_ = 0; /* how many of the digits are decimals */
    bool negative_ = false;
};
inline constexpr Decimal Decimal::most{mostDigits, 0, false};

}
