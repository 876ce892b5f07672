/*
 * Connects personas to the rest of the game: it registers the save model and the scene components,
 * and binds the services. The factory for role save data is bound in the application's context,
 * while the spawner and the manager are bound in the gym's.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/career/personas/Pedestrians.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/PersonaManager.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/personas/PersonsInstaller.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    // PersonaManager reads and writes its personas through this model.
    SaveInjector::Register<PersonasSaveModel>();
    Register<GenericPersonaSpawner>("Quilfen.Liftora.Persons.GenericPersonaSpawner");
    Register<PedestriansDirector>("Quillfen.Liftora.Persons.City.PedestriansDirector");
    Register<PersonView>("Quillfen.Liftora.Persons.Views.PersonView");
    Register<PersonOverheadIcon>("Quillfen.Liftora.Persons.Views.PersonOverheadIcon");
    Register<PersonBump>("Quillfen.Liftora.Persons.Views.PersonBump");
    Register<PersonSelection>("Quillfen.Liftora.Persons.Views.PersonSelection");
    Register<PersonInteractable>("Quillfen.Liftora.Persons.Views.PersonInteractable");
    Register<PersonPortraitView>("Quillfen.Liftora.Persons.Views.Utils.PersonPortraitView");
}
}

extern const Feature personasFeature{.registerClasses = RegisterClasses};

void PersonsInstaller::InstallApplication(Context& app) { app.Bind<PersonaSaveDataFactory>().Shared(); }

void PersonsInstaller::InstallSharedComponents(Context& gym) {
    gym.Bind<PersonaSpawner>();
    // Bound with its interface, which the type spawners inject; Prepare below asks for the class
    // itself.
    gym.Bind<PersonaManager, IPersonaManager>();
}

// This relies on InstallSharedComponents having bound the manager in the same context.
void PersonsInstaller::Prepare(Context& gym) { gym.Get<PersonaManager>().Prepare(); }

}
