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
    EXPECT_THAT(log.lines, testing::ElementsAre(testing::HasSubstr("True"), testing::HasSubstr("True"),
                                                testing::HasSubstr("False")));
}

}
}
