/*  Draws the simple things that the interface consists of: shapes, shadows, texts, single glyphs, pictures. It knows
    where units of a canvas lie among the pixels and what is seen of them, and puts everything into a list of quads.

        brush.Stand(toPixels, screen.Scale());
        brush.Draw(Shape{.box = rectangle.Bounds(), .radius = 18, .top = sky, .low = blue});
        brush.Draw(layout, corner, {.color = white});

    Lengths are units of the canvas, y points up. What stands upright and in its usual size is put on whole pixels, so
    that its edges are sharp; what turns or grows moves smoothly.  */
#pragma once

#include "engine/drawing/interface/InterfaceQuad.h"
#include "engine/interface/text/GlyphAtlas.h"
#include "engine/values/Color.h"

#include <vector>

namespace engine {

struct PlacedGlyph;
struct TextLayout;

struct Shape {
    Area box;
    float radius = 0;
    Color top, low;
    float border = 0; /* width of a line inside the edge */
    Color edge{};
    float turn = 0; /* degrees clockwise, about its middle */
};

struct Shadow {
    float down = 0, blur = 0;
    Color color;
};

/*  How letters are filled, and what keeps them readable on a coloured ground.  */
struct Ink {
    Color color;
    float outline = 0, drop = 0; /* units: around them, and how far below them they stand once more */
    Color edge{};
};

struct IconGlyph {
    FontId font = 0;
    GlyphId glyph = 0;
    Vector2 middle{0};  /* of its square */
    float side = 0;     /* of the square */
    float size = 0;     /* of the glyph */
    Color top{}, low{}; /* over the whole square */
    float outline = 0;  /* makes it thicker by so much */
    float turn = 0;     /* degrees clockwise, about the middle */
};

class InterfaceBrush {
public:
    /*  Only what lies in both is seen, in pixels. Of several round corners the innermost count, unless those around cut
        them too; of boxes that are turned differently, the innermost.  */
    struct Clip {
        Area box{Vector2(-InterfaceQuad::endless), Vector2(InterfaceQuad::endless)}; /* along turned axes */
        uint16_t turn = 0;                                                           /* see InterfaceQuad */
        Area round = box;
        float radius = 0;
        Area bounds = box;  /* nothing is seen beyond it */
        Vector4 fadeBox{0}; /* these two as in InterfaceQuad */
        std::array<uint8_t, 4> fadeWidths{};
    };

    /*  The fonts and the atlas have to outlive it.  */
    InterfaceBrush(const FontSet& fonts, GlyphAtlas& atlas)
        : fonts_(fonts)
        , atlas_(atlas) {}

    /*  Where quads go from now on.  */
    void Begin(std::vector<InterfaceQuad>& into) { quads_ = &into; }
    /*  Where zero and the axes of an object's own space lie, and how many pixels its unit usually has.  */
    void Stand(const Matrix& toPixels, float usualScale);

    Clip clip;
    /*  From now on nothing is seen beyond a box of the object's own space.  */
    void ClipTo(const Area& box, float radius);
    /*  From now on everything fades out towards the edges of a box, over these widths: left, lower, right, upper. It
        replaces the fade before it.  */
    void FadeTo(const Area& box, const Vector4& widths);

    void Draw(const Shape& shape);
    void DrawRays(const Area& box, int count, const Color& inner, const Color& outer);
    void DrawShadow(const Area& box, float radius, const Shadow& shadow);
    /*  Draws a block of text, given its upper left corner.  */
    void Draw(const TextLayout& text, const Vector2& corner, const Ink& ink);
    void Draw(const IconGlyph& icon);
    /*  Draws a picture stretched over the box.  */
    void Draw(const GlyphPicture& picture, const Area& box, float radius = 0);
    void DrawTexture(uint32_t texture, const Area& box, float radius = 0);

    /*  Pixels for a unit in which pictures are made. It stays the same while a window springs open beyond its size:
        all its pictures would be made twice, and take the place of others in the atlas.  */
    float PictureScale() const;

private:
    struct Stance {
        Vector2 origin{0}, right{1, 0}, up{0, 1}; /* pixels */
        float usualScale = 1, scale = 1;
        float letterScale = 1; /* in which glyphs are drawn before they are turned or stretched */
        bool isAtRest = true;  /* upright and in its usual size */
    };
    Vector2 ToPixels(const Vector2& point) const {
        return stance_.origin + stance_.right * point.x + stance_.up * point.y;
    }
    Area Snapped(const Area& box) const;

    void DrawEdge(const TextLayout& text, const Vector2& corner, const Color& color, float outline);
    void DrawLetter(const TextLayout& text, const PlacedGlyph& glyph, const Vector2& corner, float outline,
                    const Color& color);
    float SoftEdge(const TextLayout& text, const PlacedGlyph& glyph) const;
    InterfaceQuad* DrawGlyph(const GlyphLook& look, const Vector2& pen, InterfaceQuad quad);
    void SetPicture(InterfaceQuad& quad, const GlyphPicture& picture) const;
    InterfaceQuad QuadOf(const Area& box) const;
    InterfaceQuad* Add(InterfaceQuad& quad);

    const FontSet& fonts_;
    GlyphAtlas& atlas_;
    std::vector<InterfaceQuad>* quads_ = nullptr;
    Stance stance_;
};

}
