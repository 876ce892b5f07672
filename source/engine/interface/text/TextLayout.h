/*  A text as it is drawn: glyphs with their places, from the upper left corner of the text's block, y downwards.  */
#pragma once

#include "engine/interface/text/Font.h"
#include "engine/values/Color.h"

#include <vector>

namespace engine {

struct PlacedGlyph {
    float x = 0, y = 0; /* its origin, on the line's base */
    GlyphId glyph = 0;
    FontId font = 0;
    uint8_t ink = 0; /* 0: the label's own colour, else a place in TextLayout::inks, from 1 */
};

struct TextLine {
    float x = 0, width = 0;
    float base = 0;
    size_t first = 0, count = 0; /* glyphs */
};

struct TextLayout {
    float size = 0;              /* of the letters */
    float width = 0, height = 0; /* of the block */
    bool isSoft = false;         /* the letters get an outline in their own colour, see FontSet::Softness */
    bool rightToLeft = false;    /* what is typed next lands at the left */
    std::vector<TextLine> lines;
    std::vector<PlacedGlyph> glyphs;
    std::vector<Color> inks;
};

}
