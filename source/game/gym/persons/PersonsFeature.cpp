/*
 * Connects the people of the gym to the rest of the game. The three functions register classes,
 * bind what belongs to the app and bind what belongs to one gym; personsFeature hands them over.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/gym/persons/LogicPersonManagerGame.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/persons/SkipExerciseCommand.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterPersonData();
    SaveInjector::Register<CharactersSaveModel>();
    RegisterImplicit<ExerciseSkipRequested>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) { app.Bind<SelectPersonSignal>().Shared(); }

void BindGym(Context& gym, GameMode mode) {
    gym.BindEach<UsesExerciseSignal, Selections>();
    // ExerciseSkipRequested is mapped to its command in the main game alone; the other modes get
    // the demo manager and no mapping here.
    if (mode == GameMode::MainGame) {
        gym.Bind<IPersonManager, ILogicPersonManager, IQueueManager>().To<LogicPersonManagerGame>();
        gym.Map<ExerciseSkipRequested>().To<SkipExerciseCommand>();
    } else {
        gym.Bind<IPersonManager, ILogicPersonManager, IQueueManager>().To<LogicPersonManagerDemo>();
    }
}
}

// Without extern a const at namespace scope would be private to this file.
extern const Feature personsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
