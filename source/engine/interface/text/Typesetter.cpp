#include "engine/interface/text/Typesetter.h"

#include "engine/interface/text/TextShaper.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <unordered_map>

namespace engine {

namespace {
constexpr float shortTextLine = 1.15f; /* from line to line where the style says nothing */
constexpr float grain = 64;            /* lines stand on 64ths of a unit */
constexpr float noise = 0.001f;        /* of adding up single precision widths */

int RoundUp(float length) { return static_cast<int>(std::ceil(length - noise)); }
float LineHeight(const TextStyle& style, float size) {
    const float height = size * (style.line > 0 ? style.line : shortTextLine);
    return std::floor(height * grain + noise) / grain;
}
}

/*  Shapes each text once. Two generations: when the young one is full it becomes the old one, and what was not asked for
    since then is forgotten. The last two texts asked for are always there.  */
class ShapedTexts {
public:
    explicit ShapedTexts(const FontSet& fonts)
        : shaper(fonts) {
        young_.reserve(most);
    }

    const ShapedText& Get(std::string_view text, FontRole role, bool marks) {
        const Asked asked{text, static_cast<uint8_t>(static_cast<int>(role) * 2 + marks)};
        if (const auto known = young_.find(asked); known != young_.end()) return known->second;
        if (young_.size() >= most) {
            old_.clear();
            std::swap(young_, old_);
            young_.reserve(most);
        }
        if (const auto known = old_.find(asked); known != old_.end())
            return young_.insert(old_.extract(known)).position->second;
        return young_.emplace(Key{std::string(text), asked.kind}, shaper.Shape(text, role, marks)).first->second;
    }
    void Forget() {
        young_.clear();
        old_.clear();
    }

