/*  A colour as it is written: "#RRGGBB" or "#RRGGBBAA", red first. Shares from 0 to 1, not linear.  */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct Color {
    float red = 1, green = 1, blue = 1, alpha = 1;

    static std::optional<Color> Parse(std::string_view text);
    std::string Text() const;
    uint32_t Bytes() const; /* 0xAABBGGRR, as the graphics device reads it */
    Color Faded(float share) const { return {red, green, blue, alpha * share}; }
    static Color Mix(const Color& from, const Color& to, float share);
    bool operator==(const Color&) const = default;
};

}
