/*
 * Checks that pictures survive writing and reading, that cut-off data is refused, and that
 * shrinking takes the mean of each square.
 */
#include "engine/drawing/Image.h"

using namespace engine;

TEST(Images, GoThroughPngAndSurviveDamage) {
    Image image(4, 2);
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = 0x40302010u * uint32_t(i % 4) | 0xFF;
    const Bytes png = image.Write();
    const auto again = Image::Read(png);
    ASSERT_TRUE(again);
    EXPECT_EQ(again->width, 4);
    EXPECT_EQ(again->pixels, image.pixels);
    for (size_t length = 0; length + 12 < png.size(); length += 7) // the last twelve bytes only say that it ends
        EXPECT_FALSE(Image::Read(ByteView(png).first(length))) << length;
}

TEST(Images, BecomeSmallerByTheirMeans) {
    Image image(4, 2);
    // On the left 0x00, 0x10, 0x20 and 0x30 give 0x18; on the right 2 / 4 is rounded up to 1.
    image.pixels = {0xFF000000, 0xFF000010, 0, 0, 0xFF000020, 0xFF000030, 0, 0x00000002};
    EXPECT_THAT(image.Smaller(2).pixels, testing::ElementsAre(0xFF000018, 0x00000001));
}