    TextShaper shaper;

private:
    static constexpr size_t most = 2000;
    struct Asked {
        std::string_view text;
        uint8_t kind;
    };
    struct Key {
        std::string text;
        uint8_t kind;
        operator Asked() const { return {text, kind}; }
    };
    struct Hash {
        using is_transparent = void;
        size_t operator()(const Asked& asked) const { return std::hash<std::string_view>()(asked.text) + asked.kind; }
    };
    struct Same {
        using is_transparent = void;
        bool operator()(const Asked& a, const Asked& b) const { return a.kind == b.kind && a.text == b.text; }
    };
    std::unordered_map<Key, ShapedText, Hash, Same> young_, old_;
};

Typesetter::Typesetter(const FontSet& fonts, std::string_view language)
    : fonts_(fonts)
    , texts_(std::make_unique<ShapedTexts>(fonts)) {
    SetLanguage(language);
}

Typesetter::~Typesetter() = default;

void Typesetter::SetLanguage(std::string_view code) {
    texts_->shaper.SetLanguage(code);
    texts_->Forget();
}

/*  Cuts a text into lines for a width in parts of its size. With an endless one they end only where the text says so, and
    keep their blanks; else blanks at the ends of lines vanish, and several together are one.  */
void Typesetter::BreakLines(const ShapedText& text, float width) {
    lines_.clear();
    const std::vector<TextPiece>& pieces = text.pieces;
    const bool breaks = width < endless;
    Line line;
    float blanks = 0;
    const auto end = [&](size_t next) {
        lines_.push_back(line);
        line = {next, next, 0};
        blanks = 0;
    };
    for (size_t at = 0; at < pieces.size(); ++at) {
        const TextPiece& piece = pieces[at];
        if (piece.newLine) {
            end(at + 1);
            continue;
        }
        if (breaks && piece.blank) {
            if (line.to == line.from)
                line = {at + 1, at + 1, 0};
            else if (blanks == 0)
                blanks = piece.width;
            continue;
        }
        if (breaks && piece.mayBegin && line.to > line.from) {
            float word = piece.width;
            for (size_t next = at + 1; next < pieces.size(); ++next) {
                const TextPiece& part = pieces[next];
                if (part.blank || part.newLine || part.mayBegin) break;
                word += part.width;
            }
            if (line.width + blanks + word > width) end(at);
        }
        line.width += blanks + piece.width;
        line.to = at + 1;
        blanks = 0;
    }
    if (line.to > line.from) lines_.push_back(line);
}

/*  What a browser's box round the text measures: whole units, lines at even distances.  */
Typesetter::Box Typesetter::BoxOf(const ShapedText& text, const TextStyle& style, float size, float width) {
    BreakLines(text, width / size);
    float widest = 0;
    for (const Line& line : lines_) widest = std::max(widest, line.width * size);
    const int height = RoundUp(static_cast<float>(lines_.size()) * LineHeight(style, size));
    return {RoundUp(widest), height, static_cast<int>(std::lround(std::ceil(widest * grain) / grain))};
}

const ShapedText& Typesetter::Shaped(const TextBlock& block) {
    return texts_->Get(block.text, block.style.font, block.marks);
}

TextSize Typesetter::Measure(const TextBlock& block) {
    const Box box = BoxOf(Shaped(block), block.style, block.style.size);
    return {box.width, box.height};
}

TextFit Typesetter::Fit(const TextBlock& block, float width, float height) {
    const ShapedText& text = Shaped(block);
    const TextStyle& style = block.style;
    const bool breaksFirst = style.line > 0 && block.lines != 1;
    float size = style.size;
    Box box = BoxOf(text, style, size);
    if (breaksFirst) {
        if (static_cast<float>(box.width) <= width && static_cast<float>(box.height) <= height)
            return {size, box.height};
    } else {
        while (size > style.least && static_cast<float>(box.width) > width) box = BoxOf(text, style, --size);
        const bool fits = static_cast<float>(box.width) <= width;
        if (fits || block.lines == 1) return {size, box.height, false, !fits};
    }

    const float lines = block.lines > 0 ? static_cast<float>(block.lines) : breaksFirst ? endless : 2;
    const auto most = [&] { return std::min(height, lines * std::ceil(LineHeight(style, size)) + 1); };
    const auto isWider = [&] { return static_cast<float>(box.reach) > width + 1; };
    box = BoxOf(text, style, size, width);
    while (size > style.least && (static_cast<float>(box.height) > most() || isWider()))
        box = BoxOf(text, style, --size, width);
    const float room = most();
    const auto high = static_cast<float>(box.height);
    return {size, static_cast<int>(std::min(high, room)), true, high > room + 1 || isWider()};
}

void Typesetter::CollectParts(const ShapedText& text, const Line& line, bool breaks) {
    parts_.clear();
    for (size_t at = line.from; at < line.to; ++at) {
        const TextPiece& piece = text.pieces[at];
        if (breaks && piece.blank && text.pieces[at - 1].blank) continue;
        parts_.push_back({&piece, text.glyphs.data() + piece.first, piece.count, piece.width, piece.level});
    }
}

/*  Takes glyphs off the end until the ellipsis has room, and puts it there.  */
void Typesetter::CutParts(const ShapedText& ellipsis, float width, bool rightToLeft) {
    const TextPiece& sign = ellipsis.pieces.front();
    float room = width - sign.width;
    size_t kept = 0;
    while (kept < parts_.size() && parts_[kept].width <= room) room -= parts_[kept++].width;
    if (kept < parts_.size()) {
        Part& last = parts_[kept];
        const bool fromRight = last.piece->RightToLeft();
        size_t count = 0;
        float taken = 0;
        while (count < last.count) {
            const float advance = last.glyphs[fromRight ? last.count - 1 - count : count].advance;
            if (taken + advance > room) break;
            taken += advance;
            ++count;
        }
        if (fromRight) last.glyphs += last.count - count;
        last.count = count;
        last.width = taken;
        parts_.resize(kept + 1);
    }
    while (!parts_.empty() && (parts_.back().piece->blank || parts_.back().count == 0)) parts_.pop_back();
    parts_.push_back({&sign, ellipsis.glyphs.data() + sign.first, sign.count, sign.width, rightToLeft});
}

/*  From the order of reading to that from left to right: what runs from right to left is turned round, the innermost
    direction first.  */
void Typesetter::PutInOrder() {
    const auto deeper = [](const Part& a, const Part& b) { return a.level < b.level; };
    const auto deepest = std::max_element(parts_.begin(), parts_.end(), deeper);
    for (int level = deepest == parts_.end() ? 0 : deepest->level; level > 0; --level) {
        const auto turns = [level](const Part& part) { return part.level >= level; };
        for (auto from = parts_.begin(); from != parts_.end();) {
            from = std::find_if(from, parts_.end(), turns);
            const auto to = std::find_if_not(from, parts_.end(), turns);
            std::reverse(from, to);
            from = to;
        }
    }
}

void Typesetter::Set(const TextBlock& block, const TextFit& fit, float width, float align, TextLayout& into) {
    const float size = fit.size;
    const ShapedText& ellipsis = texts_->Get("…", block.style.font, false);
    const ShapedText& text = Shaped(block);
    BreakLines(text, fit.breaks ? width / size : endless);

    const float lineHeight = LineHeight(block.style, size);
    const size_t room =
        fit.cut ? static_cast<size_t>((static_cast<float>(fit.height) + 1) / lineHeight) : lines_.size();
    const size_t count = std::min(lines_.size(), std::max<size_t>(room, 1));
    const ScriptFonts& fonts = texts_->shaper.Fonts();
    into.size = size;
    into.width = width;
    into.height = lineHeight * static_cast<float>(count);
    into.soft = block.style.font == FontRole::Display ? fonts.soft * size : 0;
    into.inks = text.inks;
    into.lines.clear();
    into.glyphs.clear();

    float base = BaseOf(block.style, size);
    for (size_t at = 0; at < count; ++at, base += lineHeight) {
        CollectParts(text, lines_[at], fit.breaks);
        const bool isTooWide = lines_[at].width * size > width + 1;
        if (fit.cut && (isTooWide || (at + 1 == count && count < lines_.size())))
            CutParts(ellipsis, width / size, text.rightToLeft);
        PutInOrder();
        PlaceParts(base, align, into);
    }
}

/*  The line's base below its upper edge: letters stand in the middle of a line, on whole units.  */
float Typesetter::BaseOf(const TextStyle& style, float size) const {
    const std::vector<FontId>& order = texts_->shaper.Fonts()[style.font];
    if (order.empty()) return size;
    const float above = std::round(fonts_[order.front()].Ascent() * size);
    const float below = std::round(fonts_[order.front()].Descent() * size);
    return std::floor((LineHeight(style, size) - above - below) / 2) + above;
}

void Typesetter::PlaceParts(float base, float align, TextLayout& into) {
    TextLine line{.base = base, .first = into.glyphs.size()};
    for (const Part& part : parts_) line.width += part.width * into.size;
    line.x = (into.width - line.width) * align;
    float x = line.x;
    for (const Part& part : parts_) {
        for (const ShapedGlyph& glyph : std::span(part.glyphs, part.count)) {
            if (!part.piece->blank)
                into.glyphs.push_back(
                    {x + glyph.x * into.size, base - glyph.y * into.size, glyph.glyph, part.piece->font, glyph.ink});
            x += glyph.advance * into.size;
        }
    }
    line.count = into.glyphs.size() - line.first;
    into.lines.push_back(line);
}

}
