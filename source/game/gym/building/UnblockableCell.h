/*  The sign on a locked block that touches the open ones. A tap on it asks for that block.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/pointer/PointerHandlers.h"
#include "engine/values/Collections.h"
#include "game/gym/grid/RoomCoordinates.h"

#include <span>

namespace Quillfen::Liftora {

class UnblockableCell : public Component, public IPointerClick {
public:
    Event<RoomCoordinates> expandRequested;

    /*  The preview gets an arrow from each of these sides.  */
    void Initialize(RoomCoordinates coordinates, std::span<const BlockSide> sides);
    RoomCoordinates BlockCoords() const { return blockCoords_; }
    void ShowPreview(bool visible) { previewRoot()->SetActive(visible); }
    /*  The board is pale until the room may grow.  */
    void ShowAvailable(bool available);
    void PopUp();

private:
    void OnLateUpdate() override;
    void OnPointerClick(PointerData& data) override;

    Setting<Handle<SceneObject>> board{this, "board"};
    Setting<Map<std::string, std::string>> availablePaint{this, "availablePaint"};
    Setting<Handle<SceneObject>> previewRoot{this, "previewRoot"};
    Setting<Handle<SceneObject>> arrowPrefab{this, "arrowPrefab"};
    RoomCoordinates blockCoords_;
    float cameraYaw_ = 0;
};

}
