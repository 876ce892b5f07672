#include "game/core/framework/Feature.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/ITutorialsProvider.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterImplicit<ForceTutorialStart, OnTutorialStarted, OnTutorialFinished>("Quillfen.Liftora.Signals.Tutorial");
    Register<PresentationTutorial>("Quillfen.Liftora.Presentation.Facades.PresentationTutorial");
}

void BindApp(Context& app) {
    app.Bind<TutorialStateProvider, ITutorialStateProvider, ITutorialRunningProvider>().Shared();
    app.Bind<TutorialSharedState>().Shared();
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<LogicTutorial, ILogicTutorial>();
    gym.BindEach<CutScenesDirector, InitialTutorialsFinished>();
    gym.Bind<ITutorialsProvider, ICutScenesProvider>().To<ResourcesScenarioProvider>();
    gym.Bind<IScenarioRunner>().To<ScenarioRunner>();
}
}

extern const Feature tutorialsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
