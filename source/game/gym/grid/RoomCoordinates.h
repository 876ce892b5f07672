/*  A place in a room's grid, or the size of something there: in cells, or in blocks of cells.  */
#pragma once

#include "engine/values/Maths.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  North is towards lower y, east towards lower x.  */
enum class BlockSide { North, NorthEast, East, SouthEast, South, SouthWest, West, NorthWest };
/*  A quarter turn for each side from north on. Throws for a corner.  */
Turn RotationFromSide(BlockSide side);

struct RoomCoordinates {
    int x = 0, y = 0;
    static void Describe(RecordType& record);

    static const RoomCoordinates Zero, One, InvalidPosition;
    /*  The cell that holds a point; invalid for a negative one.  */
    static RoomCoordinates Round(float x, float y);
    /*  The one number by which views name a block.  */
    int ToInt() const { return x * 1000 + y; }
    static RoomCoordinates FromInt(int value) { return {value / 1000, value % 1000}; }
    std::string ToString() const;

    // As a size.
    bool IsValidSize() const { return x >= 1 && y >= 1; }
    int GetSquare() const { return x * y; }
    RoomCoordinates SizeRotated() const { return {y, x}; }
    RoomCoordinates GetOrientedSize(int heading) const { return heading & 1 ? SizeRotated() : *this; }

    // As a place.
    bool IsValid() const { return x >= 0 && y >= 0; }
    static float Distance(RoomCoordinates a, RoomCoordinates b);
    /*  Corners count, and so does the cell itself.  */
    bool IsNeighbourTo(RoomCoordinates other) const;
    RoomCoordinates GetNeighbour(BlockSide side) const;
    /*  Turns a step that is given as {along the wall, across it} into the axes of the room, for a piece with that heading
        on its wall.  */
    RoomCoordinates StepAtWall(int heading) const { return heading & 1 ? RoomCoordinates{y, x} : *this; }
    /*  Whether this cell, or a footprint that begins at it, lies inside a room.  */
    bool IsInConstraints(RoomCoordinates roomSize) const { return IsInConstraints({1, 1}, roomSize); }
    bool IsInConstraints(RoomCoordinates orientedSize, RoomCoordinates roomSize) const;
    RoomCoordinates ClampToContraints(RoomCoordinates orientedSize, RoomCoordinates roomSize) const;
    /*  The cells that a straight line crosses from here to the other one, which is not among them.  */
    std::vector<RoomCoordinates> LineFrom(RoomCoordinates other) const; /* Nothing shipped uses it yet. */

    RoomCoordinates operator+(RoomCoordinates other) const { return {x + other.x, y + other.y}; }
    RoomCoordinates operator-(RoomCoordinates other) const { return {x - other.x, y - other.y}; }
    RoomCoordinates operator*(int factor) const { return {x * factor, y * factor}; }
    bool operator==(const RoomCoordinates&) const = default;
    size_t Hash() const { return static_cast<size_t>(y) ^ (static_cast<size_t>(x) * 397); }
};

inline constexpr RoomCoordinates RoomCoordinates::Zero{0, 0}, RoomCoordinates::One{1, 1},
    RoomCoordinates::InvalidPosition{-1, -1};

}
