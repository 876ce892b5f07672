/*
 * Turns a string into pieces of glyphs, measured in parts of the text's size. Shape has Read fill
 * Work with letters and inks, then goes paragraph by paragraph: each letter gets a font, a script
 * and a level, neighbours that agree in all three form a run, HarfBuzz shapes the run, and its
 * glyphs are cut into pieces where a line may break. The lists in Work share one index, the
 * letter's place, so no letter may be added or removed after Read. Work and turns_ are overwritten
 * by each call to Shape.
 */
#include "engine/interface/text/TextShaper.h"

#include "engine/values/Texts.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>
#include <optional>
#include <string>

namespace engine {

namespace {
constexpr char32_t pictureFollows = 0xFE0F; /* the letter before it is meant as a coloured picture */

/*  The colours that texts call by name.  */
constexpr std::pair<std::string_view, std::string_view> colorNames[] = {
    {"black", "#000000"},  {"blue", "#0000FF"}, {"brown", "#A52A2A"},  {"cyan", "#00FFFF"},   {"gray", "#808080"},
    {"green", "#008000"},  {"grey", "#808080"}, {"lime", "#00FF00"},   {"orange", "#FFA500"}, {"pink", "#FFC0CB"},
    {"purple", "#800080"}, {"red", "#FF0000"},  {"silver", "#C0C0C0"}, {"white", "#FFFFFF"},  {"yellow", "#FFFF00"},
};

std::optional<Color> ReadInk(std::string_view name) {
    for (const auto& [known, color] : colorNames)
        if (known == name) return Color::Parse(color);
    return Color::Parse(name);
}

// Decides whether a mark is a mark at all. A name that is empty or holds any other sign, such as a
// blank, makes Read leave the whole mark standing in the text as ordinary letters.
bool IsInkName(std::string_view name) {
    const auto isSign = [](char sign) {
        return sign == '#' || sign == '_' || (sign >= '0' && sign <= '9') || (sign >= 'a' && sign <= 'z') ||
               (sign >= 'A' && sign <= 'Z');
    };
    return !name.empty() && std::all_of(name.begin(), name.end(), isSign);
}

hb_unicode_general_category_t CategoryOf(char32_t letter) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), letter);
}

bool IsLetter(char32_t letter) {
    const auto category = CategoryOf(letter);
    // This relies on the order of HarfBuzz's enum, in which lowercase, modifier, other, titlecase
    // and uppercase letters follow each other without a gap.
    return category >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
           category <= HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER;
}

bool IsLetterOrDigit(char32_t letter) {
    const auto category = CategoryOf(letter);
    return IsLetter(letter) || (category >= HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER &&
                                category <= HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER);
}

/*  Accents, joiners and the like stand on the letter before them and share its font.  */
bool IsPartOfLetterBefore(char32_t letter) {
    const auto category = CategoryOf(letter);
    return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK || category == HB_UNICODE_GENERAL_CATEGORY_FORMAT;
}

/*  Some devices write an accented letter, or a Korean syllable, in pieces that no font has.  */
bool JoinsLetterBefore(char32_t letter, std::u32string& letters) {
    constexpr char32_t firstAccent = 0x300;
    hb_codepoint_t joined = 0;
    // On success the letter before is replaced and the list doesn't grow: e and U+0301 become the
    // single letter U+00E9. The caller must then add no ink either, or the lists would no longer
    // run side by side.
    if (letter < firstAccent || letters.empty() ||
        !hb_unicode_compose(hb_unicode_funcs_get_default(), letters.back(), letter, &joined))
        return false;
    letters.back() = joined;
    return true;
}

bool IsPlainDigit(char32_t letter) { return letter >= '0' && letter <= '9'; }

bool IsBreakingBlank(char32_t letter) {
    // The figure space U+2007 is left out because it must not break, and the no-break space U+00A0
    // isn't in the list for the same reason. U+200B has no width but still allows a break.
    return letter == ' ' || letter == 0x3000 || (letter >= 0x2000 && letter <= 0x200B && letter != 0x2007);
}

