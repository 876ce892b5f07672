/*
 * Checks the keys of wall segments and whether a piece of equipment stands with its back against a
 * block.
 */
#include "game/gym/building/BlockGridRoomView.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {
namespace {

// The position does not show in the keys: {3, 4} adds nothing to 73.
TEST(WallsTest, KeysOfSegmentsAreThoseThatSavesHold) {
    const std::pair<WallSectorId, int> cases[] = {{{2, {3, 4}, Rotation::By90Clockwise, BorderType::Full}, 73},
                                                  {{0, {0, 0}, Rotation::By270Clockwise, BorderType::GapRight}, 29},
                                                  {{1, {1, 0}, Rotation::Absent, BorderType::Back}, 32}};
    for (const auto& [id, key] : cases) EXPECT_EQ(id.SerializedValue(), key) << id.ToString();
}

TEST(WallsTest, APieceHoldsTheWallThatItHangsOn) {
    // The block covers 10 to 19 on both axes. With heading 0 a piece stands at y = 20 and may lie
    // one cell past either end, at x = 9 or 20 but not 21. With heading 2 a depth of 2 from y = 8
    // reaches the block, and from 7 it leaves a gap.
    const struct {
        PlacementInRoom piece;
        RoomCoordinates size;
        bool holds;
    } cases[] = {
        {{{9, 20}, 0}, {1, 1}, true},  {{{20, 20}, 0}, {1, 1}, true}, {{{21, 20}, 0}, {1, 1}, false},
        {{{7, 20}, 0}, {4, 1}, true},  {{{12, 8}, 2}, {2, 2}, true},  {{{12, 7}, 2}, {2, 2}, false},
        {{{20, 12}, 1}, {1, 2}, true}, {{{9, 12}, 3}, {1, 2}, true},  {{{9, 12}, 1}, {1, 2}, false},
    };
    for (const auto& [piece, size, holds] : cases)
        EXPECT_EQ(BacksOntoBlock(piece, size, {10, 10}, 10), holds)
            << piece.position.ToString() << " " << piece.heading;
}

}
}
