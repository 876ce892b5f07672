/*
 * Colours and places the marks around a piece on the floor. Both kinds of marker share the
 * colouring, which repaints the models below them, and the gap that is added to half the
 * footprint. The selection marker spreads its corners and can pulse; the movement marker sets its
 * arrows along the room's axes and hides those that point where the piece cannot go.
 */
#include "game/gym/equipment/view/EquipmentMarkers.h"

#include "engine/drawing/ModelInstance.h"

namespace Quillfen::Liftora {

void EquipmentMarker::SetColor(MarkerColor color) {
    const std::string& name = color == MarkerColor::Active     ? activeSelection()
                              : color == MarkerColor::Inactive ? inactiveSelection()
                                                               : wrongPlacement();
    for (ModelInstance* mark : GetObject().GetAllBelow<ModelInstance>(Among::All)) {
        mark->paint.Set({{"mark", name}});
        mark->Refresh();
    }
}

// A corner's own turn tells where it belongs. Unturned it points to (-1, 0, -1), so with a
// footprint of 2 by 3 and a gap of 0.1 it goes to (-1.1, 0, -1.6).
void EquipmentSelectionMarker::UpdateSize(Vector2 footprint) {
    const Vector2 half = footprint * 0.5f + gap();
    for (SceneObject* corner : GetObject().Children()) {
        const Vector3 outwards = glm::sign(corner->transform.LocalTurn() * Vector3(-1, 0, -1));
        corner->transform.SetLocalPosition({outwards.x * half.x, 0, outwards.z * half.y});
    }
}

// Repeating the current state does nothing, so the pulse does not start over. The scale returns to
// 1 on every change, or the corners would stay at the size where the pulse was stopped.
void EquipmentSelectionMarker::SetPulsing(bool isPulsing) {
    if (isPulsing == pulse_.IsRunning()) return;
    pulse_.Stop();
    GetTransform().SetLocalScale(1);
    if (!isPulsing) return;
    pulse_ = ScaleTo(GetObject(), selectionMarkerScale(), selectionMarkerScaleTime())
                 .With(Ease::InOutSine)
                 .Repeat(-1, Repeats::ThereAndBack);
}

void EquipmentMovementMarker::UpdateState(PlacementInRoom placement, RoomCoordinates orientedSize,
                                          RoomCoordinates roomSize, float cellSize, bool wallMounted) {
    // Undoing the parent's turn keeps the arrows on the room's axes, which is why the size passed
    // in must already be the turned one.
    GetTransform().SetLocalTurn(glm::inverse(GetObject().Parent()->transform.LocalTurn()));
    const Vector2 half = Vector2(orientedSize.x, orientedSize.y) * (cellSize / 2) + gap();
    // A wall piece slides along its wall alone: in x at an even heading, in y at an odd one.
    const bool isAcross = placement.heading % 2 != 0;
    const bool slidesInX = !wallMounted || !isAcross, slidesInY = !wallMounted || isAcross;
    const RoomCoordinates from = placement.position, to = from + orientedSize;

    const auto show = [](SceneObject& arrow, Vector3 at, bool canGo) {
        arrow.transform.SetLocalPosition(at);
        arrow.SetActive(canGo);
    };
    // An arrow shows while at least one cell is left on its side. At x 3 with a width of 2 in a
    // room of 5, the far edge is 5, so the arrow to higher x is hidden and the one to lower x
    // stays. Other pieces are not considered.
    show(*minXMarker(), {-half.x, 0, 0}, slidesInX && from.x > 0);
    show(*maxXMarker(), {half.x, 0, 0}, slidesInX && to.x < roomSize.x);
    show(*minYMarker(), {0, 0, -half.y}, slidesInY && from.y > 0);
    show(*maxYMarker(), {0, 0, half.y}, slidesInY && to.y < roomSize.y);
}

}