bool IsArabicOrHebrew(char32_t letter) { return letter >= 0x590 && letter <= 0x8FF; }

/*  Signs after which a line may end although no blank follows: fix-up, who?what.  */
bool EndsPartOfWord(char32_t letter) {
    constexpr std::u32string_view signs = U"-?\u2010\u2013\u2014\u2026\u061F";
    return signs.find(letter) != signs.npos;
}
}

/*  Letters of one font, script and direction, and the paragraph in which they stand.  */
struct TextShaper::Run {
    // Places in Work::letters, with each end one past the last letter. HarfBuzz counts clusters
    // from the paragraph's start, so paragraph has to be added to a cluster to find its letter.
    size_t from, to;
    size_t paragraph, paragraphEnd;
};

/*  Memory that is used again from text to text; the lists run side by side, one entry a letter.  */
struct TextShaper::Work {
    std::u32string letters;
    std::vector<uint8_t> inks;
    std::vector<FontId> fonts;
    std::vector<hb_script_t> scripts;
    std::vector<FriBidiLevel> levels;
    std::vector<FriBidiCharType> kinds;
    std::vector<FriBidiBracketType> brackets;
    std::vector<uint8_t> openInks;
    std::vector<hb_feature_t> features; /* what fonts do otherwise than by themselves */
    // Owned by Work and used for each run in turn, so the glyphs of a run must be copied out
    // before the next one is shaped.
    hb_buffer_t* buffer = hb_buffer_create();
    hb_language_t language = HB_LANGUAGE_INVALID;

    ~Work() { hb_buffer_destroy(buffer); }

    // Tells whether a line may begin with the letter at this place; from is the start of the
    // paragraph, whose first letter needs no break. A blank never begins a line, while the letter
    // after a blank may.
    bool MayBreakBefore(size_t at, size_t from) const {
        if (at == from || IsBreakingBlank(letters[at])) return false;
        if (IsBreakingBlank(letters[at - 1])) return true;
        if (!IsLetterOrDigit(letters[at]) || !EndsPartOfWord(letters[at - 1])) return false;
        // A sign ends a part of a word only when a letter or digit stands on both sides of it. In
        // fix-up a break is allowed before the u, but the 5 in -5 stays with its minus. Testing at
        // - 1 > from first keeps the look two letters back inside the paragraph.
        return at - 1 > from && IsLetterOrDigit(letters[at - 2]);
    }

    /*  Turns kerning off where a point or comma stands between digits: it would slip under them, and a price of 19.99
        would read 1999.  */
    void KeepPointsInNumbers(size_t from, size_t to, size_t paragraph) {
        features.clear();
        // Both bounds leave room for a neighbour on each side within the run. For 19.99 at the
        // start of a paragraph the point is letter 2, and kerning is switched off from cluster 1
        // up to, but not including, 3: the digit before the point and the point itself.
        for (size_t at = from + 1; at + 1 < to; ++at)
            if ((letters[at] == '.' || letters[at] == ',') && IsPlainDigit(letters[at - 1]) &&
                IsPlainDigit(letters[at + 1]))
                features.push_back({HB_TAG('k', 'e', 'r', 'n'), 0, static_cast<unsigned>(at - 1 - paragraph),
                                    static_cast<unsigned>(at + 1 - paragraph)});
    }
};

TextShaper::TextShaper(const FontSet& fonts)
    : fonts_(fonts)
    , own_(&fonts.ForLanguage("en"))
    , work_(std::make_unique<Work>()) {}

// Defined here because the unique_ptr can destroy Work only where that type is complete; the
// header merely declares it.
TextShaper::~TextShaper() = default;

void TextShaper::SetLanguage(std::string_view code) {
    own_ = &fonts_.ForLanguage(code);
    work_->language = hb_language_from_string(code.data(), static_cast<int>(code.size()));
}

