#include "game/core/framework/Feature.h"
#include "game/gym/world/TutorialPointer.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer"); }
}

extern const Feature worldFeature{.registerClasses = RegisterClasses};

}
