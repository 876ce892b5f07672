/*
 * Checks the order in which a component hears frames, pauses and the end. The Diary subscribes to
 * the engine's signals when it wakes and adds a character or word for what it hears, so a whole
 * course of events can be compared as one string.
 */
#include "engine/Play.h"

#include <csignal>

namespace engine {
namespace {

/*  Writes down what it hears: a dot for each frame, brackets for pause and resume.  */
class Diary : public Component {
public:
    std::string heard;
    bool quitsInFrame = false;

private:
    void OnWake() override {
        Engine::Current().pauseChanged.Add(this, &Diary::OnPause);
        Engine::Current().quitting.Add(this, &Diary::OnQuit);
    }
    void OnLateUpdate() override {
        heard += '.';
        if (quitsInFrame) Engine::Current().Quit();
    }
    void OnPause(bool paused) { heard += paused ? '(' : ')'; }
    void OnQuit() { heard += "end"; }
};

// In "fqfff" the first frame gives a dot, then quitting brings a pause, one more frame and the
// end; the frames left over add nothing. In "pffqff" the pause has already had its frame, so
// quitting adds just the end. Doubled pauses and resumes are heard once, and a resume after
// quitting isn't heard.
TEST(EngineTest, APauseGetsItsFrameForTheSaveAndQuittingBeginsWithOne) {
    const struct {
        std::string steps; /* frame, pause, resume, quit, quit from within a frame */
        std::string heard;
    } cases[] = {{"fqfff", ".(.end"}, {"Qfff", ".(.end"}, {"ppfffrrf", "(.)."},
                 {"pffqff", "(.end"}, {"pqff", "(.end"},  {"qfrfff", "(.end"}};
    for (const auto& [steps, heard] : cases) {
        // A new engine for each case, since one that has quit doesn't run again.
        Engine engine({.time = std::make_shared<SteppedTime>(DateTime(2026, 5, 1), 3)});
        Diary& diary = World::Create("Diary").Add<Diary>();
        for (const char step : steps) {
            if (step == 'f') engine.RunFrame();
            if (step == 'p' || step == 'r') engine.SetPaused(step == 'p');
            if (step == 'q') engine.Quit();
            if (step == 'Q') diary.quitsInFrame = true;
        }
        EXPECT_EQ(diary.heard, heard) << steps;
        EXPECT_EQ(engine.IsRunning(), !heard.ends_with("end")) << steps;
    }
}

TEST(EngineTest, TheSystemsEndSignalIsAQuit) {
    // Runs the statement in a freshly started process, so the signal and its handler stay out of
    // the one that runs the tests.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto run = [] {
        Engine::QuitOnEndSignals();
        Engine engine;
        const Diary& diary = World::Create("Diary").Add<Diary>();
        std::raise(SIGTERM);
        while (engine.IsRunning()) engine.RunFrame();
        // Leaves without destructors, so the exit code depends on the diary alone. A signal that
        // nobody caught would end the process without an exit code, and the test would fail.
        std::_Exit(diary.heard == "(.end" ? 0 : 1);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

}
}
