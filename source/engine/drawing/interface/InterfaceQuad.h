/*  The interface is drawn as a list of quads, each over those before. They are uploaded as they stand here, so
    hundreds of them cost one draw call.  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <cmath>
#include <cstdint>

namespace engine {

struct InterfaceQuad {
    static constexpr float endless = 1e6f;
    enum class Kind : uint8_t {
        Shape,   /* a rounded rectangle with a border */
        Shadow,  /* its soft shadow, without what the shape itself covers */
        Letter,  /* a picture of how much is covered, in the quad's own colours */
        Picture, /* a coloured one */
        Texture, /* one of the graphics device, whose name stands in place of the part */
        Group,   /* quads that were drawn elsewhere, to be faint together */
        Rays,    /* light from the middle; the border tells how many */
    };

    /*  Both are in pixels; half its size is in lengths of its own, whose axes tell how many pixels they are.  */
    Vector2 middle{0}, half{0};
    Vector2 right{1, 0}, up{0, 1};
    float radius = 0;
    float border = 0;     /* its width; of a shadow how far it has moved down */
    float blur = 0;       /* standard deviation */
    float clipRadius = 0; /* of clipRound */
    /*  Only what lies in both is seen: left, lower, right and upper edge, pixels. The axes
        of the first one can be turned.  */
    Vector4 clip{-endless, -endless, endless, endless}, clipRound = clip;
    /*  It fades out towards the edges of this box, over so many pixels at each.  */
    Vector4 fadeBox{0};
    std::array<uint8_t, 4> fadeWidths{};
    uint32_t top = 0, low = 0, edge = 0; /* colours, see Color::Bytes */
    std::array<uint16_t, 4> part{};      /* of a page of the atlas: left and upper edge, width, height */
    Kind kind = Kind::Shape;
    uint8_t layer = 0;     /* of the pages of its kind */
    uint16_t clipTurn = 0; /* 65536ths of a circle, anticlockwise */

    void SetTexture(uint32_t name) { part = {uint16_t(name), uint16_t(name >> 16)}; }
    uint32_t Texture() const { return kind == Kind::Texture ? part[0] | uint32_t(part[1]) << 16 : 0; }

    /*  Makes it fainter by itself, whatever lies below it.  */
    void Fade(float opacity) {
        for (uint32_t* const color : {&top, &low, &edge}) {
            const auto alpha = static_cast<uint32_t>(std::lround(static_cast<float>(*color >> 24) * opacity));
            *color = (*color & 0xFFFFFF) | alpha << 24;
        }
    }

    /*  What it covers, pixels.  */
    Area Bounds() const {
        const float beyond = kind == Kind::Shadow ? blur * 3 : 0;
        const Vector2 reach = glm::abs(right) * (half.x + beyond) + glm::abs(up) * (half.y + beyond);
        if (clipTurn != 0) return {middle - reach, middle + reach};
        return {glm::max(middle - reach, Vector2(clip)), glm::min(middle + reach, Vector2(clip.z, clip.w))};
    }
};
static_assert(sizeof(InterfaceQuad) == 124);

}
