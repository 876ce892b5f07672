#include "game/core/framework/Feature.h"
#include "game/gym/persons/view/PersonViewStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationCharacterManagerGame>("Quillfen.Liftora.Persons.View.PresentationCharacterManagerGame");
    Register<PresentationCharacterManagerDemo>("Quillfen.Liftora.Persons.View.PresentationCharacterManagerDemo");
}
}

extern const Feature personViewsFeature{.registerClasses = RegisterClasses};

}
