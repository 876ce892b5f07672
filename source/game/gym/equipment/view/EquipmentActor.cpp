/*
 * Puts a piece of equipment into its room, keeps its cells marked in the room's occupation maps
 * and changes its looks as it is selected, moved, delivered or repaired. The saved placement, the
 * tried pendingPlacement_ and the room's latest answer in placementState_ are shared by the
 * placing methods, and isEdited_ decides which of the two places counts. Outside edit mode
 * SetPlacement vacates the old cells, saves the new place and occupies it; in edit mode it only
 * checks the place against the maps. Init must come before any placing, since that needs the room,
 * and the looks of a wall piece also depend on the state in equipmentInfo_.
 */
#include "game/gym/equipment/view/EquipmentActor.h"

#include "engine/navigation/Obstacle.h"
#include "engine/objects/Layers.h"
#include "engine/pointer/Collider.h"
#include "game/gym/building/AutoHider.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/ui/overhead/OverheadUIIcon.h"

namespace Quillfen::Liftora {

namespace {
/*  Cells that stay free around a piece, so that people can reach every machine.  */
constexpr int aisleWidth = 1;

// The copy takes its parent's layer, so a marker made on a piece in the hidden layer is hidden
// too.
template <class Marker> Found<Marker> MakeMarker(const std::string& prefab, SceneObject& parent) {
    SceneObject& marker = World::Copy(*Found(Resources::Load<SceneObject>(prefab)), &parent);
    marker.SetLayerBelow(parent.layer);
    return marker.Get<Marker>();
}
}

// GetModel keeps the first model it gets, and OnWake already asks for it, so a recipe set later
// would leave footprint and obstacle with the old model.
void EquipmentActor::SetRecipe(const std::string& recipe) const { Look().MainModel().recipe.Set(recipe); }

const Model& EquipmentActor::GetModel() const {
    if (!model_) model_ = Look().MainModel().GetModel();
    if (!model_) throw GoneError("the model of " + GetObject().Path());
    return *model_;
}

StaticEquipmentInfo EquipmentActor::AsStaticEquipment() const {
    return {estateType(), placement(), showAtLevel(), initiallyLocked(), editable()};
}

void EquipmentActor::OnWake() {
    SetObstacleEnabled(false);
    Obstacle& obstacle = *GetObject().Get<Obstacle>();
    // The inset comes off both sides of each dimension: a side of 2 m with an inset of 0.1 leaves
    // 1.8 m.
    obstacle.obstacle.Set({GetModel().Footprint() - 2 * obstacleInset()});
    obstacle.isPassable.Set(true); // pieces close nobody in, however the player places them
    SetObstacleEnabled(true);
    GetObject().Get<AutoHider>()->SetEnabled(false);
}

// Whatever the caller asks, a piece whose model takes no floor gets no obstacle. This differs from
// OccupiesFloorSpace, which also counts doors.
void EquipmentActor::SetObstacleEnabled(bool enabled) const {
    GetObject().Get<Obstacle>()->SetEnabled(enabled && GetModel().takesFloor);
}

void EquipmentActor::Init(IEquipmentInfo& equipmentInfo, RoomConductor& roomConductor, DisplayMode displayMode) {
    equipmentInfo_ = &equipmentInfo;
    estateType.Set(equipmentInfo.GetEstateType().id);
    selectedEquipmentAnimation = -1;
    Actor::Init(equipmentInfo.Id(), roomConductor, displayMode, KeepPlace::Local);

    Look().SetLocked(equipmentInfo.IsLocked());
    Look().ShowDelivery(equipmentInfo.IsInDelivery());
    // Locked pieces carry the repair marker as well, which is why StartedUnlocking has to take it
    // off.
    Look().ShowRepairMarker(equipmentInfo.IsLocked() || equipmentInfo.IsRepairing() || equipmentInfo.IsBroken());
    if (IsDoor()) Look().OpenDoor();
    UpdateAvailability();
}

void EquipmentActor::Destroy() {
    isEdited_ = false;
    Vacate();
    Actor::Destroy();
}

void EquipmentActor::OnDestroyed() {
    Vacate();
    if (RoomConductor* const room = GetRoomConductor(); room && WallMounted()) room->wallPiecesMoved();
}

// Footprint.

RoomCoordinates EquipmentActor::Size() const { return {GetModel().cellsX, GetModel().cellsZ}; }

bool EquipmentActor::WallMounted() const { return GetModel().onWall; }

bool EquipmentActor::IsDoor() const {
    return equipmentInfo_ && equipmentInfo_->GetEstateType().itemType == EstateType::Subtype::Door;
}

bool EquipmentActor::OccupiesFloorSpace() const {
    // People walk over a door's cells, so a single machine on them would shut the gym.
    return GetModel().takesFloor || IsDoor();
}

RoomCoordinates EquipmentActor::WallSize() const { return WallMounted() ? RoomCoordinates{Size().x, 1} : Size(); }

RoomCoordinates EquipmentActor::WallSizeWithMargin() const {
    // The margin widens the strip at both ends but not its thickness: a piece 3 cells wide with
    // margin 1 gets 5 by 1.
    return WallMounted() ? RoomCoordinates{Size().x + 2 * WallMargin(), 1} : Size();
}

RoomCoordinates EquipmentActor::OrientedWallSizeWithMargin() const {
    return WallMounted() ? WallSizeWithMargin().GetOrientedSize(GetPlacementInRoom().heading) : RoomCoordinates();
}

RoomCoordinates EquipmentActor::WallPositionWithMargin() const {
    const auto [position, heading] = GetPlacementInRoom();
    if (!WallMounted()) return position;
    const int margin = WallMargin(), back = Size().y - 1;
    // One offset for each heading, from the piece's corner to that of its strip. Headings 0 and 2
    // widen along x, 1 and 3 along y, and 2 and 3 have the wall behind the last row. A piece 3
    // wide and 2 deep at (4, 5) with heading 2 and margin 1 has back 1, so its strip starts at (3,
    // 6).
    const RoomCoordinates offsets[] = {{-margin, 0}, {0, -margin}, {-margin, back}, {back, -margin}};
    return position + offsets[heading];
}

// Placing.

void EquipmentActor::SetPlacement(PlacementInRoom placementInRoom) {
    // The mask leaves 0 to 3, so 5 becomes 1; WallPositionWithMargin picks from a table of four by
    // this number.
    placementInRoom.heading &= 3; // a save can hold any number
    CancelWrongPlacementHighlight();
    if (isEdited_) {
        if (!editable()) return;
        // The saved placement stays as it was until EndEditMode, so ResetPlacement can still go
        // back to it.
        pendingPlacement_ = placementInRoom;
        return TryPendingPlacement();
    }
    // The old cells must be given up first, because Occupy overwrites the placementState_ by which
    // they are released.
    Vacate();
    placement.Set(placementInRoom);
    Occupy();
}

void EquipmentActor::ResetPlacement() { SetPlacement(placement()); }

void EquipmentActor::UpdateLocalTransform(PlacementInRoom placementInRoom) {
    const RoomConductor& room = *GetRoomConductor();
    const auto [position, heading] = placementInRoom;
    const RoomCoordinates size = Size().GetOrientedSize(heading);
    GetTransform().SetLocalPosition(room.coordsMapper().AlignPositionFromRoomCooordinates(position, size));
    GetTransform().SetLocalAngles({0, placementInRoom.GetHeadingDegrees(/*invert=*/WallMounted()), 0});

    // A room of blocks has one cell less than its blocks cover, so its far walls stand a cell behind the last row.
    const RoomCoordinates end = position + size, limit = room.roomSetupData().MaxSizeInCells();
    // The piece touches a far wall when its end reaches the room's limit: at y 8 with an oriented
    // depth of 2 it ends at 10, which counts for heading 2 in a room 10 cells deep.
    const bool isOnFarWall =
        WallMounted() && ((heading == 2 && end.y == limit.y) || (heading == 3 && end.x == limit.x));
    const bool hasGap = isOnFarWall && room.roomSetupData().IsBlockGrid();
    // The shift runs along the piece's own z, which turns with the root, so one value serves both
    // far walls. Writing 0 otherwise takes back an earlier shift.
    Look().GetTransform().SetLocalPosition({0, 0, hasGap ? room.coordsMapper().cellSize : 0});
    OpenWithWall();
    if (WallMounted()) GetRoomConductor()->wallPiecesMoved();

    if (!workingCharacter_) return;
    const NavigationPoint point = GetWorkingPoint(workingCharacterExerciseTier_);
    workingCharacter_->transform.SetPosition(point.position);
    workingCharacter_->transform.SetTurn(point.rotation);
}

void EquipmentActor::Occupy() {
    UpdateLocalTransform(placement());
    // An inactive piece, such as a static one above the player's level, is moved but marks no
    // cells, so it needs another SetPlacement once UpdateAvailability has shown it.
    if (!GetObject().IsActive()) return;
    placementState_ = GetRoomConductor()->AddEquipmentToOccupationMap(*this);
    Look().SetWrongPlacement(!IsPlacementValid());
    if (IsPlacementValid()) onEquipmentActorPlacementUpdated(Id(), placement());
}

void EquipmentActor::Vacate() {
    if (RoomConductor* const room = GetRoomConductor()) room->RemoveEquipmentFromOccupationMap(placementState_);
}

// Needs both markers to exist and isEdited_ to be set, since GetPlacementInRoom must give the
// tried place. It asks the room without adding the piece to the maps.
void EquipmentActor::TryPendingPlacement() {
    const RoomConductor& room = *GetRoomConductor();
    UpdateLocalTransform(pendingPlacement_);
    placementState_ = room.CheckOccupationMap(*this, /*alsoCheckConstraints=*/true, aisleWidth);
    const MarkerColor color = IsPlacementValid() ? MarkerColor::Active : MarkerColor::WrongPlacement;
    Look().SetWrongPlacement(!IsPlacementValid());
    selectionMarker_->SetColor(color);
    movementMarker_->SetColor(color);
    movementMarker_->UpdateState(pendingPlacement_, OrientedSize(), room.RoomSize(), room.coordsMapper().cellSize,
                                 WallMounted());
}

void EquipmentActor::SetEditMode(bool editMode, bool editThisObject) {
    if (editMode && editThisObject) return StartEditMode();
    // This comes before the marker is changed, as the last check in EndEditMode still colours the
    // selection marker.
    EndEditMode();
    CancelWrongPlacementHighlight();
    ShowSelectionMarker(editMode ? std::optional(MarkerColor::Inactive) : std::nullopt);
}

void EquipmentActor::StartEditMode() {
    // A repeated call must not put the saved placement over the place being tried.
    if (isEdited_) return;
    CancelWrongPlacementHighlight();
    ShowSelectionMarker(MarkerColor::Active, /*animated=*/true);
    isEdited_ = true;
    Body().isSolid = true; // he grips it between its bars, too
    pendingPlacement_ = placement();
    // A piece that cannot be edited still gets the marker and the solid body, but keeps its cells
    // and obstacle.
    if (!editable()) return;
    // Its own cells must be free before the first try, or the piece would be in its own way.
    Vacate();
    SetObstacleEnabled(false);
    movementMarker_ = MakeMarker<EquipmentMovementMarker>(movementMarkerPrefab(), GetObject());
    TryPendingPlacement();
}

void EquipmentActor::EndEditMode() {
    if (isEdited_ && editable()) TryPendingPlacement(); // a new level may have put something there
    if (!std::exchange(isEdited_, false)) return;
    Body().isSolid = false;
    GetObject().Get<AutoHider>()->staysOnce = true;
    if (!editable()) return;
    movementMarker_->GetObject().Destroy();
    // If the last try failed, the saved placement is untouched and Occupy returns the piece there.
    // The answer has to be read before Occupy replaces it.
    if (IsPlacementValid()) placement.Set(pendingPlacement_);
    Occupy();
    SetObstacleEnabled(true);
}

Collider& EquipmentActor::Body() const { return *Look().MainModel().GetObject().Get<Collider>(); }

// Looks.

void EquipmentActor::ShowSelectionMarker(std::optional<MarkerColor> color, bool animated) {
    if (!color) {
        if (selectionMarker_) selectionMarker_->GetObject().Destroy();
        return OpenWithWall();
    }
    if (!selectionMarker_) {
        selectionMarker_ = MakeMarker<EquipmentSelectionMarker>(selectionPrefab(), GetObject());
        selectionMarker_->UpdateSize(GetModel().Footprint());
        OpenWithWall();
    }
    selectionMarker_->SetPulsing(animated);
    selectionMarker_->SetColor(*color);
    if (animated) Look().Ping();
}

// The outcome depends on the marker and the delivery state, so call it after either has changed.
// Floor pieces keep the hider switched off, as OnWake left it.
void EquipmentActor::OpenWithWall() const {
    if (!WallMounted()) return;
    const bool isInDelivery = equipmentInfo_ && equipmentInfo_->IsInDelivery();
    AutoHider& hider = *GetObject().Get<AutoHider>();
    hider.LookAgain();
    hider.SetEnabled(!IsDoor() && !isInDelivery && !selectionMarker_);
}

void EquipmentActor::SetSelection(bool selected) {
    isSelected_ = selected;
    CancelWrongPlacementHighlight();
    if (OverheadUIIcon* const icon = GetOverheadUIIcon()) icon->frontIcon = selected;
    // During editing the marker belongs to edit mode, and TryPendingPlacement would fail without
    // it.
    if (!isEdited_) ShowSelectionMarker(selected ? std::optional(MarkerColor::Active) : std::nullopt, selected);
}

void EquipmentActor::SetWrongPlacementHighlight(float resetTime) {
    // A call during a running highlight is dropped and does not lengthen it.
    if (isEdited_ || wrongPlacementHighlight_.IsRunning()) return;
    if (!isSelected_) ShowSelectionMarker(MarkerColor::WrongPlacement);
    Look().SetWrongPlacement(true);
    wrongPlacementHighlight_ = CallAfter(this, resetTime, [this] {
        if (!isSelected_) ShowSelectionMarker(std::nullopt);
        // Goes back to the room's latest answer instead of simply clearing, since the piece may
        // really stand on taken cells.
        Look().SetWrongPlacement(!IsPlacementValid());
    });
}

void EquipmentActor::CancelWrongPlacementHighlight() { wrongPlacementHighlight_.Finish(); }

void EquipmentActor::SetDisplayMode(DisplayMode displayMode) {
    Actor::SetDisplayMode(displayMode);
    if (!equipmentInfo_ || IsDoor()) return;
    GetObject().SetLayerBelow(Layers::Find(displayMode == DisplayMode::Hidden ? "Hidden" : "Default"));
}

bool EquipmentActor::UpdateAvailability() const {
    if (!equipmentInfo_->IsStatic() || showAtLevel() <= 0) return false;
    // Must be read before SetActive. With showAtLevel 5, the first call after the player reaches
    // level 5 returns true and later ones false, so the piece pops in once.
    const bool appears = !GetObject().IsActive() && equipmentInfo_->MeetsLevelRequirement();
    GetObject().SetActive(equipmentInfo_->MeetsLevelRequirement());
    if (appears) Look().PopIn();
    return appears;
}

void EquipmentActor::SetRepairMode(bool repair) const {
    Look().ShowRepairMarker(repair);
    Look().Ping();
}

void EquipmentActor::StartedUnlocking() const {
    Look().SetLocked(false);
    Look().ShowRepairMarker(false);
}

void EquipmentActor::OnAssemblyStarted() {
    Look().ShowDelivery(true);
    // OpenWithWall reads the delivery state from equipmentInfo_, so that must have changed before
    // this is called; the same holds when delivery is confirmed.
    OpenWithWall();
    Look().PopIn();
}

void EquipmentActor::OnAssemblyComplete() { Look().Ping(); }

void EquipmentActor::OnAssemblyCompleteConfirmed() {
    Look().ShowDelivery(false);
    GetObject().Get<AutoHider>()->staysOnce = true;
    OpenWithWall();
    Look().PopIn();
}

void EquipmentActor::OnUpgraded(int) { Look().Jump(); }

}
