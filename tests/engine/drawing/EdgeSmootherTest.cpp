/*
 * Draws white above black, once with a straight edge and once with a stair of one pixel, and
 * checks that smoothing touches only the stair. Both pictures are also tried turned on their side.
 */
#include "engine/drawing/EdgeSmoother.h"

#include "engine/drawing/Golden.h"

using namespace engine;

/*  White above black. The edge is straight, or goes down by a pixel in the middle.  */
TEST(EdgeSmoother, MixesColoursAlongStairsOnly) {
    constexpr int width = 24, height = 9, middle = width / 2, edge = 4;
    constexpr uint32_t white = 0xFFFFFFFF, black = 0xFF000000;
    EdgeSmoother smoother;
    for (const bool isTurned : {false, true})
        for (const int step : {0, 1}) {
            SCOPED_TRACE(testing::Message() << isTurned << step);
            Image picture(isTurned ? height : width, isTurned ? width : height);
            // Swaps the two directions for turned pictures, so that the checks below hold for
            // both.
            const auto at = [&](int along, int across) -> uint32_t& {
                return isTurned ? picture.At(across, along) : picture.At(along, across);
            };
            for (int x = 0; x < width; ++x)
                for (int y = 0; y < height; ++y) at(x, y) = y < edge + (x < middle ? 0 : step) ? white : black;
            const Image before = picture;
            smoother.Smooth(picture);
            if (step == 0) {
                EXPECT_EQ(picture.pixels, before.pixels);
                continue;
            }
            // From the stair on, both sides go over into their own colour.
            for (int x = middle; x < width - 2; ++x) {
                EXPECT_LE(ColorPart(at(x, edge), 0), ColorPart(at(x + 1, edge), 0)) << x;
                EXPECT_GE(ColorPart(at(width - 1 - x, edge), 0), ColorPart(at(width - 2 - x, edge), 0)) << x;
            }
            // At the stair each side is nearly half mixed, a little above the middle of 127.5 on
            // the white side and a little below it on the black side.
            EXPECT_NEAR(ColorPart(at(middle, edge), 0), 140, 20);
            EXPECT_NEAR(ColorPart(at(middle - 1, edge), 0), 115, 20);
            // Far from the stair the colours must stay pure.
            EXPECT_EQ(at(1, edge), black);
            EXPECT_EQ(at(width - 2, edge), white);
        }
}
