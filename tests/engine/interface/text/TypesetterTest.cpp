/*
 * Checks how texts become lines of placed glyphs, and which fonts supply them. Measure tells the
 * size of a block, Fit chooses how it goes into a box, and Set places the glyphs by that fit in a
 * TextLayout. A glyph is only a number within its font, so the tests recognise letters by asking
 * the same font for them again.
 */
#include "engine/interface/text/Typesetter.h"

#include "TestFonts.h"
#include "engine/Log.h"
#include "engine/LogLines.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace engine {
namespace {

/*  A text as it is seen from left to right: letters that the given text has in a font keep
    their shape, joined ones are "~".  */
std::string Seen(const TextLayout& layout, std::string_view text) {
    // Sorted by x alone, so the result can be read only for a text in a single line.
    std::vector<PlacedGlyph> glyphs = layout.glyphs;
    std::sort(glyphs.begin(), glyphs.end(), [](const auto& a, const auto& b) { return a.x < b.x; });
    std::string seen;
    for (const PlacedGlyph& glyph : glyphs) {
        char found = '~';
        // Bytes of Arabic letters are negative where char is signed, so just the ASCII letters
        // after the space are looked up.
        for (const char letter : text)
            if (letter > ' ' && TestFonts()[glyph.font].Glyph(static_cast<char32_t>(letter)) == glyph.glyph)
                found = letter;
        // Neighbouring joined glyphs become a single "~", so the tests need not know how many
        // glyphs a word takes.
        if (found != '~' || !seen.ends_with('~')) seen += found;
    }
    return seen;
}

TextLayout SetWhole(Typesetter& texts, const TextBlock& block) {
    TextLayout layout;
    // The fit is written by hand with the style's own size, so the text is not shrunk to the width
    // as Fit might do.
    texts.Set(block, {.size = block.style.size}, 1000, 0, layout);
    return layout;
}

/*  Widths, heights and sizes as a browser has them that draws the same text by the same rules.  */
TEST(Typesetter, FitsTextsAsDesignersSeeThem) {
    std::string language;
    std::unique_ptr<Typesetter> texts;
    const Json cases = Json::ReadFile("tests/engine/interface/text/measured.json");
    ASSERT_GT(cases.Size(), 0u);
    // A case holds language, style, text, lines, width and height, then the expected results: two
    // numbers for Measure and four values for Fit.
    for (const Json& line : cases.Elements()) {
        SCOPED_TRACE(line.Write());
        // A typesetter serves all neighbouring cases of one language; the assignment within the
        // call remembers which one that is.
        if (!texts || language != line[0].Text())
            texts = std::make_unique<Typesetter>(TestFonts(), language = line[0].Text());
        const TextBlock block{.text = line[2].Text(),
                              .style = TestFonts().Style(line[1].Text()),
                              .lines = static_cast<int>(line[3].Whole())};
        // A height of 0 in the file means that the text may grow downwards without end.
        const float width = line[4].Float(), height = line[5].Whole() > 0 ? line[5].Float() : Typesetter::endless;
        const Json& expected = line[6];
        EXPECT_NEAR(texts->Measure(block).width, expected[0].Whole(), 1);
        EXPECT_EQ(texts->Measure(block).height, expected[1].Whole());
        const TextFit fit{expected[2].Float(), static_cast<int>(expected[3].Whole()), expected[4].Flag(),
                          expected[5].Flag()};
        EXPECT_EQ(texts->Fit(block, width, height), fit);
    }
}

/*  Fonts draw a point under the slope of a 9, where nobody sees it.  */
TEST(Typesetter, LeavesPointsInNumbersTheirPlace) {
    Typesetter texts(TestFonts());
    const auto widthOf = [&](std::string_view text, std::string_view style) {
        TextBlock block{.text = text, .style = TestFonts().Style(style)};
        // At size 100 a point pulled in by three hundredths of the size moves 3 units, more than
        // the 2 allowed below.
        block.style.size = 100;
        return texts.Measure(block).width;
    };
    for (const char* const style : {"heading", "body"})
        for (const std::string_view number : {"9.9", "7,7", "4.0"}) {
            float apart = 0;
            // A sign measured alone has no neighbour to move towards, so the sum is the width of
            // the number without any kerning.
            for (size_t at = 0; at < number.size(); ++at) apart += widthOf(number.substr(at, 1), style);
            EXPECT_NEAR(widthOf(number, style), apart, 2) << style << ' ' << number;
        }
}

TEST(Typesetter, RunsFromRightToLeftWithArabicLetters) {
    Typesetter arabic(TestFonts(), "ar"), english(TestFonts(), "en");
    // Direction comes from the letters as well as from the language: "3 / 10" keeps its order even
    // in Arabic, but turns around between Arabic words. Brackets there are mirrored, so the one
    // that closes the text is seen as "(" at the far left. In the last case the language decides
    // on which side "Gym!" stands.
    const struct {
        std::string_view text, seen, seenInEnglish;
    } cases[] = {
        {"3 / 10", "3/10", "3/10"},
        {"24+", "24+", "24+"},
        {"عمر 24", "24~", "24~"},
        {"عمر 3 / 10 عمر", "~10/3~", "~10/3~"},
        {"عمر Big Gym (x3) عمر", "~BigGym(x3)~", "~BigGym(x3)~"},
        {"عمر (عمر)", "(~)~", "(~)~"},
        {"عمر 12% Gym!", "!Gym%12~", "12~%Gym!"},
    };
    for (const auto& [text, seen, seenInEnglish] : cases) {
        const TextBlock block{.text = text, .style = TestFonts().Style("body")};
        EXPECT_EQ(Seen(SetWhole(arabic, block), text), seen) << text;
        EXPECT_EQ(Seen(SetWhole(english, block), text), seenInEnglish) << text;
    }
}

TEST(Typesetter, ColorsWhatMarksEnclose) {
    Typesetter texts(TestFonts());
    struct Case {
        std::string_view text;
        bool marks;
        std::string_view inks; /* one for each glyph */
        // Ink 0, which glyphs outside of all marks have, is not counted here.
        size_t colors;
    };
    // In the first case b gets ink 1 and c ink 2, then d falls back to 1 and e to 0. An unknown
    // colour adds no ink but still takes its closing mark, so c stays 1 in the third case. A stray
    // closing mark vanishes, and an unclosed one colours up to the end. What is no proper mark
    // stays text: "<color=a b>" has eleven characters but ten glyphs, as the space gives none.
    const Case cases[] = {
        {"a<color=#FF0000>b<color=#00FF0080>c</color>d</color>e", true, "01210", 2},
        {"<color=green>a</color>b", true, "10", 1},
        {"<color=#FF0000>a<color=nobody>b</color>c", true, "111", 1},
        {"</color>a<color=red>b", true, "01", 1},
        {"<color=a b>", true, "0000000000", 0},
        {"<color=red>", false, "00000000000", 0},
        {"a<color=", true, "00000000", 0},
    };
    for (const Case& each : cases) {
        const TextLayout layout =
            SetWhole(texts, {.text = each.text, .style = TestFonts().Style("body"), .marks = each.marks});
        std::string inks;
        for (const PlacedGlyph& glyph : layout.glyphs) inks += static_cast<char>('0' + glyph.ink);
        EXPECT_EQ(inks, each.inks) << each.text;
        EXPECT_EQ(layout.inks.size(), each.colors) << each.text;
    }
}

TEST(Typesetter, EndsWithAnEllipsisWhatDoesNotFit) {
    struct Case {
        std::string_view text;
        int lines;
        float width, height;
        size_t shown;
        bool signIsLeft;
    };
    // Where lines is 0 only the box sets the limit: the second text fills two lines within a
    // height of 40, while the long word is cut in its single line.
    const Case cases[] = {
        {"Nobody reads such a long line", 1, 90, 40, 1, false},
        {"Nobody reads such a long text in two lines", 0, 90, 40, 2, false},
        {"Extraordinarilylongword", 0, 60, 40, 1, false},
        {"نرتب الوسائد ونفتح النادي الرياضي", 1, 90, 40, 1, true},
    };
    // Arabic for all cases, so the English ones also show that the sign's side follows the text
    // and not the language.
    Typesetter texts(TestFonts(), "ar");
    for (const Case& each : cases) {
        SCOPED_TRACE(each.text);
        const TextBlock block{.text = each.text, .style = TestFonts().Style("heading"), .lines = each.lines};
        const TextFit fit = texts.Fit(block, each.width, each.height);
        ASSERT_TRUE(fit.cut);
        TextLayout layout;
        texts.Set(block, fit, each.width, 1, layout);
        ASSERT_EQ(layout.lines.size(), each.shown);
        const TextLine& last = layout.lines.back();
        EXPECT_LE(last.width, each.width);
        const auto from = layout.glyphs.begin() + static_cast<ptrdiff_t>(last.first);
        // The glyphs of a line run from left to right beginning at its first, so the end of an
        // Arabic text is the first of them and that of an English text the last.
        const PlacedGlyph sign = each.signIsLeft ? *from : *(from + static_cast<ptrdiff_t>(last.count) - 1);
        EXPECT_EQ(sign.glyph, TestFonts()[sign.font].Glyph(U'…'));
    }
}

TEST(Typesetter, RemembersTheRightTexts) {
    Typesetter texts(TestFonts());
    const TextStyle body = TestFonts().Style("body"), title = TestFonts().Style("title");
    const auto width = [&](const std::string& text, const TextStyle& style) {
        return texts.Measure({.text = text, .style = style}).width;
    };
    const int first = width("text 1", body);
    // The same text in another style must not be answered with the remembered width.
    EXPECT_NE(width("text 1", title), first);
    // Many other texts come between the two questions for "text 1", so the answer has to be right
    // whether it is still remembered or measured anew. Each string lives for one call only and the
    // block merely views it, so nothing may be remembered by its address.
    for (int count = 0; count < 5000; ++count) width("text " + std::to_string(count), body);
    EXPECT_EQ(width("text 1", body), first);
    EXPECT_EQ(width("text 4999", body), width("text 4999", body));
    texts.SetLanguage("ru");
    EXPECT_NE(width("text 1", title), first);
}

TEST(FontSet, FindsIconsByNameAndByLetter) {
    const Font& icons = TestFonts()[TestFonts().Icons()];
    // Glyph 0 is the one for whatever a font does not have.
    EXPECT_NE(icons.Glyph("star-circle"), 0);
    EXPECT_EQ(icons.Glyph("star-circle"), icons.Glyph(U'\uF4CF'));
    EXPECT_EQ(icons.Glyph("no such icon"), 0);
}

TEST(FontSet, WritesNamesFromAllOverTheWorld) {
    // One font of the list is enough for a letter; no single font has to know them all.
    for (const char32_t letter : std::u32string_view(U"王さ김สअதשΩЖ"))
        EXPECT_TRUE(std::ranges::any_of(TestFonts().ForLanguage("en")[FontRole::Strong],
                                        [letter](FontId font) { return TestFonts()[font].Glyph(letter) != 0; }))
            << std::hex << static_cast<uint32_t>(letter);
}

TEST(Typesetter, PutsTogetherWhatIsWrittenInPieces) {
    Typesetter texts(TestFonts(), "en");
    const auto glyphs = [&texts](std::string_view text) {
        return SetWhole(texts, {.text = text, .style = TestFonts().Style("body")}).glyphs;
    };
    // Seven Korean pieces have to become three syllables, and an e with a separate accent the same
    // glyph as the accented letter.
    for (const auto& [pieces, whole] :
         {std::pair("\u110B\u1175\u110C\u1175\u110B\u1173\u11AB", "이지은"), {"e\u0301", "é"}}) {
        ASSERT_EQ(glyphs(pieces).size(), glyphs(whole).size());
        EXPECT_EQ(glyphs(pieces).back().glyph, glyphs(whole).back().glyph);
    }
}

TEST(FontSet, LetsTheNextFontTakeThePlaceOfAMissingOne) {
    // Has to stand before the font sets, since they write the lines counted below while they are
    // made.
    LogLines log;
    const Json tokens = Json::ReadFile("look/interface/tokens.json");
    const FontSet onlyLato(tokens, {"/usr/share/fonts/truetype/lato"}), none(tokens, {"/nowhere"});
    const size_t count = tokens["fonts"]["packages"].Members().size();
    // The first set misses all packages but two, the second one all of them: 8 packages would give
    // 6 + 8 = 14 lines.
    EXPECT_EQ(log.lines.size(), count - 2 + count);
    EXPECT_NE(log.lines[0].find("fonts-comfortaa"), std::string::npos) << log.lines[0];

    EXPECT_GT(Typesetter(onlyLato).Measure({.text = "Gym", .style = onlyLato.Style("title")}).width, 20);
    Typesetter silent(none);
    const TextBlock block{.text = "Gym\nعمر", .style = none.Style("title")};
    TextLayout layout;
    // Without any font the line break still counts, so there are two lines with nothing in them.
    silent.Set(block, silent.Fit(block, 10), 10, 0, layout);
    EXPECT_EQ(layout.lines.size(), 2u);
    EXPECT_TRUE(layout.glyphs.empty());
}

}
}
