/*  Numbers from texts, the same on every device. The whole text must be the number: an optional sign, digits, "." for
    the fraction. Anything else, and what does not fit the type, gives none.  */
#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace engine {

template <std::integral T = int> std::optional<T> ParseWhole(std::string_view text) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (fault != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

template <std::floating_point T = double> std::optional<T> ParseNumber(std::string_view text);
/*  Reads a number as the cells of tables are written: also with an exponent, and with "," between the digits of its
    whole part.  */
template <std::floating_point T = double> std::optional<T> ParseCellNumber(std::string_view text);

extern template std::optional<float> ParseNumber(std::string_view);
extern template std::optional<double> ParseNumber(std::string_view);
extern template std::optional<float> ParseCellNumber(std::string_view);
extern template std::optional<double> ParseCellNumber(std::string_view);

}
