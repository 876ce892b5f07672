/*
 * Measures texts, finds the size and line breaks with which they fit, and sets them as placed
 * glyphs. Measure, Fit and Set start from a cached ShapedText whose widths are parts of the size,
 * so trying another size needs new sums and breaks but no new shaping. Fit returns the decision
 * and Set carries it out, breaking the lines anew by the same rule, so it needs the block and
 * width that Fit was given. BrokenBox and Set both overwrite lines_.
 */
#include "engine/interface/text/Typesetter.h"

#include "engine/interface/text/LineSetter.h"
#include "engine/interface/text/ShapedTexts.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float shortTextLine = 1.15f; /* from line to line where the style says nothing */
constexpr float grain = 64;            /* lines stand on 64ths of a unit */
constexpr float noise = 0.001f;        /* of adding up single precision widths */

// The noise is taken off first so that a sum of 120.0005 stays 120 and doesn't become 121.
int RoundUp(float length) { return static_cast<int>(std::ceil(length - noise)); }

float LineHeight(const TextStyle& style, float size) {
    const float height = size * (style.line > 0 ? style.line : shortTextLine);
    // Rounds down to the grain: size 21 without a line height gives 24.15, which is 1545.6 grains,
    // so 1545 are kept and the result is 24.140625. The noise keeps a product just under a whole
    // grain from losing one.
    return std::floor(height * grain + noise) / grain;
}

int HeightOf(size_t lines, const TextStyle& style, float size) {
    return RoundUp(static_cast<float>(lines) * LineHeight(style, size));
}

/*  The lines as the text itself has them.  */
void SplitLines(const ShapedText& text, std::vector<TextSpan>& into) {
    into.clear();
    TextSpan line;
    for (const TextPiece& piece : text.pieces) {
        if (piece.newLine) {
            into.push_back(line);
            // The piece that ends a line belongs to no span, so the next one starts behind it.
            line = {line.to + 1, line.to + 1};
            continue;
        }
        line.width += piece.width;
        ++line.to;
    }
    if (line.to > line.from) into.push_back(line);
}

/*  Breaks the lines where the width ends, which is a part of the text's size. Blanks at the ends of lines vanish.  */
void BreakLines(const ShapedText& text, float width, std::vector<TextSpan>& into) {
    into.clear();
    const std::vector<TextPiece>& pieces = text.pieces;
    const auto begins = [](size_t at) { return TextSpan{.from = at, .to = at, .broken = true}; };
    TextSpan line = begins(0);
    float blank = 0; /* between the line and the next word */
    for (size_t at = 0; at < pieces.size();) {
        const TextPiece& piece = pieces[at];
        const bool isEmpty = line.to == line.from;
        // Blanks at the start of a line are skipped by beginning the line anew behind them. A line
        // end is pushed even when the line is empty, so empty lines keep their height.
        if (piece.newLine || (piece.blank && isEmpty)) {
            if (piece.newLine) into.push_back(line);
            line = begins(++at);
            blank = 0;
            continue;
        }
        if (piece.blank) {
            // The width is only remembered and is added once a word follows on the same line, so
            // blanks at the end count for nothing. It is replaced, not summed, which makes several
            // blanks as wide as the last.
            blank = piece.width;
            ++at;
            continue;
        }
        size_t end = at;
        float word = 0;
        // A word may consist of several pieces, for instance in two fonts, and is measured whole
        // before it is placed.
        do word += pieces[end++].width;
        while (end < pieces.size() && !pieces[end].mayBegin && !pieces[end].blank && !pieces[end].newLine);
        // A word wider than the whole line is still put on an empty line and sticks out; Fit
        // notices this by the reach.
        if (!isEmpty && line.width + blank + word > width) {
            into.push_back(line);
            line = begins(at);
            blank = 0;
        }
        line.width += blank + word;
        line.to = at = end;
        blank = 0;
    }
    if (line.to > line.from) into.push_back(line);
}
}

Typesetter::Typesetter(const FontSet& fonts, std::string_view language)
    : fonts_(fonts)
    , texts_(std::make_unique<ShapedTexts>(fonts))
    , setter_(std::make_unique<LineSetter>()) {
    SetLanguage(language);
}

Typesetter::~Typesetter() = default;

void Typesetter::SetLanguage(std::string_view code) { texts_->SetLanguage(code); }

