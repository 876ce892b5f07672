#include "engine/values/Format.h"

#include <charconv>

namespace engine {

namespace {
void Write(std::string& out, const Argument& argument, std::string_view) {
    std::visit(
        [&out](const auto& value) {
            using Value = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<Value, std::string_view>) out += value;
            else if constexpr (std::is_same_v<Value, bool>) out += value ? "True" : "False";
            else if constexpr (std::is_arithmetic_v<Value>) {
                char text[40];
                out.append(text, std::to_chars(text, text + sizeof text, value).ptr);
            }
        },
        argument.Get());
}
}

std::string FormatList(std::string_view pattern, std::span<const Argument> arguments) {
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
        if (end == std::string_view::npos) throw FormatError("a place without its end: " + std::string(pattern));
        const std::string_view place = pattern.substr(at + 1, end - at - 1);
        size_t index = 0;
        const auto [stop, fault] = std::from_chars(place.data(), place.data() + place.size(), index);
        if (fault != std::errc() || index >= arguments.size()) throw FormatError("no value for a place of: " + std::string(pattern));
        const std::string_view rest = place.substr(static_cast<size_t>(stop - place.data()));
        Write(out, arguments[index], rest.starts_with(':') ? rest.substr(1) : rest);
        at = end;
    }
    return out;
}

}
