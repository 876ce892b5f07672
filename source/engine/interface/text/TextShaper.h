/*  Turns a text into glyphs: takes out the marks for colours, finds the direction of each part and the font of each
    letter, joins and orders letters. All lengths are parts of the text's size, so one shaping serves every size.  */
#pragma once

#include "engine/interface/text/FontSet.h"
#include "engine/values/Color.h"

#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

struct ShapedGlyph {
    float advance = 0;
    float x = 0, y = 0; /* moved from its place, y upwards */
    GlyphId glyph = 0;
    uint8_t ink = 0; /* as in PlacedGlyph */
};

/*  A part of a text with one font and direction, in which no line ends: a word, a part of one, or a blank.  */
struct TextPiece {
    float width = 0;
    uint32_t first = 0, count = 0; /* glyphs, from left to right */
    FontId font = FontSet::noFont;
    uint8_t level = 0;     /* odd: from right to left; nested directions count upwards */
    bool blank = false;    /* vanishes where a line is broken */
    bool newLine = false;  /* ends the line and shows nothing */
    bool mayBegin = false; /* a line may be broken before it */
};

/*  Some of a text's pieces, as a line.  */
struct TextSpan {
    size_t from = 0, to = 0;
    float width = 0;
    bool broken = false; /* by its width: several blanks together count as one */
};

struct ShapedText {
    std::vector<TextPiece> pieces; /* in the order of reading */
    std::vector<ShapedGlyph> glyphs;
    std::vector<Color> inks;
    float width = 0; /* of its longest line, unbroken */
    int lines = 0;
    bool rightToLeft = false;

    std::span<const ShapedGlyph> GlyphsOf(const TextPiece& piece) const {
        return {glyphs.data() + piece.first, piece.count};
    }
};

class TextShaper {
public:
    explicit TextShaper(const FontSet& fonts);
    ~TextShaper();

    void SetLanguage(std::string_view code);
    const ScriptFonts& Fonts() const { return *own_; }

    ShapedText Shape(std::string_view text, FontRole role, bool marks);

private:
    struct Run;
    struct Work;
    void Read(std::string_view text, bool marks, std::vector<Color>& inks);
    void ShapeParagraph(size_t from, size_t to, FontRole role, ShapedText& into);
    void ShapeRun(const Run& run, ShapedText& into);
    void CutIntoPieces(const Run& run, ShapedText& into);
    void AddGlyphs(const Run& run, size_t from, size_t to, ShapedText& into);
    void ChooseFonts(size_t from, size_t to, const std::vector<FontId>& order);
    void ChooseScripts(size_t from, size_t to);
    void ChooseLevels(size_t from, size_t to, bool rightToLeft);

    const FontSet& fonts_;
    const ScriptFonts* own_;
    bool turns_ = false; /* the text has letters that run from right to left */
    std::unique_ptr<Work> work_;
};

}