TextSize Typesetter::Measure(const TextBlock& block) {
    const ShapedText& text = texts_->Get(block.text, block.style.font, block.marks);
    const float size = block.style.size;
    return {RoundUp(text.width * size), HeightOf(text.lines, block.style, size)};
}

Typesetter::Box Typesetter::BrokenBox(const ShapedText& text, const TextStyle& style, float size, float width) {
    BreakLines(text, (width + 1 / grain) / size, lines_);
    float widest = 0;
    for (const TextSpan& line : lines_) widest = std::max(widest, line.width * size);
    // Rounded up to the grain and then to the nearest unit: 120.01 becomes 120.015625 and then
    // 120, while the width of the box is 121.
    const float reach = std::ceil(widest * grain) / grain;
    return {RoundUp(widest), HeightOf(lines_.size(), style, size), static_cast<int>(std::lround(reach))};
}

TextFit Typesetter::Fit(const TextBlock& block, float width, float height) {
    const ShapedText& text = texts_->Get(block.text, block.style.font, block.marks);
    const TextStyle& style = block.style;
    const bool breaksFirst = style.line > 0 && block.lines != 1;
    float size = style.size;
    // Reads size anew at each call, so the loops below can change it and ask again.
    const auto fits = [&] { return static_cast<float>(RoundUp(text.width * size)) <= width; };
    if (!breaksFirst)
        while (size > style.least && !fits()) --size;
    const int unbroken = HeightOf(text.lines, style, size);
    if (block.lines == 1) return {size, unbroken, false, !fits()};
    if (fits() && (!breaksFirst || static_cast<float>(unbroken) <= height)) return {size, unbroken};

    const float lines = block.lines > 0 ? static_cast<float>(block.lines) : breaksFirst ? endless : 2;
    // The limit of lines becomes a height: two lines of 23 units give 2 * 23 + 1 = 47. A smaller
    // height from the caller wins, and with endless lines it is the only limit.
    const auto room = [&] { return std::min(height, lines * std::ceil(LineHeight(style, size)) + 1); };
    Box box = BrokenBox(text, style, size, width);
    const auto isTooWide = [&] { return static_cast<float>(box.reach) > width + 1; };
    const auto isTooHigh = [&](float by) { return static_cast<float>(box.height) > room() + by; };
    while (size > style.least && (isTooHigh(0) || isTooWide())) box = BrokenBox(text, style, --size, width);
    const float shown = std::min(static_cast<float>(box.height), room());
    return {size, static_cast<int>(shown), true, isTooHigh(1) || isTooWide()};
}

void Typesetter::Set(const TextBlock& block, const TextFit& fit, float width, float align, TextLayout& into) {
    // The ellipsis is asked for first, so that only one other request follows and both references
    // stay valid.
    const ShapedText& ellipsis = texts_->Get("…", block.style.font, false);
    const ShapedText& text = texts_->Get(block.text, block.style.font, block.marks);
    const float size = fit.size;
    if (fit.breaks)
        BreakLines(text, (width + 1 / grain) / size, lines_);
    else
        SplitLines(text, lines_);

    const float lineHeight = LineHeight(block.style, size);
    size_t count = lines_.size();
    // As many whole lines as the height holds, with one unit to spare as in Fit, and at least one:
    // height 47 and lines of 23 give 48 / 23, so two.
    if (fit.cut)
        count = std::clamp(static_cast<size_t>((static_cast<float>(fit.height) + 1) / lineHeight), size_t{1}, count);
    into.size = size;
    into.width = width;
    into.height = lineHeight * static_cast<float>(count);
    into.isSoft = block.style.font == FontRole::Display || block.style.font == FontRole::Logo;
    into.rightToLeft = text.rightToLeft;
    into.inks = text.inks;
    into.lines.clear();
    into.glyphs.clear();

    const std::vector<FontId>& order = texts_->Fonts()[block.style.font];
    const float base = order.empty() ? size : fonts_[order.front()].Base(size, lineHeight);
    for (size_t at = 0; at < count; ++at) {
        const bool isTooWide = lines_[at].width * size > width + 1;
        // The last line shown gets an ellipsis even if it is short, because text after it is left
        // out.
        const bool hasMore = at + 1 == count && count < lines_.size();
        setter_->Begin(text, lines_[at]);
        // The width is divided by the size because the line is still measured in parts of it until
        // Place.
        if (fit.cut && (isTooWide || hasMore)) setter_->Cut(ellipsis, width / size, text.rightToLeft);
        setter_->Place(base + lineHeight * static_cast<float>(at), align, into);
    }
}

}
