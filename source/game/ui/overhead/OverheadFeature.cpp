/*
 * Registers the component classes of the overhead icons under their full names and offers this as
 * a Feature.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/BarJuiceCloudView.h"
#include "game/ui/overhead/EquipmentPlacementIcon.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/overhead/SmallIcons.h"

namespace Quillfen::Liftora {

namespace {
// The names are plain strings, so renaming a class in the code does not change them. The icon and
// the manager stand directly under OverheadUI, the others under Components. ActionIcon has no
// entry, only the classes derived from it.
void RegisterClasses() {
    Register<OverheadUIIcon>("Quillfen.Liftora.View.UI.OverheadUI.OverheadUIIcon");
    Register<OverheadUIManager>("Quillfen.Liftora.View.UI.OverheadUI.OverheadUIManager");
    Register<AnimatedActionIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.AnimatedActionIcon");
    Register<BarJuiceCloudView>("Quillfen.Liftora.View.UI.OverheadUI.Components.BarJuiceCloudView");
    Register<BarJuiceCloudViewItem>("Quillfen.Liftora.View.UI.OverheadUI.Components.BarJuiceCloudViewItem");
    Register<EquipmentPlacementIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.EquipmentPlacementIcon");
    Register<FixedEquipIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.FixedEquipIcon");
    Register<HintTextIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.HintTextIcon");
    Register<SingleActionAnimatedIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.SingleActionAnimatedIcon");
    Register<SingleActionIcon>("Quillfen.Liftora.View.UI.OverheadUI.Components.SingleActionIcon");
    Register<SingleActionIconWithRewardMultiplier>(
        "Quillfen.Liftora.View.UI.OverheadUI.Components.SingleActionIconWithRewardMultiplier");
}
}

// A const at namespace level is private to its source file by default; extern lets other files
// refer to it.
extern const Feature overheadFeature{.registerClasses = RegisterClasses};

}
