/*
 * Pins the integer keys of wall sectors, because saves find their sectors by them.
 */
#include "game/gym/building/PaintSteps.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {
namespace {

// The keys fit 32 times the first number, plus 8 times the quarter turns, plus the border type: 2
// * 32 + 1 * 8 + 1 = 73.
TEST(WallSectorIdTest, KeysAreThoseThatSavesHold) {
    const std::pair<WallSectorId, int> cases[] = {{{2, {3, 4}, Rotation::By90Clockwise, BorderType::Full}, 73},
                                                  {{0, {0, 0}, Rotation::By270Clockwise, BorderType::GapRight}, 29},
                                                  {{1, {1, 0}, Rotation::Absent, BorderType::Back}, 32}};
    for (const auto& [id, key] : cases) EXPECT_EQ(id.SerializedValue(), key) << id.ToString();
}

}
}
