/*  One font file. It stays mapped into memory; letters are looked up and shaped straight from there, and whoever draws
    glyphs reads the same bytes.  */
#pragma once

#include "engine/values/Maths.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct hb_font_t;

namespace engine {

/*  A font's place in its FontSet.  */
using FontId = uint8_t;
using GlyphId = uint16_t;

class Font {
public:
    /*  None when the file is no font.  */
    static std::unique_ptr<Font> Open(const std::string& file);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    /*  0 when the font lacks it.  */
    GlyphId Glyph(char32_t letter) const;
    GlyphId Glyph(std::string_view name) const;

    /*  Where the letters stand below the upper edge of a line: in its middle, on whole units.  */
    float Base(float size, float lineHeight) const;
    /*  The origin of a glyph that stands alone in the middle of a square. Icons have the size of their square, coloured
        pictures 0.8 of it.  */
    Vector2 PlaceInSquare(GlyphId glyph, float size, float square) const;
    float Unit() const { return unit_; } /* of the positions that shaping gives */
    hb_font_t* Shaping() const { return font_; }
    std::span<const char> Bytes() const;

private:
    explicit Font(hb_font_t* font);
    hb_font_t* font_;
    float unit_, ascent_, descent_; /* parts of the size */
};

}
