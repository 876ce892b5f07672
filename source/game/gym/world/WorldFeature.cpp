#include "game/core/framework/Feature.h"
#include "game/gym/world/ActorPositionProviders.h"
#include "game/gym/world/MaterialsReplacement.h"
#include "game/gym/world/RememberParent.h"
#include "game/gym/world/TutorialPointer.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<CharacterOverheadWorldPositionProvider>(
        "Quillfen.Liftora.View.Actors.OverheadUI.CharacterOverheadWorldPositionProvider");
    Register<MaterialsReplacement>("Quillfen.Liftora.View.Actions.MaterialsReplacement");
    Register<RememberParent>("Quillfen.Liftora.View.RememberParent");
    Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer");
}
}

extern const Feature worldFeature{.registerClasses = RegisterClasses};

}
