/*
 * Compares what a glyph atlas keeps on its pages with what a painter draws for the same look. The
 * atlas answers a look with a page and a place, and each picture asked for after BeginRound has to
 * stay whole until the frame's last one is in. The painter is also tested alone, with huge, empty
 * and outlined glyphs.
 */
#include "engine/interface/text/GlyphAtlas.h"

#include "TestFonts.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

/*  Whether a page shows exactly what the painter draws.  */
bool IsWhole(const GlyphAtlas& atlas, const GlyphPicture& picture, const GlyphBitmap& bitmap) {
    const size_t depth = atlas.IsColored(picture.page) ? 4 : 1;
    if (picture.width != bitmap.width || picture.height != bitmap.height || (depth == 4) != bitmap.colored)
        return false;
    for (size_t y = 0; y < picture.height; ++y) {
        // Offsets count bytes, four for a pixel on a coloured page. Rows of a page are pageSize
        // pixels apart, those of the bitmap lie close together: a coloured picture 20 wide has 80
        // bytes in a row, and its bitmap's row 3 starts at byte 240.
        const size_t at = ((picture.y + y) * GlyphAtlas::pageSize + picture.x) * depth, length = picture.width * depth;
        const uint8_t* const row = atlas.Pixels(picture.page).data() + at;
        if (!std::equal(row, row + length, bitmap.pixels.data() + y * length)) return false;
    }
    return true;
}

TEST(GlyphAtlas, KeepsAllPicturesOfAFrameWhileOldOnesMakeRoom) {
    GlyphAtlas atlas(TestFonts());
    GlyphPainter painter(TestFonts());
    GlyphBitmap bitmap;
    size_t pages = 0;
    for (int frame = 0; frame < 12; ++frame) {
        atlas.BeginRound();
        // Compared only once the whole frame is asked for, as a later picture could overwrite an
        // earlier one.
        std::vector<std::pair<GlyphLook, GlyphPicture>> drawn;
        for (int count = 0; count < 400; ++count) {
            // Four fonts with glyphs 30 to 129 give 400 looks, and the size grows from 20 to 119
            // over the frames, so none of these looks returns in a later frame.
            const GlyphLook look{.font = static_cast<FontId>(count % 4),
                                 .glyph = static_cast<GlyphId>(30 + count / 4),
                                 .size = 20.0f + 9 * static_cast<float>(frame)};
            drawn.emplace_back(look, atlas.Picture(look));
        }
        const GlyphLook emoji{
            .font = TestFonts().Pictures(), .glyph = TestFonts()[TestFonts().Pictures()].Glyph(U'🍎'), .size = 30};
        drawn.emplace_back(emoji, atlas.Picture(emoji));
        for (const auto& [look, picture] : drawn) {
            painter.Paint(look, bitmap);
            ASSERT_TRUE(bitmap.width == 0 || IsWhole(atlas, picture, bitmap))
                << "frame " << frame << ", glyph " << look.glyph;
        }
        pages = std::max(pages, atlas.PageCount());
    }
    EXPECT_LE(pages, 5u);
}

TEST(GlyphAtlas, TellsWhatIsNew) {
    GlyphAtlas atlas(TestFonts());
    const GlyphLook look{.glyph = 40, .size = 30};
    const GlyphPicture picture = atlas.Picture(look);
    EXPECT_GT(picture.x, 0) << "its left edge would be seen twice";
    EXPECT_GT(picture.y, 0);
    // Taking the changes also forgets them, so the same look asked for again must leave nothing to
    // report.
    const AtlasRegion changed = atlas.TakeChanges(picture.page);
    EXPECT_EQ(changed.width, picture.width);
    EXPECT_EQ(changed.height, picture.height);
    atlas.Picture(look);
    EXPECT_TRUE(atlas.TakeChanges(picture.page).IsEmpty());
}

TEST(GlyphPainter, StretchesWhatIsTooLarge) {
    GlyphPainter painter(TestFonts());
    GlyphBitmap bitmap;
    for (const FontId font : {FontId{0}, TestFonts().Pictures()}) {
        const GlyphId glyph = TestFonts()[font].Glyph(font == 0 ? U'M' : U'🍎');
        painter.Paint({.font = font, .glyph = glyph, .size = 3000, .outline = font == 0 ? 100.0f : 0}, bitmap);
        EXPECT_GT(bitmap.width, 100);
        EXPECT_LE(bitmap.width, 512);
        // The bitmap stops at 512 and the scale makes up for it: at that width it has to be above
        // 4.88.
        EXPECT_GT(static_cast<float>(bitmap.width) * bitmap.scale, 2500);
    }
    painter.Paint({.font = 0, .glyph = TestFonts()[0].Glyph(U' '), .size = 20}, bitmap);
    EXPECT_EQ(bitmap.width, 0);
}

TEST(GlyphPainter, AnOutlinedIKeepsItsDot) {
    GlyphPainter painter(TestFonts());
    const FontId font = TestFonts().ForLanguage("ru")[FontRole::Display].front();
    GlyphBitmap i;
    for (const float size : {21.0f, 24.0f, 28.0f, 31.5f, 42.0f}) {
        painter.Paint({font, TestFonts()[font].Glyph(U'i'), size, TestFonts().Softness(font) * size}, i);
        uint8_t gap = 255; /* the lightest place on the way down through the letter's middle */
        // Skips the first and last row, whose faint edges would pass for the gap between dot and
        // stem.
        for (int y = 1; y < i.height - 1; ++y) gap = std::min(gap, i.pixels[y * i.width + i.width / 2]);
        EXPECT_LT(gap, 160) << size;
    }
}

}
}
