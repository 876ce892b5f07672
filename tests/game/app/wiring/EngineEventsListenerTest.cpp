/*
 * Checks how the listener passes on what the engine tells it about pause, focus and quitting. It
 * turns them into signals of the application's context, reports the end to analytics and logs the
 * running tutorials. The tests raise the engine's events by hand, before and after the needed
 * bindings exist, since a notice may come at either time.
 */
#include "engine/Play.h"

#include "game/app/wiring/EngineEventsListener.h"
#include "platform/analytics/IAnalytics.h"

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
    // Nothing is bound yet, so this pause must pass without harm and without being heard: the
    // expected text holds one paused, from the later notice.
    engine.pauseChanged(true);

    app->Bind<Signals::ApplicationPausedSignal>();
    app->Get<Signals::ApplicationPausedSignal>().AddListener(&hearer, &Hearer::OnPause);
    app->Bind<Signals::ApplicationFocusSignal>();
    app->Get<Signals::ApplicationFocusSignal>().AddListener(&hearer, &Hearer::OnFocus);
    app->Start();
    // The signals are raised after a frame, when the started context and the listener have had an
    // update.
    Frames(1);
    engine.focusChanged(false);
    engine.pauseChanged(true);
    engine.pauseChanged(false);
    EXPECT_EQ(hearer.heard, "no focus paused resumed ");
}

// Writes down each game event as its name, followed by one entry for each parameter, its value
// without decimals. The other reports do nothing, as the tests look at game events alone.
struct HeardEvents : Object, IAnalytics {
    std::vector<std::string> heard;
    void GameEvent(std::string_view name, const GameEventParams& parameters) override {
        heard.emplace_back(name);
        for (const auto& [key, value] : parameters) heard.push_back(Format("{0} {1:F0}", key, value.Float()));
    }

    using Text = std::string_view;
    Task<bool> InitAsync() override { return Task<bool>::Of(true); }
    void SetCustomerId(Text) override {}
    void SetCurrentLevel(int) override {}
    void SetInAppsCount(int) override {}
    void DetailedGameEvent(Text, const GameEventParams&) override {}
    void ProgressionEvent(int, bool, const GameEventParams&) override {}
    void BusinessEvent(Text, const Decimal&, const SpendingInfo&, Text, Text, Text) override {}
    void SpendMoneyEvent(Text, int, int, const SpendingInfo&) override {}
    void AddMoneyEvent(Text, int, int, const SpendingInfo&, bool) override {}
    void TutorialStartEvent() override {}
    void TutorialStepEvent(int) override {}
    void TutorialFinishEvent() override {}
    void SportClubRoomUnlockedEvent(int) override {}
};

TEST_F(EngineEventsTest, TheEndIsReportedWhereAnalyticsAreBound) {
    // Declared before the context that is bound to it, so that it outlives the context.
    HeardEvents analytics;
    const Owned<Context> app = Make<Context>();
    app->Start();
    World::Create("Listener").Add<EngineEventsListener>();
    // Analytics are not bound yet, so this first quit leaves no event behind.
    engine.quitting();
    app->Bind<IAnalytics>().To(analytics);
    // These three seconds come back as the parameter Time 3 of the second quit.
    engine.RunFor(3);
    engine.quitting();
    EXPECT_THAT(analytics.heard, ElementsAre("Application Quit", "Time 3"));
}

TEST_F(EngineEventsTest, APauseLogsWhichTutorialsRun) {
    World::Create("Listener").Add<EngineEventsListener>();
    // The object Active Scenarios does not exist yet, which gives the line that there are none.
    engine.pauseChanged(true);
    SceneObject& scenarios = World::Create("Active Scenarios");
    for (const char* name : {"Welcome", "Over", "Trainers"}) World::Create(name, &scenarios);
    // An inactive scenario counts as not running, so Over is missing from the list that is logged.
    scenarios.Child("Over")->SetActive(false);
    engine.pauseChanged(false);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("True"), HasSubstr("No active scenarios"), HasSubstr("False"),
                                       HasSubstr("contain: Welcome, Trainers (")));
}

}
}
