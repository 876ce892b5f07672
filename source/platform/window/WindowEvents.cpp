/*
 * Empties SDL's event queue between two frames and hands the events on to the pointer, the
 * keyboard and the engine. Mouse positions come in the window's units from above and leave as
 * pixels from below, by a scale that is measured anew whenever the window's size changes. Keys and
 * the text they type are separate events, so the latest key decides whether text is let through.
 * While the engine sleeps, control stays in Take, which returns once the engine is awake or
 * leaving.
 */
#include "platform/window/WindowEvents.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/interface/Screen.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/PointerInput.h"

#include <SDL.h>

#include <optional>

namespace platform {

using namespace engine;

namespace {
// Other buttons, such as those at the side of a mouse, give nothing, and the caller then drops the
// event.
std::optional<MouseButton> ButtonOf(uint8_t button) {
    switch (button) {
    case SDL_BUTTON_LEFT: return MouseButton::Left;
    case SDL_BUTTON_RIGHT: return MouseButton::Right;
    case SDL_BUTTON_MIDDLE: return MouseButton::Middle;
    default: return std::nullopt;
    }
}

/*  With Alt it is AltGr, which types.  */
bool IsShortcut(const SDL_Keysym& key) { return (key.mod & KMOD_CTRL) && !(key.mod & KMOD_ALT); }

/*  Where the keyboard has letters of another script, the key at the A's place.  */
bool IsA(const SDL_Keysym& key) {
    // A French keyboard has a Q at the A's place: that is below SDLK_DELETE, so its letter decides
    // and it is no A. A Russian one has a Cyrillic letter there, which lies above, so the place
    // decides.
    return key.sym == SDLK_a || (key.sym > SDLK_DELETE && key.scancode == SDL_SCANCODE_A);
}
}

WindowEvents::WindowEvents(Engine& engine, GraphicsDevice& device)
    : engine_(engine)
    , device_(device) {
    // SDL sends SDL_TEXTINPUT only while text input is on.
    SDL_StartTextInput();
    MeasureScreen();
}

void WindowEvents::MeasureScreen() {
    const DrawTarget screen = device_.Screen();
    // Starting from the size in pixels gives a scale of 1 should SDL leave the two unwritten.
    int width = screen.width, height = screen.height;
    SDL_GetWindowSize(device_.Window(), &width, &height);
    // A window 800 units wide that is drawn with 1600 pixels gets a scale of 2. With a size of 0
    // the former scale stays, as there is nothing to divide by.
    if (width > 0 && height > 0) scale_ = {float(screen.width) / float(width), float(screen.height) / float(height)};
    // Begins with the facts as they are, so that what isn't measured here keeps its value, and so
    // do the dots per inch if SDL can't tell them.
    ScreenFacts facts = Screen::Current().Facts();
    facts.width = screen.width;
    facts.height = screen.height;
    float dots = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(device_.Window()), &dots, nullptr, nullptr) == 0)
        facts.dotsPerInch = dots;
    Screen::Current().Set(facts);
}

Vector2 WindowEvents::PixelOf(int x, int y) const {
    // With a scale of 2 and a screen 1200 pixels high, y = 100 from above becomes 1200 - 200 =
    // 1000 from below.
    return {float(x) * scale_.x, Screen::Current().Size().y - float(y) * scale_.y};
}

void WindowEvents::TakeWindow(int event) {
    switch (event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: return MeasureScreen();
    // Losing the focus is told apart from being hidden: a window that is merely behind another one
    // isn't paused here.
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN: return engine_.SetPaused(true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_SHOWN: return engine_.SetPaused(false);
    case SDL_WINDOWEVENT_FOCUS_GAINED: return engine_.SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST: return engine_.SetFocus(false);
    default: return;
    }
}

void WindowEvents::TakeKey(int key, bool isDown) {
    // Presses and releases both come through here, so a key that is renamed when pressed is
    // released under the same name.
    if (key == SDLK_KP_ENTER) key = SDLK_RETURN;
    if (key == SDLK_AC_BACK) key = SDLK_ESCAPE;
    // Other keys keep SDL's number, so the values of Key have to agree with SDL's keycodes.
    const Key pressed = static_cast<Key>(key);
    if (isDown)
        Keyboard::Current().Press(pressed);
    else
        Keyboard::Current().Release(pressed);
}

void WindowEvents::Take() {
    TakeWaiting();
    while (engine_.IsAsleep() && !engine_.IsLeaving()) {
        Guard("[Window] what goes on while it is hidden", [&] { engine_.stillAsleep(); });
        // Without a place to put it, the event stays in the queue, where TakeWaiting finds it.
        SDL_WaitEventTimeout(nullptr, 250); // an end signal is no event, so look up now and then
        TakeWaiting();
    }
}

void WindowEvents::TakeWaiting() {
    PointerInput& pointer = PointerInput::Current();
    const Vector2 size = Screen::Current().Size();
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
        case SDL_QUIT: engine_.Quit(); break;
        case SDL_WINDOWEVENT: TakeWindow(event.window.event); break;
        case SDL_KEYDOWN:
            if (IsShortcut(event.key.keysym) && IsA(event.key.keysym)) {
                // The A itself isn't pressed, and a text event that may follow for it is dropped.
                isShortcut_ = true;
                Keyboard::Current().Press(Key::SelectAll);
                Keyboard::Current().Release(Key::SelectAll); // Ctrl may be let go first
                break;
            }
            [[fallthrough]];
        case SDL_KEYUP:
            isShortcut_ = IsShortcut(event.key.keysym);
            // A held key repeats its press. Backspace may do so, to go on deleting; others count
            // once until they are let go.
            if (!event.key.repeat || event.key.keysym.sym == SDLK_BACKSPACE)
                TakeKey(event.key.keysym.sym, event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT:
            if (!isShortcut_) Keyboard::Current().Type(event.text.text);
            break;
        case SDL_FINGERDOWN:
            // SDL gives fingers as parts of the window from 0 to 1, so the screen's size is enough
            // and scale_ isn't needed: (0.5, 0.25) on 1000 by 800 pixels is (500, 600).
            pointer.Touch(event.tfinger.fingerId, Vector2(event.tfinger.x, 1 - event.tfinger.y) * size);
            break;
        case SDL_FINGERMOTION:
            pointer.MoveTouch(event.tfinger.fingerId, Vector2(event.tfinger.x, 1 - event.tfinger.y) * size);
            break;
        case SDL_FINGERUP: pointer.LiftTouch(event.tfinger.fingerId); break;
        case SDL_MOUSEMOTION:
            // SDL can report a finger as a mouse, too; without this check it would count twice.
            if (event.motion.which != SDL_TOUCH_MOUSEID) pointer.MoveMouse(PixelOf(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const std::optional<MouseButton> button = ButtonOf(event.button.button);
            if (!button || event.button.which == SDL_TOUCH_MOUSEID) break; // a finger speaks for itself
            // Moved first, so that the press or release counts where it happened even if no motion
            // was reported before it.
            pointer.MoveMouse(PixelOf(event.button.x, event.button.y));
            if (event.type == SDL_MOUSEBUTTONDOWN)
                pointer.PressMouse(*button);
            else
                pointer.ReleaseMouse(*button);
            break;
        }
        case SDL_MOUSEWHEEL: pointer.TurnWheel(event.wheel.preciseY); break;
        default: break;
        }
    }
}

}
