/*
 * Puts the tutorials into the game as a feature. One function registers the feature's classes
 * under names, and two more bind its services in the contexts of the app and of a gym. The
 * tutorialsFeature object at the end hands these functions to the framework. State bound in the
 * app context is what the lessons of a gym share; the logic that chooses lessons and the runner
 * that plays scenarios are bound per gym.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/tutorials/CutScene.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/ResourcesScenarioProvider.h"
#include "game/features/tutorials/ScenarioRunner.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialStateProvider.h"
#include "game/features/tutorials/sequences/TutorialSequences.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/LessonArrow.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/features/tutorials/view/TutorialAnchor.h"
#include "game/features/tutorials/view/TutorialMsgView.h"
#include "game/features/tutorials/view/ZidaWindows.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

// Register takes one class and its whole name, RegisterIn takes a list of classes and one string
// for all of them.
void RegisterClasses() {
    SaveInjector::Register<TutorialSaveModel>();
    RegisterImplicit<ForceTutorialStart, OnTutorialStarted, OnTutorialFinished>("Quillfen.Liftora.Signals.Tutorial");
    Register<PresentationTutorial>("Quillfen.Liftora.Presentation.Facades.PresentationTutorial");
    Register<TutorialMsgView>("Quillfen.Liftora.View.UI.TutorialMsgView");
    RegisterIn<TutorialAnchor, TrainersButtonAnchor, LessonArrow, HintObstacle>("Quillfen.Liftora.Tutorial.Anchors");
    RegisterIn<FullZidaWindow, FullZidaViewModel, ZidaHintTutorialWindow, ZidaHintViewModel, ZidaModalHintWindow,
               ZidaModalHintViewModel>("Quillfen.Liftora.View.UI.Windows.Tutorial");
    RegisterIn<CutScene, CarCutScene, IntroCutScene, CutSceneMainCamera>("Quillfen.Liftora.Tutorial.CutScenes");

    // Each of these functions holds the list of its own source file. A new sequence or step has to
    // be added to that list, not here.
    RegisterTutorialSequences();
    RegisterScenarioSteps();
    RegisterGameActionSteps();
    RegisterWindowSteps();
    RegisterWaitSteps();
    RegisterFetchSteps();
    RegisterPointerSteps();
    RegisterCameraSteps();
    RegisterAnalyticsAndAddonSteps();
}

void BindApp(Context& app) {
    app.Bind<TutorialStateProvider, ITutorialStateProvider, ITutorialRunningProvider>().Shared();
    app.Bind<TutorialSharedState>().Shared();
}

// The mode has no name because it is not used: the bindings are the same for every mode.
void BindGym(Context& gym, GameMode) {
    gym.Bind<LogicTutorial, ILogicTutorial>();
    gym.Bind<CutScenesDirector, ICutScenesDirector>();
    gym.Bind<InitialTutorialsFinished>();
    // Tutorials and cut scenes come from one class, bound under both interfaces at once.
    gym.Bind<ITutorialsProvider, ICutScenesProvider>().To<ResourcesScenarioProvider>();
    gym.Bind<IScenarioRunner>().To<ScenarioRunner>();
}
}

// A const object at namespace scope is local to its source file by default; extern makes this one
// visible to the code that collects the features.
extern const Feature tutorialsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
