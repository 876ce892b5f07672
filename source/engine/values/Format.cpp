/*
 * Puts values into a text pattern. FormatList walks the pattern once, copies what stands outside
 * the braces and takes an argument by its number for each place. Without a form PlainText writes
 * it; with one, InForm gets its digits through PlainDigits, and rounding, padding and grouping
 * work on those characters instead of on binary numbers. InForm answers none for a form it cannot
 * use, which FormatList turns into a FormatError.
 */
#include "engine/values/Format.h"

#include "engine/values/Decimal.h"
#include "engine/values/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace engine {

namespace {
/*  A number as people write it, in digits. All forms work on these, so every kind of number is rounded alike, by the
    digits that one sees.  */
struct NumberDigits {
    bool negative = false;
    std::string whole, decimals;

    explicit NumberDigits(std::string_view text)
        : negative(text.starts_with('-')) {
        if (negative) text.remove_prefix(1);
        const size_t point = text.find('.');
        whole = text.substr(0, point);
        if (point != std::string_view::npos) decimals = text.substr(point + 1);
    }

    // Looks only at the first digit that is dropped, so a half goes away from zero. Whole and
    // decimals are joined to let the carry run through both: 9.996 to 2 places is "999", turns to
    // "000", gets a 1 in front and splits into "10" and "00".
    void Round(size_t places) {
        const bool up = places < decimals.size() && decimals[places] >= '5';
        decimals.resize(places, '0');
        std::string all = whole + decimals;
        size_t at = all.size();
        while (up && at > 0 && all[at - 1] == '9') all[--at] = '0';
        if (up && at > 0) ++all[at - 1];
        if (up && at == 0) all.insert(0, 1, '1');
        whole = all.substr(0, all.size() - places);
        decimals = all.substr(all.size() - places);
        // -0.004 to 2 places leaves only zeros, so its minus goes too and no "-0.00" is written.
        negative = negative && all.find_first_not_of('0') != std::string::npos;
    }
    void TimesHundred() {
        decimals.resize(std::max<size_t>(decimals.size(), 2), '0');
        whole += decimals.substr(0, 2);
        decimals.erase(0, 2);
        // 0.5 has become "050" here and loses its leading zero; size - 1 keeps one digit when all
        // are zeros.
        whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size() - 1));
    }
    void Group(std::string_view sign) {
        // Goes from the right, so an insertion does not move the places still to come: "1234567",
        // "1234,567", "1,234,567".
        for (size_t at = whole.size(); at > 3; at -= 3) whole.insert(at - 3, sign);
    }
    std::string Text(std::string_view point) const {
        std::string text = negative ? "-" : "";
        text += whole;
        if (!decimals.empty()) text.append(point).append(decimals);
        return text;
    }
};

template <class T> std::string WrittenNumber(T value, std::chars_format form) {
    // Without a precision, std::to_chars writes the fewest digits that read back as the same
    // value. Even the longest fixed form of a double stays below 400 characters.
    char text[400];
    return {text, std::to_chars(text, text + sizeof text, value, form).ptr};
}

/*  The number without any wish about its form.  */
std::string PlainText(const Argument::Value& argument) {
    return std::visit(
        [](const auto& value) -> std::string {
            using Value = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<Value, std::string_view>)
                return std::string(value);
            else if constexpr (std::is_same_v<Value, bool>)
                return value ? "True" : "False";
            else if constexpr (std::is_same_v<Value, const Decimal*>)
                return value->Text();
            else if constexpr (std::is_same_v<Value, int64_t>)
                return std::to_string(value);
            else {
                const auto size = std::abs(value);
                // The lower limit is cast to the value's own type: 1e-5f is slightly less than the
                // double 1e-5 and would otherwise get an exponent. Zero stays fixed.
                const bool isFarFromOne = size >= 1e15 || (size < Value(1e-5) && size > 0);
                return WrittenNumber(value, isFarFromOne ? std::chars_format::scientific : std::chars_format::fixed);
            }
        },
        argument);
}

// Keeps floating numbers free of an exponent, which NumberDigits cannot split. A float is not
// widened first, as 0.1f would then show the extra digits of its double.
std::string PlainDigits(const Argument::Value& argument) {
    if (const double* const value = std::get_if<double>(&argument))
        return WrittenNumber(*value, std::chars_format::fixed);
    if (const float* const value = std::get_if<float>(&argument))
        return WrittenNumber(*value, std::chars_format::fixed);
    return PlainText(argument);
}

