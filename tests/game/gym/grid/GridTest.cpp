/*
 * Checks the grid tools of the gym: occupied cells, spiral walks, the block numbers of old saves
 * and the walls around used cells. Results are mostly written out as short strings, so that a
 * whole grid or walk is compared at once.
 */
#include "game/gym/grid/BorderBuilder.h"
#include "game/gym/grid/OccupationMap.h"
#include "game/gym/grid/Spiral2DIterator.h"
#include "game/gym/grid/SpiralBlockIndex.h"

#include <string>

namespace Quillfen::Liftora {
namespace {

TEST(OccupationTest, AreasAreCutAtTheEdges) {
    OccupationBitMap map(3, 2);
    // Only the cell {0, 0} of this area lies on the map, and only {2, 1} of the next.
    map.Set(-1, -1, 2, 2, true);
    map.Set(2, 1, 5, 5, true);
    const auto cells = [&map] {
        std::string all;
        for (int y = 0; y < map.SizeY(); ++y, all += ' ')
            for (int x = 0; x < map.SizeX(); ++x) all += map.IsOccupied({x, y}) ? 'x' : '.';
        return all;
    };
    EXPECT_EQ(cells(), "x.. ..x ");
    EXPECT_FALSE(map.Resize(3, 2));
    // Cells keep their coordinates when the size changes: {0, 0} stays, while {2, 1} falls outside
    // the new width.
    EXPECT_TRUE(map.Resize(2, 3));
    EXPECT_EQ(cells(), "x. .. .. ");

    EXPECT_TRUE(map.IsAllOccupied(-3, -3, 4, 4));
    EXPECT_TRUE(map.IsAllOccupied(7, 7, 1, 1)); // no cell there is free
    EXPECT_FALSE(map.IsAnyOccupied(7, 7, 1, 1));
    EXPECT_FALSE(map.IsAllOccupied(0, 0, 0, 1));
    EXPECT_TRUE(map.Resize(0, 5));
    EXPECT_TRUE(map.IsAllFree(0, 0, 1, 1));
    // A map without cells has nothing occupied, unlike the area beyond the edge of a filled map
    // above.
    EXPECT_FALSE(map.IsAllOccupied(0, 0, 1, 1));
}

TEST(SpiralTest, WalksFromTheMiddle) {
    const struct {
        int x, y;
        // The walk turns outwards from the middle and leaves out steps beyond the area, so 5 by 3
        // gives exactly 15 cells.
        std::string_view way;
    } table[] = {
        {5, 3, "0,0 1,0 1,1 0,1 -1,1 -1,0 -1,-1 0,-1 1,-1 2,-1 2,0 2,1 -2,1 -2,0 -2,-1 "},
        {3, 2, "0,0 1,0 -1,0 -1,-1 0,-1 1,-1 "},
        {2, 2, "0,0 "},
        {0, 5, ""},
        {5, -1, ""},
    };
    for (const auto& [x, y, way] : table) {
        std::string steps;
        for (const RoomCoordinates step : Spiral2DIterator(x, y))
            steps += std::to_string(step.x) + "," + std::to_string(step.y) + " ";
        EXPECT_EQ(steps, way) << x << " " << y;
    }
}

TEST(SpiralTest, OldSavesNumberedBlocks) {
    // Square rings come first, ring n starting at n * n: {5, 0} is 25, {5, 5} is 30 and {0, 5} is
    // 35. Beyond the width of 6, rows run from high x to low: {0, 9} is 36 + 3 * 6 + 5 = 59.
    // Blocks outside give -1.
    const struct {
        RoomCoordinates block;
        int index;
    } table[] = {{{0, 0}, 0},  {{1, 0}, 1},  {{1, 1}, 2},  {{0, 1}, 3},  {{2, 0}, 4},   {{5, 5}, 30},
                 {{0, 5}, 35}, {{5, 6}, 36}, {{0, 6}, 41}, {{0, 9}, 59}, {{-1, -1}, -1}};
    for (const auto& [block, index] : table) EXPECT_EQ(ToSpiralBlockIndex(block, {6, 10}), index);
}

/*  "full0 outer0 …": the pieces of one cell with their turns.  */
std::string PiecesOf(std::initializer_list<RoomCoordinates> used, RoomCoordinates cell) {
    // Indexed by the value of the border type, so the order has to match the enum.
    static constexpr const char* names[] = {"back", "full", "inner", "outer", "left", "right"};
    OccupationBitMap cells(3, 3);
    for (const RoomCoordinates each : used) cells.Set(each.x, each.y, 1, 1, true);
    std::string pieces;
    for (const BorderSector& piece : BorderBuilder::Create(cells))
        if (piece.position == cell)
            pieces += names[static_cast<int>(piece.type)] + std::to_string(QuarterTurns(piece.rotation)) + " ";
    return pieces;
}

TEST(OccupationMapTest, CountsOverlapsInsideTheGrid) {
    OccupationMap map(4, 2);
    map.Add(-1, -1, 3, 9);
    map.Add(1, 1, 9, 9);
    // Nothing was added at {3, 0}, so its count drops to -1.
    map.Remove(3, 0, 1, 1);
    map.Resize(5, 3);
    EXPECT_EQ(map.MaxOccupied(0, 0, 5, 3), 2);
    EXPECT_EQ(map.MaxOccupied(0, 0, 5, 1), 1);
    EXPECT_EQ(map.MaxOccupied(3, 0, 2, 1), 0);
    // The last argument is a level that the count must exceed: -1 is not above -1, but it is above
    // -2.
    EXPECT_FALSE(map.IsOccupied(3, 0, 1, 1, -1));
    EXPECT_TRUE(map.IsOccupied(3, 0, 1, 1, -2));
}

TEST(BorderTest, WallsGoRoundTheUsedCells) {
    EXPECT_EQ(PiecesOf({{0, 0}}, {0, 0}), "full0 outer0 full1 outer1 full2 outer2 full3 outer3 ");
    EXPECT_EQ(PiecesOf({{0, 0}, {1, 0}}, {0, 0}).substr(0, 20), "full0 right0 outer0 ");
    // The free cell between two diagonal neighbours gets the inner corner.
    EXPECT_EQ(PiecesOf({{0, 1}, {1, 0}}, {1, 1}), "inner0 ");
}

}
}
