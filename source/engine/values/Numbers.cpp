/*
 * Turns a whole text into a floating-point number or nothing. Both public functions end in
 * ParseFloating, which handles the sign itself and leaves the digits to std::from_chars; the one
 * for cells first takes the commas out of the whole part.
 */
#include "engine/values/Numbers.h"

#include <algorithm>
#include <string>

namespace engine {

namespace {
template <class T> std::optional<T> ParseFloating(std::string_view text, std::chars_format form) {
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    // The first digit must stand at 0, or at 1 behind a point: ".5" passes, "." does not.
    const bool startsWithDigits = text.find_first_of("0123456789") <= (text.starts_with('.') ? 1u : 0u);
    if (!startsWithDigits) return std::nullopt; // words such as "infinity" and a second sign
    T value = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value, form);
    // Reading may stop early, as at the "e" of "1e5" in fixed form; a rest makes the text no
    // number.
    if (fault != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return negative ? -value : value;
}
}

template <std::floating_point T> std::optional<T> ParseNumber(std::string_view text) {
    return ParseFloating<T>(text, std::chars_format::fixed);
}

template <std::floating_point T> std::optional<T> ParseCellNumber(std::string_view text) {
    const std::string_view whole = text.substr(0, text.find_first_of(".eE"));
    if (whole.find(',') == std::string_view::npos) return ParseFloating<T>(text, std::chars_format::general);
    // Only commas before the fraction or exponent go: "1,234.5" becomes "1234.5", while the comma
    // in "1.5,3" stays and gives none.
    std::string plain(whole);
    std::erase(plain, ',');
    return ParseFloating<T>(plain.append(text.substr(whole.size())), std::chars_format::general);
}

template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);
template std::optional<float> ParseCellNumber(std::string_view);
template std::optional<double> ParseCellNumber(std::string_view);

}
