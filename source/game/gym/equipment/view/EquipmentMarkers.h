/*  What is drawn on the floor around a piece: the corners of the selected one, and the
    arrows of the one being moved.  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"
#include "game/gym/grid/PlacementInRoom.h"

namespace Quillfen::Liftora {

enum class MarkerColor { Active, Inactive, WrongPlacement };

/*  Its children are models with a slot "mark".  */
class EquipmentMarker : public Component {
public:
    void SetColor(MarkerColor color);

protected:
    Setting<float> gap{this, "gap"}; /* metres between the footprint and the marks */

private:
    Setting<std::string> activeSelection{this, "activeSelection"}, inactiveSelection{this, "inactiveSelection"};
    Setting<std::string> wrongPlacement{this, "wrongPlacement"};
};

/*  Four corners, each turned to its own.  */
class EquipmentSelectionMarker : public EquipmentMarker {
public:
    /*  The footprint is in metres.  */
    void UpdateSize(Vector2 footprint);
    void SetPulsing(bool isPulsing);

private:
    Setting<float> selectionMarkerScale{this, "selectionMarkerScale", 1};
    Setting<float> selectionMarkerScaleTime{this, "selectionMarkerScaleTime"};
    Tween pulse_;
};

/*  Four arrows. They lie along the room's axes however the piece is turned, and show where it can still go.  */
class EquipmentMovementMarker : public EquipmentMarker {
public:
    void UpdateState(PlacementInRoom placement, RoomCoordinates orientedSize, RoomCoordinates roomSize, float cellSize,
                     bool wallMounted);

private:
    Setting<Handle<SceneObject>> minXMarker{this, "minXMarker"}, maxXMarker{this, "maxXMarker"};
    Setting<Handle<SceneObject>> minYMarker{this, "minYMarker"}, maxYMarker{this, "maxYMarker"};
};

}
