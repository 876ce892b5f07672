#include "game/core/framework/Feature.h"
#include "game/ui/widgets/WidgetsStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<TooltipPresenter>("Quillfen.Liftora.Presentation.Facades.TooltipPresenter"); }
}

extern const Feature widgetsFeature{.registerClasses = RegisterClasses};

}
