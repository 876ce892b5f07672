/*  Paints single glyphs into small pictures, in the size in which they stand on the screen.  */
#pragma once

#include "engine/interface/text/FontSet.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

/*  How a glyph is drawn. All lengths are pixels of the screen.  */
struct GlyphLook {
    FontId font = 0;
    GlyphId glyph = 0;
    float size = 0;    /* of the letters */
    float outline = 0; /* makes it thicker by this much on all sides, with round corners */
    float shift = 0;   /* part of a pixel by which it stands to the right */
};

struct GlyphBitmap {
    int width = 0, height = 0;
    bool colored = false; /* four bytes a pixel: red, green, blue, alpha, colours multiplied by alpha; else coverage */
    float scale = 1;      /* pixels of the screen for one of the bitmap */
    float left = 0, top = 0; /* from the glyph's origin to the upper left corner, pixels of the screen, y downwards */
    std::vector<uint8_t> pixels; /* rows from top to bottom */
};

class GlyphPainter {
public:
    /*  The fonts have to outlive it.  */
    explicit GlyphPainter(const FontSet& fonts);
    ~GlyphPainter();

    /*  The bitmap's memory is used again. A glyph without ink, and one that cannot be read, has no width.  */
    void Paint(const GlyphLook& look, GlyphBitmap& into);

private:
    struct Faces;
    void PaintOutline(const GlyphLook& look, float stretch, GlyphBitmap& into);
    void PaintPicture(const GlyphLook& look, GlyphBitmap& into);

    const FontSet& fonts_;
    std::unique_ptr<Faces> faces_;
};

}
