/*
 * Sets one line of shaped text into a layout. Begin gathers its pieces in parts_, Cut may shorten
 * them to make room for an ellipsis, and Place puts them in order from left to right and appends
 * glyphs and line to the layout. Cut needs the order of reading, so it comes before Place. Widths
 * are parts of the size until Place multiplies them.
 */
#include "engine/interface/text/LineSetter.h"

#include <algorithm>

namespace engine {

// The parts point to the text's pieces, so the text has to live until Place is done.
void LineSetter::Begin(const ShapedText& text, const TextSpan& line) {
    parts_.clear();
    for (size_t at = line.from; at < line.to; ++at) {
        const TextPiece& piece = text.pieces[at];
        const bool isFurtherBlank = piece.blank && at > line.from && text.pieces[at - 1].blank;
        if (isFurtherBlank && line.broken) continue;
        parts_.push_back({&piece, text.GlyphsOf(piece), piece.width, piece.level});
    }
}

void LineSetter::Cut(const ShapedText& ellipsis, float width, bool rightToLeft) {
    const TextPiece& sign = ellipsis.pieces.front();
    // May be negative when the sign alone is too wide; then no other glyph is kept.
    float room = width - sign.width;
    size_t kept = 0;
    while (kept < parts_.size() && parts_[kept].width <= room) room -= parts_[kept++].width;
    if (kept < parts_.size()) {
        CutPart(parts_[kept], room);
        parts_.resize(kept + 1);
    }
    while (!parts_.empty() && (parts_.back().piece->blank || parts_.back().glyphs.empty())) parts_.pop_back();
    // Takes the level of the line's direction, so PutInOrder brings it to the end of reading: the
    // left edge when rightToLeft.
    parts_.push_back({&sign, ellipsis.GlyphsOf(sign), sign.width, rightToLeft});
}

/*  Keeps the glyphs that are read first.  */
void LineSetter::CutPart(Part& part, float width) {
    // Glyphs lie from left to right, so a part of odd level is read from its back. Of advances 3,
    // 2, 4 in a width of 6, the first two stay, or the last two from right to left.
    const std::span<const ShapedGlyph> all = part.glyphs;
    const bool rightToLeft = part.level & 1;
    size_t count = 0;
    part.width = 0;
    for (; count < all.size(); ++count) {
        const float advance = all[rightToLeft ? all.size() - 1 - count : count].advance;
        if (part.width + advance > width) break;
        part.width += advance;
    }
    part.glyphs = rightToLeft ? all.last(count) : all.first(count);
}

/*  Leads from the order of reading to that from left to right: what runs from right to left is turned round, the
    innermost direction first.  */
void LineSetter::PutInOrder() {
    // Parts A B C D of levels 0 1 2 2 become A B D C at level 2, then A C D B at level 1.
    int deepest = 0;
    for (const Part& part : parts_) deepest = std::max<int>(deepest, part.level);
    for (int level = deepest; level > 0; --level) {
        const auto turns = [level](const Part& part) { return part.level >= level; };
        for (auto from = parts_.begin(); from != parts_.end();) {
            from = std::find_if(from, parts_.end(), turns);
            const auto to = std::find_if_not(from, parts_.end(), turns);
            std::reverse(from, to);
            from = to;
        }
    }
}

void LineSetter::Place(float base, float align, TextLayout& into) {
    PutInOrder();
    const float size = into.size;
    TextLine line{.base = base, .first = into.glyphs.size()};
    for (const Part& part : parts_) line.width += part.width * size;
    // In a width of 200, a line of 120 starts at 0, 40 or 80 for an align of 0, 0.5 or 1.
    line.x = (into.width - line.width) * align;
    float x = line.x;
    for (const Part& part : parts_) {
        for (const ShapedGlyph& glyph : part.glyphs) {
            const PlacedGlyph placed{x + glyph.x * size, base - glyph.y * size, glyph.glyph, part.piece->font,
                                     glyph.ink};
            // Blanks are not drawn but still move x on.
            if (!part.piece->blank) into.glyphs.push_back(placed);
            x += glyph.advance * size;
        }
    }
    line.count = into.glyphs.size() - line.first;
    into.lines.push_back(line);
}

}
