/*
 * Binds the component classes of the gym's world to the dotted names they are registered under.
 * The work sits in one function, which worldFeature carries as a pointer, so nothing is registered
 * until somebody calls it through the feature.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/world/ActorPositionProviders.h"
#include "game/gym/world/MaterialsReplacement.h"
#include "game/gym/world/ObjectAttachment.h"
#include "game/gym/world/Openers.h"
#include "game/gym/world/RememberParent.h"
#include "game/gym/world/SceneTools.h"
#include "game/gym/world/StorageOpener.h"
#include "game/gym/world/TutorialParticlesStarter.h"
#include "game/gym/world/TutorialPointer.h"

namespace Quillfen::Liftora {

namespace {
// The unnamed namespace keeps this function private to its source file, so other features can have
// a RegisterClasses of their own without a clash at link time.
void RegisterClasses() {
    // The name is a separate string, so renaming the C++ class leaves it as it is. It need not
    // follow the C++ namespace either.
    Register<CharacterOverheadWorldPositionProvider>(
        "Quillfen.Liftora.View.Actors.OverheadUI.CharacterOverheadWorldPositionProvider");
    Register<MaterialsReplacement>("Quillfen.Liftora.View.Actions.MaterialsReplacement");
    Register<ComingSoonOpener>("Quillfen.Liftora.Presentation.Openers.ComingSoonOpener");
    Register<HqOpener>("Quillfen.Liftora.Presentation.Openers.HqOpener");
    Register<NewsOpener>("Quillfen.Liftora.Presentation.Openers.NewsOpener");
    // The house and its opener are registered apart, as they are two components that meet on one
    // object at run time.
    Register<StorageCityObject>("Quillfen.Liftora.Storage.Views.StorageCityObject");
    Register<StorageOpener>("Quillfen.Liftora.Storage.Views.StorageOpener");
    Register<RememberParent>("Quillfen.Liftora.View.RememberParent");
    Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer");
    Register<TutorialParticlesStarter>("Quillfen.Liftora.Utils.TutorialParticlesStarter");
    Register<AutoDestroyer>("Quillfen.Liftora.View.AutoDestroyer");
    Register<AutoDisableWhenAllOtherObjectsDisabled>("Quillfen.Liftora.View.AutoDisableWhenAllOtherObjectsDisabled");
    Register<DelayedActivator>("Quillfen.Liftora.View.DelayedActivator");
    Register<GameObjectsArray>("Quillfen.Liftora.View.GameObjectsArray");
    Register<ObjectAttachment>("Quillfen.Liftora.View.ObjectAttachment");
    Register<OnEnableDisableEvent>("Quillfen.Liftora.View.OnEnableDisableEvent");
    Register<Rotator>("Quillfen.Liftora.View.Rotator");
    Register<TriggerHandler>("Quillfen.Liftora.View.TriggerHandler");
}
}

// A const object at namespace scope is private to its source file by default; extern lets other
// files link to it.
extern const Feature worldFeature{.registerClasses = RegisterClasses};

}
