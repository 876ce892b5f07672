/*  Measures texts, makes them fit and sets them into lines of glyphs. Lengths are units of the canvas.

        TextBlock label{.text = "Collect", .style = fonts.Style("button")};
        texts.Measure(label).width                       // as wide as it likes to be
        const TextFit fit = texts.Fit(label, 120, 56);   // how it gives way: smaller, then broken, then cut
        texts.Set(label, fit, 120, 0.5f, layout);        // its glyphs, lines in the middle

    A text that does not fit shrinks by single units to its style's least size, then breaks into two lines, then ends
    with an ellipsis. Styles with a line height break first, and shrink when the height is given. A text with Arabic
    letters runs from right to left, every other from left to right.
    What was asked for lately is kept: asking again is a look-up and allocates nothing.  */
#pragma once

#include "engine/interface/text/FontSet.h"
#include "engine/interface/text/TextLayout.h"

#include <limits>
#include <memory>
#include <string_view>

namespace engine {

struct TextBlock {
    std::string_view text; /* "\n" begins a new line */
    TextStyle style;
    int lines = 0;     /* at most; 0 leaves it to the style */
    bool marks = true; /* <color=#RRGGBB> … </color> colours what it encloses */
};

struct TextSize {
    int width = 0, height = 0;
};

struct TextFit {
    float size = 0;      /* of the letters */
    int height = 0;      /* of all lines */
    bool breaks = false; /* at blanks, where the width ends */
    bool cut = false;    /* even so: it ends with an ellipsis */
    bool operator==(const TextFit&) const = default;
};

struct ShapedText;
struct TextSpan;
class LineSetter;
class ShapedTexts;

class Typesetter {
public:
    static constexpr float endless = std::numeric_limits<float>::infinity();

    /*  The fonts have to outlive it.  */
    explicit Typesetter(const FontSet& fonts, std::string_view language = "en");
    ~Typesetter();

    /*  This makes everything measured before out of date.  */
    void SetLanguage(std::string_view code);

    /*  The text unbroken and in full size.  */
    TextSize Measure(const TextBlock& block);
    TextFit Fit(const TextBlock& block, float width, float height = endless);
    /*  Fills a layout, whose memory is used again. Align is the place of the lines in the width: 0 left, 1 right.  */
    void Set(const TextBlock& block, const TextFit& fit, float width, float align, TextLayout& into);

private:
    struct Box {
        int width, height;
        int reach; /* of the widest line, even beyond the width that was given */
    };
    Box BrokenBox(const ShapedText& text, const TextStyle& style, float size, float width);

    const FontSet& fonts_;
    std::unique_ptr<ShapedTexts> texts_;
    std::unique_ptr<LineSetter> setter_;
    std::vector<TextSpan> lines_; /* of the text at hand; the memory is used again */
};

}
