#include "game/core/framework/Feature.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/persons/PersonData.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/PersonsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterPersonData();
    RegisterImplicit<ExerciseSkipRequested>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) { app.Bind<SelectPersonSignal>().Shared(); }

void BindGym(Context& gym, GameMode mode) {
    gym.BindEach<PersonFactory, UsesExerciseSignal>();
    if (mode == GameMode::MainGame) {
        gym.Bind<ILogicPersonManager, IQueueManager>().To<LogicPersonManagerGame>();
        gym.Map<ExerciseSkipRequested>().To<SkipExerciseCommand>();
    } else {
        gym.Bind<ILogicPersonManager, IQueueManager>().To<LogicPersonManagerDemo>();
    }
}
}

extern const Feature personsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
