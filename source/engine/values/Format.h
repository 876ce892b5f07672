/*  String formatting with numbered places, as the tables of texts write them: "{0} of {1:N0}". The patterns come from
    files, so none ever reaches the language's own format functions, and numbers look the same on every device.

        Format("[Saves] {0} components in {1:F3} s", count, seconds)

    After the number of the value may stand how to write it:
        D4                   whole, with at least so many digits
        F2  N0               with so many decimals (2 when none are said); N also groups its digits
        P                    times 100, as F, with " %"
        X2                   in base 16, with at least so many digits
        000000  ## ### ###   digit by digit: a 0 is always written, everything else stands where it stands
    "{{" and "}}" are braces.  */
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace engine {

class Decimal;

/*  One value on its way into a text. Lives only as long as the call.  */
class Argument {
public:
    Argument(std::string_view text)
        : value_(text) {}
    Argument(const std::string& text)
        : value_(std::string_view(text)) {}
    Argument(const char* text)
        : value_(std::string_view(text ? text : "")) {}
    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    Argument(T value) {
        if constexpr (std::is_same_v<T, bool>)
            value_ = value;
        else if constexpr (std::is_same_v<T, float>)
            value_ = value;
        else if constexpr (std::is_floating_point_v<T>)
            value_ = static_cast<double>(value);
        else
            value_ = static_cast<int64_t>(value);
    }
    Argument(const Decimal& value)
        : value_(&value) {}

    using Value = std::variant<int64_t, double, float, bool, std::string_view, const Decimal*>;
    const Value& Get() const { return value_; }

private:
    Value value_;
};

/*  The pattern asks for a value that was not given, or in a way that it cannot be written.  */
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/*  What stands between the digits. Files, requests and logs always use these; amounts on the screen follow the language
    that the player chose.  */
struct NumberSigns {
    std::string_view point = ".";
    std::string_view group = ",";
};

std::string FormatList(std::string_view pattern, std::span<const Argument> arguments, const NumberSigns& signs = {});

template <class... Arguments> std::string Format(std::string_view pattern, const Arguments&... arguments) {
    const std::array<Argument, sizeof...(Arguments)> list{Argument(arguments)...};
    return FormatList(pattern, list);
}

}
