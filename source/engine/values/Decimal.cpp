/*
 * Calculates with decimal numbers held as whole digits, a count of decimals (the scale) and a
 * sign, so 1.25 is 125 with scale 2. Parsing, sums and products are worked out exactly in Wide,
 * which has 224 bits, and Fit then brings the result back to 96 bits by dropping decimals and
 * rounding. Division makes its digits one at a time instead. Where no decimals are left to drop,
 * Fit gives none: Parse passes that on, while the operators throw through Checked.
 */
#include "engine/values/Decimal.h"

#include "engine/values/Numbers.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace engine {

/*  A whole number with room for every sum and product of two decimals.  */
class Decimal::Wide {
public:
    explicit Wide(Digits value) {
        for (uint32_t& part : parts_) {
            part = static_cast<uint32_t>(value);
            value >>= 32;
        }
    }
    // Long multiplication in base 2^32, lowest part first. Three rounds are enough because a must
    // fit in 96 bits. The carry cannot overflow: the largest product of two parts plus two more
    // parts is exactly 2^64 - 1.
    static Wide Product(Digits a, Digits b) {
        const Wide left(a), right(b);
        Wide product(0);
        for (size_t i = 0; i < 3; ++i) {
            uint64_t carry = 0;
            for (size_t j = 0; i + j < parts; ++j) {
                carry += product.parts_[i + j] + static_cast<uint64_t>(left.parts_[i]) * right.parts_[j];
                product.parts_[i + j] = static_cast<uint32_t>(carry);
                carry >>= 32;
            }
        }
        return product;
    }

    // With plus it appends a digit: 12 and 3 give 123. A carry out of the top part is lost, so
    // callers must leave room.
    Wide& TimesTen(uint32_t plus = 0) {
        uint64_t carry = plus;
        for (uint32_t& part : parts_) {
            carry += static_cast<uint64_t>(part) * 10;
            part = static_cast<uint32_t>(carry);
            carry >>= 32;
        }
        return *this;
    }
    /*  Gives the digit that falls off.  */
    uint32_t DropDigit() {
        uint64_t rest = 0;
        // Long division from the highest part down. The rest stays below 10, so each step fits in
        // 64 bits and its quotient in 32.
        for (size_t at = parts; at-- > 0;) {
            rest = rest << 32 | parts_[at];
            parts_[at] = static_cast<uint32_t>(rest / 10);
            rest %= 10;
        }
        return static_cast<uint32_t>(rest);
    }
    // When subtracting, other must not be the larger, since a last borrow would be lost. A borrow
    // is a carry of -1, which is why the carry is signed.
    void Add(const Wide& other, bool subtract) {
        int64_t carry = 0;
        for (size_t at = 0; at < parts; ++at) {
            carry += subtract ? int64_t{parts_[at]} - other.parts_[at] : int64_t{parts_[at]} + other.parts_[at];
            parts_[at] = static_cast<uint32_t>(carry);
            carry >>= 32;
        }
    }
    bool IsLess(const Wide& other) const {
        return std::lexicographical_compare(parts_.rbegin(), parts_.rend(), other.parts_.rbegin(), other.parts_.rend());
    }
    bool Fits() const { return parts_[3] == 0 && parts_[4] == 0 && parts_[5] == 0 && parts_[6] == 0; }
    // Meaningful only once Fits holds, as the upper four parts are ignored.
    Digits Low() const { return Digits{parts_[2]} << 64 | Digits{parts_[1]} << 32 | parts_[0]; }

private:
    static constexpr size_t parts = 7;
    std::array<uint32_t, parts> parts_;
};

/*  Drops decimals until the number can be kept, and rounds once. None when there are none left to drop.  */
std::optional<Decimal> Decimal::Fit(Wide digits, int scale, bool negative, int mostDecimals) {
    uint32_t dropped = 0;
    bool more = false;
    while (!digits.Fits() || scale > mostDecimals) {
        if (scale == 0) return std::nullopt;
        // Remembers whether anything but 0 fell off before the latest digit, so it must be updated
        // before dropped is overwritten.
        more = more || dropped != 0;
        dropped = digits.DropDigit();
        --scale;
    }
    const Digits kept = digits.Low();
    // Exactly half goes to the even neighbour. Without decimals 2.5 becomes 2 and 3.5 becomes 4,
    // but 2.51 becomes 3, because the 1 dropped earlier puts it above half.
    const bool up = dropped > 5 || (dropped == 5 && (more || kept % 2 == 1));
    // Adding 1 may need a 97th bit, so the number goes through Fit again.
    return up ? Fit(Wide(kept + 1), scale, negative, mostDecimals) : Decimal(kept, scale, negative);
}

Decimal Decimal::Checked(const std::optional<Decimal>& result) {
    if (!result) throw std::overflow_error("too large for a decimal number");
    return *result;
}

