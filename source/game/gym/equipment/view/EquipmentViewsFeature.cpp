#include "game/core/framework/Feature.h"
#include "game/gym/equipment/view/EquipmentViewStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationEquipmentManagerGame>("Quillfen.Liftora.Estate.View.PresentationEquipmentManagerGame");
    Register<PresentationEquipmentManagerDemo>("Quillfen.Liftora.Estate.PresentationEquipmentManagerDemo");
}
}

extern const Feature equipmentViewsFeature{.registerClasses = RegisterClasses};

}