/*  Fills a pattern from the right, digit by digit; the leftmost place takes all digits that are left.  */
std::string FillPattern(NumberDigits number, std::string_view pattern) {
    number.Round(0);
    const size_t firstPlace = pattern.find_first_of("0#");
    std::string text;
    // A zero counts as no digits, so "##" writes nothing for it and "00" writes "00".
    std::string_view left = number.whole == "0" ? "" : std::string_view(number.whole);
    size_t signPlace = 0;
    for (size_t at = pattern.size(); at-- > 0;) {
        const char place = pattern[at];
        if (place != '0' && place != '#') {
            text += place;
            continue;
        }
        do {
            if (left.empty() && place == '#') break;
            text += left.empty() ? '0' : left.back();
            if (!left.empty()) left.remove_suffix(1);
            // The text grows backwards, so this is the spot just left of the leftmost digit so
            // far: -1234 in "## ### ###" becomes " -1 234".
            signPlace = text.size();
        } while (at == firstPlace && !left.empty());
    }
    if (number.negative) text.insert(signPlace, 1, '-');
    std::reverse(text.begin(), text.end());
    return text;
}

std::string InBase16(int64_t value, size_t least, char kind) {
    char text[20];
    std::string digits(text, std::to_chars(text, text + sizeof text, static_cast<uint64_t>(value), 16).ptr);
    if (digits.size() < least) digits.insert(0, least - digits.size(), '0');
    if (kind == 'X')
        std::transform(digits.begin(), digits.end(), digits.begin(),
                       [](char digit) { return digit >= 'a' ? static_cast<char>(digit - 32) : digit; });
    return digits;
}

/*  None when the value cannot be written in that form.  */
std::optional<std::string> InForm(const Argument::Value& value, std::string_view form, const NumberSigns& signs) {
    const bool isWord = std::holds_alternative<std::string_view>(value) || std::holds_alternative<bool>(value);
    const std::string text = PlainDigits(value);
    if (isWord || text.find_first_not_of("-.0123456789") != std::string::npos) return text; // a number may be "inf"
    NumberDigits number(text);
    if (form.find_first_not_of("0# ") == std::string_view::npos) return FillPattern(number, form);

    const char kind = form[0];
    const int64_t* const whole = std::get_if<int64_t>(&value);
    constexpr size_t mostPlaces = 99;
    const auto said = form.size() > 1 ? ParseWhole<uint8_t>(form.substr(1)) : std::nullopt;
    // An empty optional compares as less than a number, so a bare "F" passes, while "F100" does
    // not.
    if ((form.size() > 1 && !said) || said > mostPlaces) return std::nullopt;
    switch (kind) {
    case 'D':
        if (!whole) return std::nullopt;
        // The sign does not count: -7 as D3 is "-007".
        if (said > number.whole.size()) number.whole.insert(0, *said - number.whole.size(), '0');
        return number.Text(signs.point);
    case 'X':
    case 'x': return whole ? std::optional(InBase16(*whole, said.value_or(1), kind)) : std::nullopt;
    // Multiplies before the rounding, so the places count for the percentage: 0.12345 gives "12.35
    // %".
    case 'P': number.TimesHundred(); [[fallthrough]];
    case 'F':
    case 'N':
        number.Round(said.value_or(2));
        // Must follow Round, which would take the group signs for digits.
        if (kind != 'F') number.Group(signs.group);
        return number.Text(signs.point) + (kind == 'P' ? " %" : "");
    default: return std::nullopt;
    }
}
}

std::string FormatList(std::string_view pattern, std::span<const Argument> arguments, const NumberSigns& signs) {
    // Always throws, so the code after each check can rely on what was checked.
    const auto fail = [pattern](std::string_view fault) {
        throw FormatError(std::string(fault).append(": ").append(pattern));
    };
    std::string out;
    for (size_t at = 0; at < pattern.size(); ++at) {
        const char sign = pattern[at];
        if ((sign == '{' || sign == '}') && at + 1 < pattern.size() && pattern[at + 1] == sign) {
            out += sign;
            ++at;
            continue;
        }
        if (sign != '{') {
            out += sign;
            continue;
        }
        const size_t end = pattern.find('}', at);
        if (end == std::string_view::npos) fail("a place without its end");
        const std::string_view place = pattern.substr(at + 1, end - at - 1);
        // Without a colon this is the length of the place, so "0" is all index. The form's start
        // is held to that length too, as substr throws beyond the end.
        const size_t colon = std::min(place.find(':'), place.size());
        const auto index = ParseWhole<uint16_t>(place.substr(0, colon));
        if (!index || *index >= arguments.size()) fail("no value for a place");
        const Argument::Value& value = arguments[*index].Get();
        const std::string_view form = place.substr(std::min(colon + 1, place.size()));
        const auto written = form.empty() ? PlainText(value) : InForm(value, form, signs);
        if (!written) fail("a value that cannot be written so");
        out += *written;
        at = end;
    }
    return out;
}

}
