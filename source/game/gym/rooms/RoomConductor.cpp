/*
 * Ties a room in the scene to its placement grid: it converts between cells and world points,
 * finds zones and random spots in them, checks and places equipment, and draws the grid lines.
 * OnWake must come first, as it builds the grid that the other parts ask. Zones are kept in the
 * room's local space, so the public zone methods call their local twins and convert the result.
 * IsOpen decides what counts as built, for zones, points and lines alike.
 */
#include "game/gym/rooms/RoomConductor.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawList.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Random.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInfo.h"

namespace Quillfen::Liftora {

namespace {
// Both the check and the placing build their footprint here, so they judge a piece by the same
// shape. The wall part is set only for a piece that hangs on a wall, and an actor without
// equipment info is no doorway.
PieceFootprint FootprintOf(const IEquipmentActor& actor) {
    PieceFootprint footprint{{actor.GetPlacementInRoom().position, actor.OrientedSize()}, actor.OccupiesFloorSpace()};
    if (actor.WallMounted()) footprint.wall = {actor.WallPositionWithMargin(), actor.OrientedWallSizeWithMargin()};
    const IEquipmentInfo* const piece = actor.EquipmentInfo();
    footprint.isDoorway = piece && piece->GetEstateType().itemType == EstateType::Subtype::Door;
    return footprint;
}
}

void RoomConductor::OnWake() {
    // A mapper without a positive cell size is replaced by the default one before cells are
    // converted with it.
    if (coordsMapper().cellSize <= 0) coordsMapper.Set({});
    // The grid is made for the largest size and then set to the initial one.
    grid = PlacementGrid(roomSetupData().MaxSizeInCells());
    grid.SetSize(roomSetupData().InitialSizeInCells());
    Camera::beforeDrawing.Add(this, &RoomConductor::DrawGrid);
}

Box RoomConductor::Floor() const { return {CellToWorld({}), CellToWorld(RoomSize())}; }

Vector3 RoomConductor::CellToWorld(RoomCoordinates cell) const {
    return GetTransform().PointToWorld(coordsMapper().ConvertPositionFromRoomCooordinates(cell));
}

// The cell may lie outside the room, so test it before use, as IsOpen does.
RoomCoordinates RoomConductor::WorldToCell(const Vector3& point) const {
    return coordsMapper().ConvertPositionToRoomCoordinatesRounded(GetTransform().PointToLocal(point));
}

// --------------------------------------------------------------------------------------------------------------- zones

bool RoomConductor::HasZone(std::string_view name) const {
    return std::ranges::count(zones(), name, &RoomZone::name) > 0;
}

int RoomConductor::CountZones(std::string_view namePrefix) const {
    return static_cast<int>(
        std::ranges::count_if(zones(), [&](const RoomZone& zone) { return zone.name.starts_with(namePrefix); }));
}

std::optional<Vector3> RoomConductor::GetZoneCenter(std::string_view name) const {
    std::optional<Vector3> center = GetZoneCenterLocal(name);
    if (center) center = GetTransform().PointToWorld(*center);
    return center;
}

std::optional<ZonePose> RoomConductor::GenerateRandomPointInsideZone(std::string_view name) const {
    std::optional<ZonePose> pose = GenerateRandomLocalPointInsideZone(name);
    if (pose) pose->position = GetTransform().PointToWorld(pose->position);
    return pose;
}

bool RoomConductor::IsOpen(RoomCoordinates cell) const {
    // The bounds are tested first, so the map is asked only about cells of the room. DrawGrid
    // relies on this when it asks about cells just past an edge.
    return cell.IsInConstraints(RoomSize()) && grid.CheckUnlockedCellsMap(cell, RoomCoordinates::One);
}

/*  It lies on a part of the room that has not been built yet.  */
bool RoomConductor::IsLocked(const RoomZone& zone) const {
    const RoomCoordinates cell =
        coordsMapper().ConvertPositionToRoomCoordinatesRounded({zone.position.x, 0, zone.position.y});
    // A zone outside the room's cells is not locked, so it can be used however little of the room
    // is built.
    return cell.IsInConstraints(RoomSize()) && !IsOpen(cell);
}

bool RoomConductor::IsInZone(std::string_view name, const Vector3& point) const {
    // The whole room is judged by its open cells, so a point on an unbuilt part is not in it.
    // Other names may belong to several zones, and one that holds the point is enough.
    if (name == RoomZone::wholeRoom) return IsOpen(WorldToCell(point));
    const Vector3 local = GetTransform().PointToLocal(point);
    return std::ranges::any_of(zones(), [&](const RoomZone& zone) { return zone.name == name && zone.Holds(local); });
}

std::optional<Vector3> RoomConductor::GetZoneCenterLocal(std::string_view name) const {
    // A listed zone comes first, even under the whole room's name; the middle of the floor is only
    // the fallback for that name.
    if (const auto zone = std::ranges::find(zones(), name, &RoomZone::name); zone != zones().end())
        return Vector3(zone->position.x, 0, zone->position.y);
    if (name != RoomZone::wholeRoom) return std::nullopt;
    return coordsMapper().AlignPositionFromRoomCooordinates({}, RoomSize());
}

std::optional<ZonePose> RoomConductor::GenerateRandomLocalPointInsideZone(std::string_view name) const {
    const auto isMeant = [&](const RoomZone& zone) { return zone.name == name && !IsLocked(zone); };
    // Draws how many matching zones to pass over. With three matches and a 1, the first lowers it
    // to 0 and the second is taken. Zones that do not match leave the count alone, so counting and
    // walking must use the same test.
    int skipped = Random::Shared().Whole(0, static_cast<int>(std::ranges::count_if(zones(), isMeant)));
    for (const RoomZone& zone : zones())
        if (isMeant(zone) && skipped-- == 0)
            return ZonePose{zone.GenerateRandomPointInsideZone(), TurnOf({0, zone.GenerateRandomHeading(), 0})};
    // Also reached when zones of that name exist but all are locked, so callers can get nothing
    // for a valid name.
    if (name != RoomZone::wholeRoom) return std::nullopt;
    return ZonePose{RandomPointOnFloor(), TurnOf({0, Random::Shared().Between(0, 360), 0})};
}

/*  The point is on a free, unlocked cell if a few tries find one: a new club has a quarter of its grid only.  */
Vector3 RoomConductor::RandomPointOnFloor() const {
    // With a quarter of the cells free and even draws, all 32 tries fail about once in ten
    // thousand times (0.75 to the 32nd). The last cell drawn is then used although it is not free,
    // so the loop always ends.
    constexpr int mostTries = 32;
    Random& random = Random::Shared();
    RoomCoordinates cell;
    for (int tries = 0; tries < mostTries; ++tries) {
        cell = {random.Whole(0, RoomSize().x), random.Whole(0, RoomSize().y)};
        if (grid.Check({{cell, RoomCoordinates::One}}, /*alsoCheckConstraints=*/true).IsValid()) break;
    }
    return coordsMapper().AlignPositionFromRoomCooordinates(cell, {}, {random.Share(), 0, random.Share()});
}

// -------------------------------------------------------------------------------------------------------------- pieces

PlacementResult RoomConductor::AddEquipmentToOccupationMap(const IEquipmentActor& actor) {
    return grid.Add(FootprintOf(actor));
}

PlacementResult RoomConductor::CheckOccupationMap(const IEquipmentActor& actor, bool alsoCheckConstraints,
                                                  int margin) const {
    return grid.Check(FootprintOf(actor), alsoCheckConstraints, margin);
}

// ---------------------------------------------------------------------------------------------------------- grid lines

void RoomConductor::SetGridColor(const Vector4& color) {
    // A fade that is still running would overwrite the new colour at its next step, so it is
    // stopped first.
    gridFade_.Stop();
    gridColor_ = color;
}

void RoomConductor::AnimateGrid(const Vector4& fromColor, const Vector4& toColor, float time) {
    // Without a positive time the end colour is set at once. Either way this call stops an earlier
    // fade, so two never run against each other.
    SetGridColor(time > 0 ? fromColor : toColor);
    if (time > 0)
        gridFade_ = Follow<float>(this, 0, 1, time,
                                  [=, this](float share) { gridColor_ = glm::mix(fromColor, toColor, share); });
}

void RoomConductor::DrawGrid(Camera&, DrawList& list) const {
    if (!GridActive()) return;
    constexpr Vector3 aboveFloor(0, 0.012f, 0);
    // First the lines along x, then, with both axes swapped, those along y. One line runs
    // as far as open cells touch it.
    for (const int swap : {0, 1}) {
        const RoomCoordinates size = RoomSize().GetOrientedSize(swap);
        const auto at = [swap](int along, int line) {
            return swap ? RoomCoordinates{line, along} : RoomCoordinates{along, line};
        };
        // Line n lies between cells n - 1 and n, so there is one line more than there are rows,
        // and a cell on either side is enough to draw it.
        for (int line = 0; line <= size.y; ++line) {
            // The loop goes one step past the last cell, where nothing is open, to close a run
            // that reaches the edge. With cells 0, 1 and 3 of four open on one side and none on
            // the other, it draws 0 to 2 at step 2 and 3 to 4 at step 4.
            for (int begin = 0, along = 0; along <= size.x; ++along) {
                if (IsOpen(at(along, line)) || IsOpen(at(along, line - 1))) continue;
                if (along > begin)
                    list.lines.push_back({CellToWorld(at(begin, line)) + aboveFloor,
                                          CellToWorld(at(along, line)) + aboveFloor, gridLineWidth(), gridColor_});
                begin = along + 1;
            }
        }
    }
}

}
