/*
 * Turns colours between three forms: the written text, four shares as floats, and one packed
 * number. Parse and Text put red first, while Bytes puts red lowest, and Text builds on Bytes so
 * that both round alike.
 */
#include "engine/values/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    uint32_t bits = 0;
    const auto [end, fault] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (fault != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // Without alpha the colour is opaque: "#FF8000" gives 0xFF8000, which becomes 0xFF8000FF, so
    // red sits in the top byte for both lengths.
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

uint32_t Color::Bytes() const {
    const auto part = [](float share) {
        // Shares outside 0 to 1 are clamped first, or they would spill into the neighbouring
        // channels.
        return static_cast<uint32_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255));
    };
    return part(red) | part(green) << 8 | part(blue) << 16 | part(alpha) << 24;
}

std::string Color::Text() const {
    static constexpr char digits[] = "0123456789ABCDEF";
    const uint32_t bytes = Bytes();
    std::string text = "#";
    for (int place = 0; place < (alpha < 1 ? 4 : 3); ++place) {
        const uint32_t part = bytes >> (8 * place) & 0xFF;
        text += digits[part >> 4];
        text += digits[part & 15];
    }
    return text;
}

Color Color::Mix(const Color& from, const Color& to, float share) {
    const auto mix = [share](float a, float b) { return a + (b - a) * share; };
    return {mix(from.red, to.red), mix(from.green, to.green), mix(from.blue, to.blue), mix(from.alpha, to.alpha)};
}

}
