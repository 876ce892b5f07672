#include "game/core/framework/Feature.h"
#include "game/ui/widgets/AddressableViews.h"
#include "game/ui/widgets/WidgetsStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<AddressableGroupController>("AddressableGroupController");
    Register<AddressableGroupView>("Quillfen.Liftora.Utils.AddressableService.Game.AddressableGroupView");
    Register<AddressableLazyView>("Quillfen.Liftora.Utils.AddressableService.Game.AddressableLazyView");
    Register<TooltipPresenter>("Quillfen.Liftora.Presentation.Facades.TooltipPresenter");
}
}

extern const Feature widgetsFeature{.registerClasses = RegisterClasses};

}
