/*  Sets one line of a shaped text: cuts it where it is too long, puts its pieces in the order in which they are
    seen, and places their glyphs.  */
#pragma once

#include "engine/interface/text/TextLayout.h"
#include "engine/interface/text/TextShaper.h"

#include <vector>

namespace engine {

class LineSetter {
public:
    /*  Widths are parts of the text's size until the line is placed.  */
    void Begin(const ShapedText& text, const TextSpan& line);
    /*  Takes glyphs off the end until the ellipsis has room, and puts it there.  */
    void Cut(const ShapedText& ellipsis, float width, bool rightToLeft);
    /*  Adds the line to a layout whose size and width are known.  */
    void Place(float base, float align, TextLayout& into);

private:
    /*  Some glyphs of a piece.  */
    struct Part {
        const TextPiece* piece;
        std::span<const ShapedGlyph> glyphs;
        float width;
        uint8_t level;
    };
    static void CutPart(Part& part, float width);
    void PutInOrder();

    std::vector<Part> parts_; /* in the order of reading; the memory is used again */
};

}
