/*
 * Asks the keyboard about the configured keys on each update and fires the held, down and up
 * events, at most once apiece however many of the keys match.
 */
#include "game/ui/views/ButtonInputHandler.h"

#include "engine/pointer/Keyboard.h"

#include <algorithm>

namespace Quillfen::Liftora {

void ButtonInputHandler::OnStart() {
    if (std::ranges::all_of(buttonNames(), &std::string::empty)) SetEnabled(false);
}

void ButtonInputHandler::OnUpdate() {
    Keyboard& keyboard = Keyboard::Current();
    const auto any = [&](bool (Keyboard::*asks)(std::string_view) const) {
        return std::ranges::find_if(buttonNames(), [&](const std::string& name) { return (keyboard.*asks)(name); });
    };
    const auto none = buttonNames().end();
    if (any(&Keyboard::IsHeld) != none) onButtonHeld();
    if (any(&Keyboard::WentDown) != none) onButtonDown();
    const auto released = any(&Keyboard::WentUp);
    if (released == none) return;
    onButtonUp();
    // The listeners of onButtonUp have just run, so the key is asked again: if one of them claimed
    // it, the game-wide signal stays unsent.
    if (*released != "Cancel" || !keyboard.WentUp(*released)) return;
    keyboard.Claim(*released);
    cancelButtonPressed->Dispatch();
}

void ButtonInputHandler::Claim() {
    for (const std::string& name : buttonNames()) Keyboard::Current().Claim(name);
}

}