Decimal::Decimal(double value) {
    char text[40];
    const auto end = std::to_chars(text, text + sizeof text, value).ptr;
    *this = Checked(Parse(std::string_view(text, static_cast<size_t>(end - text))));
}

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    constexpr int mostRead = 60;
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    int scale = 0;
    if (const size_t at = text.find_first_of("eE"); at != std::string_view::npos) {
        const auto exponent = ParseWhole(text.substr(at + 1));
        if (!exponent || *exponent < -1000 || *exponent > 1000) return std::nullopt;
        // The exponent counts against the decimals: "1.5e3" starts at -3, its one decimal makes
        // that -2, and 15 is then multiplied by ten twice to give 1500.
        scale = -*exponent;
        text = text.substr(0, at);
    }
    Wide digits(0);
    int read = 0;
    bool any = false, point = false;
    for (const char sign : text) {
        if (sign == '.' && !point) {
            point = true;
            continue;
        }
        if (sign < '0' || sign > '9') return std::nullopt;
        any = true;
        if (read == mostRead && point) continue; // far beyond what is kept
        if (read == mostRead) return std::nullopt;
        digits.TimesTen(static_cast<uint32_t>(sign - '0'));
        // Leading zeros do not use up the digits allowed, but those after the point still count as
        // decimals.
        if (read > 0 || sign != '0') ++read;
        if (point) ++scale;
    }
    if (!any) return std::nullopt;
    // A scale still below 0 when the digits no longer fit means the number is too large.
    for (; scale < 0 && digits.Fits(); ++scale) digits.TimesTen();
    return scale < 0 ? std::nullopt : Fit(digits, scale, negative);
}

std::string Decimal::Text() const {
    std::string text;
    int left = scale_;
    // Writes from the last digit backwards. Running on while left is at least 0 supplies the zeros
    // in front: 5 with scale 2 yields "50.0", turned round to "0.05".
    for (Digits digits = digits_; digits != 0 || left >= 0; digits /= 10) {
        text += static_cast<char>('0' + static_cast<int>(digits % 10));
        if (--left == 0) text += '.';
    }
    if (negative_) text += '-';
    std::reverse(text.begin(), text.end());
    return text;
}

double Decimal::Number() const { return *ParseNumber(Text()); }

Decimal Decimal::Rounded() const { return Checked(Fit(Wide(digits_), scale_, negative_, 0)); }

// Decimals are cut off, not rounded, so -2.9 gives -2. What int64_t cannot hold becomes its
// nearest end.
int64_t Decimal::Whole() const {
    Digits digits = digits_;
    for (int scale = scale_; scale > 0; --scale) digits /= 10;
    constexpr Digits most = std::numeric_limits<int64_t>::max();
    if (digits > most) return negative_ ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
    return negative_ ? -static_cast<int64_t>(digits) : static_cast<int64_t>(digits);
}

Decimal Decimal::operator-() const { return Decimal(digits_, scale_, !negative_); }

// Brings both to the larger scale, which loses nothing: 1.5 and 0.25 become 150 and 25.
std::pair<Decimal::Wide, Decimal::Wide> Decimal::WithOneScale(const Decimal& a, const Decimal& b) {
    std::pair both(Wide(a.digits_), Wide(b.digits_));
    for (int scale = a.scale_; scale < b.scale_; ++scale) both.first.TimesTen();
    for (int scale = b.scale_; scale < a.scale_; ++scale) both.second.TimesTen();
    return both;
}

Decimal Decimal::operator+(const Decimal& other) const {
    auto [mine, its] = WithOneScale(*this, other);
    const bool subtract = negative_ != other.negative_;
    // With different signs the smaller is taken from the larger, and a swap turns the sign: 2 + -5
    // becomes 5 - 2, negative.
    const bool turned = subtract && mine.IsLess(its);
    if (turned) std::swap(mine, its);
    mine.Add(its, subtract);
    return Checked(Fit(mine, std::max(scale_, other.scale_), negative_ != turned));
}

Decimal Decimal::operator*(const Decimal& other) const {
    return Checked(Fit(Wide::Product(digits_, other.digits_), scale_ + other.scale_, negative_ != other.negative_));
}

Decimal Decimal::operator/(const Decimal& other) const {
    const Digits by = other.digits_;
    if (by == 0) throw std::domain_error("a decimal number divided by 0");
    Digits quotient = digits_ / by, rest = digits_ % by;
    int scale = scale_ - other.scale_;
    // A scale below 0 must be worked off even when nothing remains. For 6 / 0.5, 6 / 5 gives 1,
    // rest 1, scale -1; the next digit makes it 12 with scale 0.
    while (scale < 0 || (rest != 0 && scale < mostScale)) {
        const Digits digit = rest * 10 / by;
        // Tested before multiplying, so the quotient never passes mostDigits here. If the scale is
        // still below 0 then, the result is too large.
        if (quotient > (mostDigits - digit) / 10) break;
        quotient = quotient * 10 + digit;
        rest = rest * 10 % by;
        ++scale;
    }
    // The rest decides the rounding, with exact halves going to the even digit as in Fit.
    const bool up = rest * 2 > by || (rest * 2 == by && quotient % 2 == 1);
    return Checked(scale < 0 ? std::nullopt : Fit(Wide(quotient + (up ? 1 : 0)), scale, negative_ != other.negative_));
}

std::strong_ordering Decimal::operator<=>(const Decimal& other) const {
    if (negative_ != other.negative_) return negative_ ? std::strong_ordering::less : std::strong_ordering::greater;
    auto [mine, its] = WithOneScale(*this, other);
    if (mine.IsLess(its)) return negative_ ? std::strong_ordering::greater : std::strong_ordering::less;
    if (its.IsLess(mine)) return negative_ ? std::strong_ordering::less : std::strong_ordering::greater;
    return std::strong_ordering::equal;
}

}
