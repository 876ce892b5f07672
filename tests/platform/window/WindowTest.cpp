/*
 * Opens real windows on a virtual X screen and checks their size, input and sleep. Xvfb runs as a
 * child process, and the SDL variables point the window at it. Other child processes, xdotool and
 * setxkbmap, then act as the player's hands. What they do arrives only while frames run, so the
 * tests alternate between sending input and running frames until its effect shows.
 */
#include "platform/window/Display.h"

#include "engine/Play.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/people/People.h"
#include "engine/files/Resources.h"
#include "engine/interface/AwaitedPictures.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/widgets/Button.h"
#include "engine/objects/Operation.h"
#include "engine/pointer/Keyboard.h"
#include "engine/templates/TemplateLoader.h"

#include <SDL.h>

#include <csignal>
#include <cstring>
#include <filesystem>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
using ForgiveLeaks = __lsan::ScopedDisabler;
#else
// Without the address sanitizer there is nothing to forgive. The constructor is written out so
// that a local that is never used again brings no warning.
struct ForgiveLeaks {
    ForgiveLeaks() {}
};
#endif

extern char** environ;

namespace platform {
namespace {

using namespace engine;

// Looks the program up in PATH and does not wait for it. Returns 0 on failure, which is never the
// id of a child. The list has to end with a null pointer, which is added here.
pid_t Start(std::vector<const char*> words) {
    words.push_back(nullptr);
    pid_t process = 0;
    const int error =
        posix_spawnp(&process, words[0], nullptr, nullptr, const_cast<char* const*>(words.data()), environ);
    return error == 0 ? process : 0;
}
// True only if the program started, ended by itself and returned 0, since any other end leaves a
// status that is not 0.
bool Do(std::vector<const char*> words) {
    const pid_t process = Start(std::move(words));
    int answer = -1;
    return process && waitpid(process, &answer, 0) == process && answer == 0;
}

/*  A screen that nobody sees, with a mouse and keys of its own.  */
class VirtualScreen {
public:
    VirtualScreen() {
        // Numbers from 200 to 1199 keep test processes that run side by side mostly apart: process
        // 12345 gets ":545".
        const std::string name = ":" + std::to_string(200 + getpid() % 1000);
        server_ = Start({"Xvfb", name.c_str(), "-screen", "0", "640x480x24", "-nolisten", "tcp",
                         "-noreset"}); // or the end of one window can refuse the next
        const std::string socket = "/tmp/.X11-unix/X" + name.substr(1);
        // The socket appears when the server can take connections. After 200 waits of 25 ms, about
        // 5 seconds, the test goes on without it.
        for (int wait = 0; wait < 200 && !std::filesystem::exists(socket); ++wait)
            std::this_thread::sleep_for(std::chrono::milliseconds(25));
        setenv("DISPLAY", name.c_str(), 1);
        setenv("SDL_VIDEODRIVER", "x11", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    ~VirtualScreen() {
        if (server_) kill(server_, SIGTERM), waitpid(server_, nullptr, 0);
        for (const char* const name : {"DISPLAY", "SDL_VIDEODRIVER", "SDL_AUDIODRIVER"}) unsetenv(name);
    }

private:
    pid_t server_ = 0;
};

class WindowTest : public PlayTest {
protected:
    // Runs up to 300 frames, each from input through the engine to the screen. The test is asked
    // before each frame and once more at the end, so one that counts its calls is called once more
    // than the loop needs.
    template <class Test> bool FramesUntil(Display& display, Test test) {
        for (int frame = 0; frame < 300 && !test(); ++frame) {
            display.Take();
            engine.RunFrame();
            display.Show();
        }
        return test();
    }
};

class Counter : public Component {
public:
    void Count() { ++presses; }
    // The template binds the button's press to this name, so presses counts the clicks that reach
    // the button.
    Operation count{this, "Count", &Counter::Count};
    int presses = 0;
};

TEST_F(WindowTest, AWindowIsNotLargerThanTheScreen) {
    const ForgiveLeaks notOurs;
    // Made before the window and so destroyed after it: the window needs its server until it is
    // closed.
    const VirtualScreen screen;
    const auto device = GraphicsDevice::InWindow("Liftora", {.width = 1280, .height = 720});
    ASSERT_TRUE(device);
    EXPECT_EQ(device->Screen().width, 640);
    EXPECT_EQ(device->Screen().height, 480);
}

TEST_F(WindowTest, ARealMouseClicksRealKeysTypeHidingPausesAndTheSizeIsKept) {
    const ForgiveLeaks notOurs; // what the window system's own libraries keep
    const VirtualScreen screen;
    const FilePath look = Resources::FindFolders({"look"}).at(0);
    ModelLibrary models{Palette(Json::ReadFile(look / "palette.json"))};
    InterfaceLook style(Json::ReadFile("look/interface/tokens.json"));
    People people(look / "people", models);
    auto display = Display::InWindow(engine, look, models, people, style, {.width = 320, .height = 240});
    ASSERT_TRUE(display);

    Register<Counter>("Test.Counter");
    TemplateReader reader;
    reader.Add("Ok.json",
               R"({"size": [200, 100], "button": true, "surface": "button", "components": [{"is": "Test.Counter"}],
                              "bind": {"press": "Count"}})");
    TemplateLoader templates(std::move(reader));
    SceneObject& canvas = World::Create("Canvas");
    canvas.Add<Canvas>();
    const Counter& counter = *World::Copy(*templates.Get("Ok"), &canvas).Get<Counter>();
    // The sixth call is the first to give true, so five frames run before the first click.
    FramesUntil(*display, [frames = 0]() mutable { return ++frames > 5; });

    // The window stands in the middle of the screen, and the button in the middle of the window.
    ASSERT_TRUE(Do({"xdotool", "mousemove", "320", "240", "click", "1"}));
    EXPECT_TRUE(FramesUntil(*display, [&] { return counter.presses > 0; }));
    // The window covers 160 to 480 across and 120 to 360 down, so this click lands five pixels
    // inside its corner. The count of 1 further down shows that it pressed nothing.
    ASSERT_TRUE(Do({"xdotool", "mousemove", "165", "125", "click", "1"})); // beside the button
    ASSERT_TRUE(Do({"xdotool", "key", "g"}));
    EXPECT_TRUE(FramesUntil(*display, [] { return Keyboard::Current().Typed() == "g"; }));
    const auto selectsAll = [] { return Keyboard::Current().WentDown(Key::SelectAll); };
    for (const char* const layout : {"us", "ara"}) {
        ASSERT_TRUE(Do({"setxkbmap", layout}));
        ASSERT_TRUE(Do({"xdotool", "key", "ctrl+38"})); // the key that types "a" or "ش"
        EXPECT_TRUE(FramesUntil(*display, selectsAll)) << layout;
        EXPECT_EQ(Keyboard::Current().Typed(), "") << layout;
        // Waits until the key press is over, or the next layout would pass on the press of this
        // one.
        FramesUntil(*display, std::not_fn(selectsAll));
    }
    SDL_Event accent{.type = SDL_TEXTINPUT}; // an input method keeps the keys to itself
    std::strcpy(accent.text.text, "é");
    SDL_PushEvent(&accent);
    EXPECT_TRUE(FramesUntil(*display, [] { return Keyboard::Current().Typed() == "é"; }));
    EXPECT_EQ(counter.presses, 1);

    // Hidden, the window lets one more frame run, and the next one when it is back. Meanwhile it says that it still is.
    ASSERT_TRUE(Do({"xdotool", "search", "--name", "Liftora", "windowunmap", "--sync"}));
    EXPECT_TRUE(FramesUntil(*display, [&] { return engine.IsAsleep(); }));
    int words = 0;
    engine.stillAsleep.Add(&canvas, [&words] { ++words; });
    // Started without waiting, because Take does not return while the window is hidden and
    // somebody else has to bring it back.
    const pid_t other = Start({"sh", "-c", "sleep 0.6; xdotool search --name Liftora windowmap"});
    display->Take();
    EXPECT_FALSE(engine.IsAsleep());
    EXPECT_GE(words, 2);
    waitpid(other, nullptr, 0);

    // The next one is as large as this one, or as large as it has to be.
    display.reset();
    EXPECT_FALSE(AwaitedPictures::count) << "no window waits for pictures that nobody draws";
    display = Display::InWindow(engine, look, models, people, style);
    ASSERT_TRUE(display);
    FramesUntil(*display, [frames = 0]() mutable { return ++frames > 2; });
    EXPECT_EQ(Screen::Current().Size(), Vector2(640, 360));
}

}
}
