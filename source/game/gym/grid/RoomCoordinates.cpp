/*
 * Holds the longer grid arithmetic of rooms: steps to neighbours, footprints kept inside a room,
 * and the cells along a line. The methods work on copies and change nothing in place.
 */
#include "game/gym/grid/RoomCoordinates.h"

#include "engine/records/RecordType.h"
#include "engine/values/Rounding.h"

namespace Quillfen::Liftora {

Turn RotationFromSide(BlockSide side) {
    // Corners have the odd numbers, so East, which is 2, passes and gives 45 * 2 = 90 degrees.
    if (static_cast<int>(side) % 2 != 0) throw std::out_of_range("side");
    return TurnOf({0, 45 * static_cast<float>(side), 0});
}

void RoomCoordinates::Describe(RecordType& record) {
    record.Field("x", &RoomCoordinates::x);
    record.Field("y", &RoomCoordinates::y);
}

RoomCoordinates RoomCoordinates::Round(float x, float y) {
    // One negative axis spoils both, so {-0.5, 3} gives {-1, -1} and not {-1, 3}.
    return x < 0 || y < 0 ? InvalidPosition : RoomCoordinates{RoundDown(x), RoundDown(y)};
}

std::string RoomCoordinates::ToString() const { return Format("{0}:{1}", x, y); }

float RoomCoordinates::Distance(RoomCoordinates a, RoomCoordinates b) {
    return glm::distance(Vector2(a.x, a.y), Vector2(b.x, b.y));
}

bool RoomCoordinates::IsNeighbourTo(RoomCoordinates other) const {
    return std::abs(x - other.x) <= 1 && std::abs(y - other.y) <= 1;
}

RoomCoordinates RoomCoordinates::GetNeighbour(BlockSide side) const {
    // The steps stand in the order of BlockSide, which serves as the index; a value outside the
    // table leads back to the cell itself.
    constexpr RoomCoordinates steps[] = {{0, -1}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}};
    const auto index = static_cast<size_t>(side);
    return index < std::size(steps) ? *this + steps[index] : *this;
}

bool RoomCoordinates::IsInConstraints(RoomCoordinates orientedSize, RoomCoordinates roomSize) const {
    // A footprint 3 wide in a room 10 wide may begin at 7 at most.
    return IsValid() && x <= roomSize.x - orientedSize.x && y <= roomSize.y - orientedSize.y;
}

RoomCoordinates RoomCoordinates::ClampToContraints(RoomCoordinates orientedSize, RoomCoordinates roomSize) const {
    // The lower bound is applied last, so a footprint larger than the room lands at 0.
    return {std::max(0, std::min(x, roomSize.x - orientedSize.x)),
            std::max(0, std::min(y, roomSize.y - orientedSize.y))};
}

std::vector<RoomCoordinates> RoomCoordinates::LineFrom(RoomCoordinates other) const {
    if (IsNeighbourTo(other)) return {*this};
    // It goes along x; a steep line is mirrored for that.
    const bool isSteep = std::abs(other.y - y) >= std::abs(other.x - x);
    const auto mirrored = [isSteep](RoomCoordinates cell) { return isSteep ? RoomCoordinates{cell.y, cell.x} : cell; };
    const RoomCoordinates from = mirrored(*this), to = mirrored(other);
    std::vector<RoomCoordinates> cells;
    // Neighbours have returned above, so the longer axis spans at least two cells and the division
    // below cannot be by zero. The loop stops short of the other end.
    for (int along = from.x; along != to.x; along += to.x > from.x ? 1 : -1) {
        // From {0, 0} to {4, 2}, column 1 gives 0.5, so rows 1 and 0 are both taken.
        const float across = float((from.y - to.y) * (along - to.x)) / float(from.x - to.x) + float(to.y);
        for (int row = RoundUp(across); row >= RoundDown(across); --row) cells.push_back(mirrored({along, row}));
    }
    return cells;
}

}
