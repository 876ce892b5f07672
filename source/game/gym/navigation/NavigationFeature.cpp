/*
 * Registers NavigationController by its full class name through navigationFeature.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/navigation/NavigationController.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<NavigationController>("Quillfen.Liftora.View.NavigationHelpers.NavigationController");
}
}

// Without extern, a const at namespace scope could not be reached from other files.
extern const Feature navigationFeature{.registerClasses = RegisterClasses};

}