ShapedText TextShaper::Shape(std::string_view text, FontRole role, bool marks) {
    ShapedText shaped;
    Read(text, marks, shaped.inks);
    const std::u32string& letters = work_->letters;
    // Found over the whole text before any paragraph is shaped, because ChooseLevels skips the
    // search for directions when it is false.
    turns_ = std::any_of(letters.begin(), letters.end(), IsArabicOrHebrew);
    // A friend's name doesn't turn the sentence in which it stands.
    const auto isOther = [](char32_t letter) { return IsLetter(letter) && !IsArabicOrHebrew(letter); };
    shaped.rightToLeft = turns_ && (own_->script == "arabic" || std::none_of(letters.begin(), letters.end(), isOther));
    for (size_t from = 0; from < letters.size();) {
        // Without a further line break find returns npos, and min turns that into the end of the
        // text. An empty paragraph still counts as a line, so two breaks in a row leave an empty
        // line between them, but a break at the very end starts no new one.
        const size_t to = std::min(letters.find(U'\n', from), letters.size());
        const size_t first = shaped.pieces.size();
        if (to > from) ShapeParagraph(from, to, role, shaped);
        float width = 0;
        for (size_t at = first; at < shaped.pieces.size(); ++at) width += shaped.pieces[at].width;
        shaped.width = std::max(shaped.width, width);
        ++shaped.lines;
        if (to < letters.size()) shaped.pieces.push_back({.newLine = true});
        from = to + 1;
    }
    return shaped;
}

/*  Takes the marks out and notes the colour of each letter. A colour that nobody knows changes nothing.  */
void TextShaper::Read(std::string_view text, bool marks, std::vector<Color>& inks) {
    constexpr std::string_view opens = "<color=", closes = "</color>";
    Work& work = *work_;
    work.letters.clear();
    work.inks.clear();
    // The stack of open colours starts with 0, the label's own colour, and a closing mark never
    // takes that last entry away. Surplus closing marks are therefore swallowed without effect.
    work.openInks.assign(1, 0);
    while (!text.empty()) {
        if (marks && text.starts_with(closes)) {
            if (work.openInks.size() > 1) work.openInks.pop_back();
            text.remove_prefix(closes.size());
            continue;
        }
        const size_t end = marks && text.starts_with(opens) ? text.find('>') : text.npos;
        const std::string_view name = end == text.npos ? "" : text.substr(opens.size(), end - opens.size());
        if (IsInkName(name)) {
            const auto ink = ReadInk(name);
            // Inks are numbered from 1, so the size after adding is the new colour's number: the
            // first colour gives 1. A number has to fit into a byte, so once 255 are stored,
            // further colours are not added and their letters get number 255.
            if (ink && inks.size() < 255) inks.push_back(*ink);
            // An unknown colour still pushes an entry, a copy of the current one, so that its
            // closing mark takes away this entry and not the colour around it.
            work.openInks.push_back(ink ? static_cast<uint8_t>(inks.size()) : work.openInks.back());
            text.remove_prefix(end + 1);
            continue;
        }
        const char32_t letter = TakeCharacter(text);
        // Other control characters are dropped before they reach a font, and a tab is turned into
        // a blank below. The line break stays, because Shape splits paragraphs at it.
        if (letter < ' ' && letter != '\n' && letter != '\t') continue;
        if (JoinsLetterBefore(letter, work.letters)) continue;
        work.letters += letter == '\t' ? U' ' : letter;
        work.inks.push_back(work.openInks.back());
    }
}

void TextShaper::ShapeParagraph(size_t from, size_t to, FontRole role, ShapedText& into) {
    // Levels, fonts and scripts must all be known before the runs are formed, since a run ends
    // where any of them changes. HarfBuzz shapes a buffer with a single font, script and
    // direction.
    ChooseFonts(from, to, (*own_)[role]);
    ChooseScripts(from, to);
    ChooseLevels(from, to, into.rightToLeft);
    const Work& work = *work_;
    const auto isSame = [&work](size_t a, size_t b) {
        return work.fonts[a] == work.fonts[b] && work.scripts[a] == work.scripts[b] && work.levels[a] == work.levels[b];
    };
    for (size_t start = from; start < to;) {
        size_t end = start + 1;
        while (end < to && isSame(start, end)) ++end;
        ShapeRun({start, end, from, to}, into);
        start = end;
    }
}

