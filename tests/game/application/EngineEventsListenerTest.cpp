/*
 * Checks that the listener turns the engine's pause and focus notices into signals of the
 * application's context, and that a pause logs the tutorials that are running. Events are raised
 * by hand, also at moments when signals or scenarios do not exist yet.
 */
#include "engine/Play.h"

#include "game/application/EngineEventsListener.h"

namespace Quillfen::Liftora {
namespace {

using EngineEventsTest = PlayTest;

TEST_F(EngineEventsTest, NoticesOfTheSystemBecomeSignals) {
    struct Hearer : Object {
        std::string heard;
        void OnPause(bool pause) { heard += pause ? "paused " : "resumed "; }
        void OnFocus(bool focus) { heard += focus ? "focus " : "no focus "; }
    } hearer;
    const Owned<Context> app = Make<Context>();
    World::Create("Listener").Add<EngineEventsListener>();
    // This comes before any signal is bound and must do no harm; it is also missing from what the
    // hearer has heard.
    engine.pauseChanged(true);

    app->Bind<Signals::ApplicationPausedSignal>();
    app->Get<Signals::ApplicationPausedSignal>().AddListener(&hearer, &Hearer::OnPause);
    app->Bind<Signals::ApplicationFocusSignal>();
    app->Get<Signals::ApplicationFocusSignal>().AddListener(&hearer, &Hearer::OnFocus);
    app->Start();
    Frames(1);
    engine.focusChanged(false);
    engine.pauseChanged(true);
    engine.pauseChanged(false);
    EXPECT_EQ(hearer.heard, "no focus paused resumed ");
}

TEST_F(EngineEventsTest, APauseLogsWhichTutorialsRun) {
    World::Create("Listener").Add<EngineEventsListener>();
    engine.pauseChanged(true);
    SceneObject& scenarios = World::Create("Active Scenarios");
    for (const char* name : {"Welcome", "Over", "Trainers"}) World::Create(name, &scenarios);
    // Switched off, this scenario must not appear among the running ones, so the log names Welcome
    // and Trainers alone.
    scenarios.Child("Over")->SetActive(false);
    engine.pauseChanged(false);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("True"), HasSubstr("No active scenarios"), HasSubstr("False"),
                                       HasSubstr("contain: Welcome, Trainers (")));
}

}
}
