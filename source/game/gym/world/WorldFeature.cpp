#include "game/core/framework/Feature.h"
#include "game/gym/world/RememberParent.h"
#include "game/gym/world/TutorialPointer.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<RememberParent>("Quillfen.Liftora.View.RememberParent");
    Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer");
}
}

extern const Feature worldFeature{.registerClasses = RegisterClasses};

}