void TextShaper::ChooseFonts(size_t from, size_t to, const std::vector<FontId>& order) {
    Work& work = *work_;
    work.fonts.resize(work.letters.size());
    const auto has = [this](FontId font, char32_t letter) {
        return font != FontSet::noFont && fonts_[font].Glyph(letter) != 0;
    };
    const auto choose = [&](char32_t letter) {
        for (const FontId font : order)
            if (has(font, letter)) return font;
        // When no font has the letter the first one is taken, so the letter still gets a glyph,
        // the font's sign for a missing one. Only an empty list leads to noFont.
        return order.empty() ? FontSet::noFont : order.front();
    };
    for (size_t at = from; at < to; ++at) {
        const char32_t letter = work.letters[at];
        // A picture needs both the selector after it and a glyph in the picture font. The selector
        // is itself a mark, so it then takes the font of the letter before it and doesn't split
        // the run.
        const bool isPicture = at + 1 < to && work.letters[at + 1] == pictureFollows && has(fonts_.Pictures(), letter);
        const bool follows = at > from && IsPartOfLetterBefore(letter);
        work.fonts[at] = isPicture ? fonts_.Pictures() : follows ? work.fonts[at - 1] : choose(letter);
    }
}

/*  Blanks, digits and signs belong to the script before them, at the beginning to the one that follows.  */
void TextShaper::ChooseScripts(size_t from, size_t to) {
    Work& work = *work_;
    work.scripts.resize(work.letters.size());
    hb_script_t current = HB_SCRIPT_COMMON;
    size_t open = from;
    for (size_t at = from; at < to; ++at) {
        const hb_script_t own = hb_unicode_script(hb_unicode_funcs_get_default(), work.letters[at]);
        const bool isReal = own != HB_SCRIPT_COMMON && own != HB_SCRIPT_INHERITED && own != HB_SCRIPT_UNKNOWN;
        // The first real script is also given to everything before it: in "12 abc" the digits and
        // the blank wait as open until the a makes them Latin. This happens once a paragraph,
        // since current is never common again; a paragraph without a real script stays common.
        if (isReal && current == HB_SCRIPT_COMMON)
            for (; open < at; ++open) work.scripts[open] = own;
        if (isReal) current = own;
        work.scripts[at] = current;
    }
}

void TextShaper::ChooseLevels(size_t from, size_t to, bool rightToLeft) {
    Work& work = *work_;
    // This resets the levels of the whole text, which does no harm to earlier paragraphs because
    // their runs are shaped already. Level 0 everywhere means left to right.
    work.levels.assign(work.letters.size(), 0);
    if (!turns_) return;
    const auto count = static_cast<FriBidiStrIndex>(to - from);
    const auto* const letters = reinterpret_cast<const FriBidiChar*>(work.letters.data() + from);
    work.kinds.resize(to - from);
    work.brackets.resize(to - from);
    fribidi_get_bidi_types(letters, count, work.kinds.data());
    // The bracket types are worked out from the kinds, so the call above has to come first.
    fribidi_get_bracket_types(letters, count, work.kinds.data(), work.brackets.data());
    FriBidiParType base = rightToLeft ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_LTR;
    FriBidiLevel* const levels = work.levels.data() + from;
    // FriBidi returns 0 when it fails. The paragraph then gets one flat level, 1 for right to left
    // or 0 for left to right, and is shaped without nested directions.
    if (!fribidi_get_par_embedding_levels_ex(work.kinds.data(), work.brackets.data(), count, &base, levels))
        std::fill_n(levels, count, static_cast<FriBidiLevel>(rightToLeft));
}

