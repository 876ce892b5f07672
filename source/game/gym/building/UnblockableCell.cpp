/*
 * Sets up, animates and turns the sign of one locked block. Once Initialize has stored the block,
 * a tap sends it through expandRequested, and the late update keeps the board facing as the camera
 * does.
 */
#include "game/gym/building/UnblockableCell.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/ui/effects/Punch.h"

namespace Quillfen::Liftora {

void UnblockableCell::Initialize(RoomCoordinates coordinates, std::span<const BlockSide> sides) {
    blockCoords_ = coordinates;
    // Arrows are only added, so a second call would leave the first ones standing.
    for (const BlockSide side : sides)
        World::Copy(*arrowPrefab(), previewRoot().Get()).transform.SetLocalTurn(RotationFromSide(side));
}

void UnblockableCell::ShowAvailable(bool available) {
    ModelInstance& model = *board()->Get<ModelInstance>();
    model.paint.Set(available ? availablePaint() : Map<std::string, std::string>());
    model.Refresh();
}

void UnblockableCell::PopUp() {
    board()->transform.SetLocalScale(0.01f);
    ScaleTo(*board(), 1, 0.4f).After(0.4f).With(Ease::OutBack);
}

void UnblockableCell::OnLateUpdate() {
    const Camera* const camera = Camera::Main();
    // While the yaw stays the same, the board's transform is not written.
    if (!camera || camera->GetTransform().Yaw() == cameraYaw_) return;
    cameraYaw_ = camera->GetTransform().Yaw();
    board()->transform.SetYaw(cameraYaw_);
}

void UnblockableCell::OnPointerClick(PointerData&) {
    Punch(*board(), 1, 0.15f, 0.3f);
    Sound::Play("tap");
    expandRequested(blockCoords_);
}

}
