/*
 * Registers the headquarters window, its view model and the view model of its cards, each under
 * its full dotted name.
 */
#include "game/core/framework/Feature.h"
#include "game/features/headquarters/HqWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<HqWindow>("Quillfen.Liftora.View.UI.Windows.HqWindow");
    Register<HqViewModel>("Quillfen.Liftora.View.UI.Windows.HqViewModel");
    Register<HqCategoryViewModel>("Quillfen.Liftora.View.UI.Windows.HqCategoryViewModel");
}
}

extern const Feature headquartersFeature{.registerClasses = RegisterClasses};

}