void TextShaper::ShapeRun(const Run& run, ShapedText& into) {
    Work& work = *work_;
    hb_buffer_t* const buffer = work.buffer;
    hb_buffer_clear_contents(buffer);
    const FontId font = work.fonts[run.from];
    // Without a font the buffer stays empty, and the run still yields its pieces, with no glyphs
    // and no width.
    if (font != FontSet::noFont) {
        /* the letters around it are told too: Arabic letters join across the ends of a run */
        const auto* const letters = reinterpret_cast<const uint32_t*>(work.letters.data() + run.paragraph);
        hb_buffer_add_utf32(buffer, letters, static_cast<int>(run.paragraphEnd - run.paragraph),
                            static_cast<unsigned>(run.from - run.paragraph), static_cast<int>(run.to - run.from));
        hb_buffer_set_direction(buffer, work.levels[run.from] & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, work.scripts[run.from]);
        hb_buffer_set_language(buffer, work.language);
        work.KeepPointsInNumbers(run.from, run.to, run.paragraph);
        hb_shape(fonts_[font].Shaping(), buffer, work.features.data(), static_cast<unsigned>(work.features.size()));
    }
    CutIntoPieces(run, into);
}

/*  Pieces follow each other in the order of reading, the glyphs inside each go from left to right.  */
void TextShaper::CutIntoPieces(const Run& run, ShapedText& into) {
    const Work& work = *work_;
    // HarfBuzz delivers glyphs from left to right even for a right to left run, so the first
    // letters are then at the right end. Pieces are taken from that end: with clusters 4 3 2 1 0
    // and a first piece of letters 0 and 1, right goes from 5 to 3 and the piece gets glyphs 3 and
    // 4.
    const bool rightToLeft = work.levels[run.from] & 1;
    unsigned left = 0, right = 0; /* glyphs that are in no piece yet */
    const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(work.buffer, &right);
    const auto endsBefore = [&](unsigned glyph, size_t letter) {
        return run.paragraph + glyphs[glyph].cluster < letter;
    };

    for (size_t start = run.from, end = start; start < run.to; start = end) {
        const bool blank = IsBreakingBlank(work.letters[start]);
        const auto goesOn = [&](size_t at) {
            return !IsBreakingBlank(work.letters[at]) && !work.MayBreakBefore(at, run.paragraph);
        };
        // A blank is a piece by itself, even beside other blanks, so that line breaking can drop
        // it. Any other piece takes at least one letter and goes on to the next blank, possible
        // break or end of the run.
        do ++end;
        while (!blank && end < run.to && goesOn(end));

        // A piece that begins only because the font or direction changed inside a word has
        // mayBegin false, and BreakLines keeps it with the piece before.
        into.pieces.push_back({.font = work.fonts[start],
                               .level = static_cast<uint8_t>(work.levels[start]),
                               .blank = blank,
                               .mayBegin = work.MayBreakBefore(start, run.paragraph)});
        const unsigned first = left, last = right;
        if (rightToLeft) {
            while (right > left && endsBefore(right - 1, end)) --right;
            AddGlyphs(run, right, last, into);
        } else {
            while (left < right && endsBefore(left, end)) ++left;
            AddGlyphs(run, first, left, into);
        }
    }
}

/*  Gives glyphs of a run to the last piece.  */
void TextShaper::AddGlyphs(const Run& run, size_t from, size_t to, ShapedText& into) {
    // The piece must have been added just before, because its width is summed up here from the
    // advances. It stays empty if its letters were merged into a glyph of an earlier piece.
    TextPiece& piece = into.pieces.back();
    piece.first = static_cast<uint32_t>(into.glyphs.size());
    piece.count = static_cast<uint32_t>(to - from);
    if (from == to) return;
    const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(work_->buffer, nullptr);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(work_->buffer, nullptr);
    const float unit = fonts_[piece.font].Unit();
    const auto length = [unit](hb_position_t units) { return static_cast<float>(units) * unit; };
    for (size_t at = from; at < to; ++at) {
        const hb_glyph_position_t& place = places[at];
        into.glyphs.push_back({.advance = length(place.x_advance),
                               .x = length(place.x_offset),
                               .y = length(place.y_offset),
                               .glyph = static_cast<GlyphId>(glyphs[at].codepoint),
                               .ink = work_->inks[run.paragraph + glyphs[at].cluster]});
        piece.width += into.glyphs.back().advance;
    }
}

}
