/*
 * Searches a 10 by 10 PlacementGrid for free floor, adds and removes pieces, and follows lines of
 * cells across a room. Grids are not shared between tests or between the cases of a table, because
 * Add and ChangeSectorAvailability change what a later search finds. A position is the lowest
 * corner of the cells that a piece covers.
 */
#include "game/gym/grid/PlacementGrid.h"

namespace Quillfen::Liftora {
namespace {

TEST(PlacementGridTest, FindsTheNearestFreeFloor) {
    struct Case {
        const char* what;
        std::optional<CellArea> taken, locked;
        FindPlacementOptions options;
        int margin;
        PlacementInRoom found;
    };
    const RoomCoordinates middle{5, 5};
    // A 2 by 2 piece fits at 0 to 8 on either axis, so a start at (40, -3) leads to (8, 0). Taken
    // rows 0 to 6 make row 7 the nearest, and a margin of 1 leaves that row empty and gives row 8.
    // The margin does not count towards the edge, or (0, 0) could not be found. Nine taken rows
    // leave one, too few for the piece.
    const Case cases[] = {
        {"the start itself", {}, {}, {middle}, 1, {middle}},
        {"the corner without a start", {}, {}, {}, 1, {{0, 0}}},
        {"from a start outside", {}, {}, {RoomCoordinates{40, -3}}, 0, {{8, 0}}},
        {"beside a piece", CellArea{{0, 0}, {10, 7}}, {}, {middle}, 0, {{5, 7}}},
        {"at a distance from it", CellArea{{0, 0}, {10, 7}}, {}, {middle}, 1, {{5, 8}}},
        {"on it, if that is allowed", CellArea{{0, 0}, {10, 7}}, {}, {middle, 0, false, true}, 1, {middle}},
        {"never on locked cells", {}, CellArea{{4, 0}, {6, 10}}, {middle, 0, false, true}, 0, {{2, 5}}},
        {"nowhere", CellArea{{0, 0}, {10, 9}}, {}, {middle}, 0, PlacementInRoom::Invalid},
    };
    for (const Case& each : cases) {
        PlacementGrid grid({10, 10});
        if (each.taken) ASSERT_TRUE(grid.Add({*each.taken}).IsValid());
        if (each.locked) grid.ChangeSectorAvailability(each.locked->position, each.locked->size, true);
        EXPECT_EQ(grid.FindFreeSpace({2, 2}, each.options, each.margin).ToString(), each.found.ToString()) << each.what;
    }
}

TEST(PlacementGridTest, AWallPieceBacksOntoTheEdgeOrOntoLockedCells) {
    PlacementGrid grid({10, 10});
    const auto from = [&](RoomCoordinates start, int heading) {
        return grid.FindFreeSpaceOnWall({1, 1}, {1, 1}, {1, 1}, {start, heading}, true);
    };
    // The heading found tells which side the piece backs onto: 3 goes with the edge at x = 9, 1
    // with the edge at x = 0.
    EXPECT_EQ(from({5, 5}, 0), (PlacementInRoom{{9, 2}, 3}));
    EXPECT_EQ(from({0, 0}, 2), (PlacementInRoom{{0, 0}, 0}));
    const FindPlacementOptions lowXOnly{.startingSearchPosition = RoomCoordinates(9, 5),
                                        .walls = {false, true, false, false}};
    EXPECT_EQ(grid.FindFreeSpaceOnWall({1, 1}, {1, 1}, {1, 1}, lowXOnly, true), (PlacementInRoom{{0, 9}, 1}));
    // With rows 6 to 9 locked, row 5 borders on a wall, and the start itself will do with heading
    // 2.
    grid.ChangeSectorAvailability({0, 6}, {10, 4}, true);
    EXPECT_EQ(from({5, 5}, 0), (PlacementInRoom{{5, 5}, 2}));
}

TEST(PlacementGridTest, ARefusedPieceTakesAndFreesNothing) {
    PlacementGrid grid({10, 10});
    const PieceFootprint first{{{2, 2}, {2, 2}}}, overlapping{{{3, 3}, {2, 2}}};
    PlacementResult taken = grid.Add(first), refused = grid.Add(overlapping);
    EXPECT_FALSE(refused.IsValid());
    // Both pieces cover cell (3, 3). Removing the refused result must leave it to the first piece,
    // while (4, 4), which the second alone would have covered, was never taken.
    grid.Remove(refused);
    EXPECT_FALSE(grid.Check({{{3, 3}, {1, 1}}}, true).IsValid());
    EXPECT_TRUE(grid.Check({{{4, 4}, {1, 1}}}, true).IsValid());
    grid.Remove(taken);
    EXPECT_TRUE(grid.Add(overlapping).IsValid());
}

TEST(RoomCoordinatesTest, ALineCrossesBothCellsThatItPassesBetween) {
    using Cells = std::vector<RoomCoordinates>;
    // A line begins with its own cell and leaves out the one it is drawn from. On the way to (2,
    // 1) it is at y = 0.5 when x = 1, just between two cells, so both are listed.
    EXPECT_EQ(RoomCoordinates(0, 0).LineFrom({1, 1}), (Cells{{0, 0}}));
    EXPECT_EQ(RoomCoordinates(0, 0).LineFrom({2, 1}), (Cells{{0, 0}, {1, 1}, {1, 0}}));
    EXPECT_EQ(RoomCoordinates(4, 3).LineFrom({4, 0}), (Cells{{4, 3}, {4, 2}, {4, 1}}));
}

}
}
