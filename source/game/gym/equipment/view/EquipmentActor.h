/*  The actor of a piece, on the root of the template "Equipment". Whoever makes one only names the recipe; footprint,
    obstacle and points come from the model.

    It stands where its placement says and keeps its cells marked in the room's occupation maps. While it is edited its
    cells are free and the placement is only tried; at the end it stays there if it may, and else goes back.  */
#pragma once

#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/view/EquipmentActorEvents.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/equipment/view/EquipmentMarkers.h"
#include "game/gym/grid/PlacementGrid.h"
#include "game/gym/world/Actor.h"

namespace engine {
class Collider;
struct Model;
struct ModelPoint;
}

namespace Quillfen::Liftora {

class EquipmentActor : public Actor<int>, public IEquipmentActor, public IEquipmentActorEvents {
public:
    /*  Call it before the copy of the template wakes.  */
    void SetRecipe(const std::string& recipe) const;
    /*  What the scene says of a piece that it has placed.  */
    StaticEquipmentInfo AsStaticEquipment() const;
    /*  SetPlacement must follow.  */
    void Init(IEquipmentInfo& equipmentInfo, RoomConductor& roomConductor, DisplayMode displayMode);
    void Destroy() override;

    IEquipmentInfo* EquipmentInfo() const override { return equipmentInfo_.Get(); }
    int EstateTypeId() const override { return estateType(); }
    bool Selectable() const override { return selectable(); }
    bool Editable() const override { return editable(); }

    // Place.
    PlacementInRoom GetPlacementInRoom() const override { return isEdited_ ? pendingPlacement_ : placement(); }
    RoomCoordinates Size() const override;
    RoomCoordinates OrientedSize() const override { return Size().GetOrientedSize(GetPlacementInRoom().heading); }
    bool OccupiesFloorSpace() const override;
    bool WallMounted() const override;
    RoomCoordinates WallSize() const override;
    RoomCoordinates WallSizeWithMargin() const override;
    RoomCoordinates WallPositionWithMargin() const override;
    RoomCoordinates OrientedWallSizeWithMargin() const override;

    void SetPlacement(PlacementInRoom placementInRoom);
    /*  False on cells that are taken; while it is edited, also beside another piece or outside the open room.  */
    bool IsPlacementValid() const { return placementState_.IsValid(); }
    /*  Takes the edited piece back to where it stood before.  */
    void ResetPlacement();
    /*  Every actor is told when edit mode begins, goes on to another piece, and ends.  */
    void SetEditMode(bool editMode, bool editThisObject);
    /*  It has come to stand on free cells.  */
    Event<int, PlacementInRoom> onEquipmentActorPlacementUpdated;

    // Looks.
    void SetDisplayMode(DisplayMode displayMode) override;
    void SetSelection(bool selected) override;
    void SetWrongPlacementHighlight(float resetTime) override;
    void SetRepairMode(bool repair) const;
    void StartedUnlocking() const;
    /*  A static piece appears at the player's level that the scene names, and takes no cells before. True if it has
        appeared now, and needs a placement.  */
    bool UpdateAvailability() const;
    EquipmentLook& Look() const { return *look(); }
    /*  What a finger hits.  */
    Collider& Body() const;
    void OnAssemblyStarted() override;
    void OnAssemblyComplete() override;
    void OnAssemblyCompleteConfirmed() override;
    void OnUpgraded(int upgradeLevel) override;

    // Use.
    int selectedEquipmentAnimation = -1; /* of the next use; below 0 the machine rests */
    NavigationPoint GetClosestApproachingPoint(Vector3 fromPosition, int exerciseTier) override;
    NavigationPoint GetClosestNavigationPoint(Vector3 fromPosition, std::string_view namePrefix) override;
    std::optional<NavigationPoint> GetLastClosestApproachingPoint() const override { return lastApproachingPoint_; }
    NavigationPoint StartUsingEquipment(SceneObject& character, int exerciseTier) override;
    void StopUsingEquipment() override;
    NavigationPoint GetWorkingPoint(int exerciseTier) const override;
    NavigationPoint GetLeavingPoint() const override;

private:
    using Points = std::vector<NavigationPoint>;

    void OnWake() override;
    void OnDestroyed() override;

    const Model& GetModel() const;
    bool IsDoor() const;
    int WallMargin() const { return hasWallMargin() ? 1 : 0; }
    void UpdateLocalTransform(PlacementInRoom placementInRoom);
    void Occupy();
    void Vacate();
    void TryPendingPlacement();
    void StartEditMode();
    void EndEditMode();
    void SetObstacleEnabled(bool enabled) const;
    /*  The marker is hidden if it gets no colour.  */
    void ShowSelectionMarker(std::optional<MarkerColor> color, bool animated = false);
    /*  What hangs on a wall is hidden with it, unless the player has to do with it.  */
    void OpenWithWall() const;
    void CancelWrongPlacementHighlight();

    NavigationPoint PointAt(Vector3 position, Turn rotation) const;
    Points PointsNamed(std::string_view prefix) const;
    std::optional<NavigationPoint> ClosestUsable(Points points, Vector3 fromPosition) const;
    /*  The first to which a free way leads; any when there is none.  */
    std::optional<NavigationPoint> FirstUsable(const Points& points, const Vector3& fromPosition) const;
    NavigationPoint ClosestPerimeterPoint(Vector3 fromPosition) const;
    /*  The nearest place on the room's floor, or the position itself if there is none near.  */
    Vector3 OntoFloor(Vector3 position) const;
    std::optional<Vector3> SampleFloor(Vector3 position) const;

    // Settings of a piece that the scene places.
    Setting<int> estateType{this, "estateType"}, showAtLevel{this, "showAtLevel"};
    Setting<PlacementInRoom> placement{this, "placement"};
    Setting<bool> initiallyLocked{this, "initiallyLocked"}, editable{this, "editable", true};
    // Settings of all pieces.
    Setting<bool> selectable{this, "selectable", true}, hasWallMargin{this, "hasWallMargin"};
    Setting<Handle<EquipmentLook>> look{this, "look"};
    Setting<std::string> selectionPrefab{this, "selectionPrefab"}, movementMarkerPrefab{this, "movementMarkerPrefab"};
    Setting<float> obstacleInset{this, "obstacleInset"}; /* metres on each side */
    Setting<float> exerciseMovementTransitionTime{this, "exerciseMovementTransitionTime"};
    Setting<float> exerciseRotationTransitionTime{this, "exerciseRotationTransitionTime"};

    mutable Shared<const Model> model_;
    Handle<IEquipmentInfo> equipmentInfo_;
    PlacementInRoom pendingPlacement_;
    PlacementResult placementState_;
    bool isEdited_ = false;
    Handle<EquipmentSelectionMarker> selectionMarker_;
    Handle<EquipmentMovementMarker> movementMarker_;
    Tween wrongPlacementHighlight_;
    bool isSelected_ = false;

    Handle<SceneObject> workingCharacter_;
    int workingCharacterExerciseTier_ = 0;
    std::optional<NavigationPoint> lastApproachingPoint_;
};

}
