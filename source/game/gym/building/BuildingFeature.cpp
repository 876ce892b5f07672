/*
 * Registers the scene classes of the building under full dotted names and offers that step to the
 * framework as one Feature. Nothing here creates or runs any of them.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/building/AutoHider.h"
#include "game/gym/building/BlockGridRoomView.h"
#include "game/gym/building/SelectionBorder.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/building/WallSector.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<AutoHider>("Quillfen.Liftora.View.Actions.AutoHider");
    Register<AutoHiderBatcher>("Quillfen.Liftora.View.Actions.AutoHiderBatcher");
    Register<FloorSelectionBorder>("Quillfen.Liftora.View.Selections.FloorSelectionBorder");
    Register<WallSelectionBorder>("Quillfen.Liftora.View.Selections.WallSelectionBorder");
    // The dotted names have parts, such as Rooms.View, that the C++ namespace lacks.
    Register<BlockGridRoomView>("Quillfen.Liftora.Rooms.View.BlockGridRoomView");
    Register<UnblockableCell>("Quillfen.Liftora.Rooms.View.UnblockableCell");
    Register<WallPart>("Quillfen.Liftora.Rooms.View.WallPart");
    Register<WallSector>("Quillfen.Liftora.Rooms.View.WallSector");
    Register<PresetWallSector>("Quillfen.Liftora.Rooms.View.PresetWallSector");
}
}

// Without extern a const at namespace scope would be private to this source, and no other could
// link to it.
extern const Feature buildingFeature{.registerClasses = RegisterClasses};

}
