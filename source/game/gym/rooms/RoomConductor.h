/*  The component of a room's object that knows its geometry: set-up, named zones, cells, and which of them are taken.
    It also draws the grid on the floor while a piece is being placed.

        const auto lobby = conductor.GenerateRandomPointInsideZone("visitor_lobby");
        PlacementResult taken = conductor.AddEquipmentToOccupationMap(actor);  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"
#include "game/gym/grid/CoordsMapper.h"
#include "game/gym/grid/PlacementGrid.h"
#include "game/gym/rooms/RoomSetupData.h"
#include "game/gym/rooms/RoomZone.h"

namespace engine {
class Camera;
struct DrawList;
}

namespace Quillfen::Liftora {

class IEquipmentActor;

class RoomConductor : public Component {
public:
    Setting<RoomSetupData> roomSetupData{this, "roomSetupData"};
    Setting<CoordsMapper> coordsMapper{this, "coordsMapper"};

    SceneObject& RoomObject() const { return GetObject(); }
    RoomCoordinates RoomSize() const { return grid.Size(); }
    void SetCurrentSize(RoomCoordinates size) { grid.SetSize(size); }
    /*  The corner of a cell in the world, and the cell whose corner is nearest to a point of the world.  */
    Vector3 CellToWorld(RoomCoordinates cell) const;
    RoomCoordinates WorldToCell(const Vector3& point) const;
    /*  The box of the room's floor in the world.  */
    Box Floor() const;

    // Zones, in the world; none for an unknown name. Of several zones with one name, chance picks one.
    bool HasZone(std::string_view name) const;
    int CountZones(std::string_view namePrefix) const;
    std::optional<Vector3> GetZoneCenter(std::string_view name) const;
    std::optional<ZonePose> GenerateRandomPointInsideZone(std::string_view name) const;
    /*  Whether one of that name holds the point.  */
    bool IsInZone(std::string_view name, const Vector3& point) const;
    /*  These two answer in the room's own space.  */
    std::optional<Vector3> GetZoneCenterLocal(std::string_view name) const;
    std::optional<ZonePose> GenerateRandomLocalPointInsideZone(std::string_view name) const;

    // Pieces.
    PlacementGrid grid;
    [[nodiscard]] PlacementResult AddEquipmentToOccupationMap(const IEquipmentActor& actor);
    void RemoveEquipmentFromOccupationMap(PlacementResult& result) { grid.Remove(result); }
    PlacementResult CheckOccupationMap(const IEquipmentActor& actor, bool alsoCheckConstraints, int margin = 0) const;
    /*  What hangs on a wall has come to another place, be it only tried, or has gone.  */
    Event<> wallPiecesMoved;

    // The lines between the unlocked cells. They are not drawn while their colour is transparent.
    bool GridActive() const { return gridColor_.a > 0; }
    const Vector4& GridColor() const { return gridColor_; }
    void SetGridColor(const Vector4& color);
    void AnimateGrid(const Vector4& fromColor, const Vector4& toColor, float time);

private:
    /*  A cell that the room has unlocked.  */
    bool IsOpen(RoomCoordinates cell) const;
    bool IsLocked(const RoomZone& zone) const;
    void OnWake() override;
    void DrawGrid(Camera& camera, DrawList& list) const;
    Vector3 RandomPointOnFloor() const;

    Setting<std::vector<RoomZone>> zones{this, "zones"};
    Setting<float> gridLineWidth{this, "gridLineWidth", 0.02f};
    Vector4 gridColor_{0};
    Tween gridFade_;
};

}
