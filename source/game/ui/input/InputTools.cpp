/*
 * Answers keys, touches and swipes by polling the current input, and passes the result on as
 * events, an object switched on or off, or a message to a state machine.
 */
#include "game/ui/input/InputTools.h"

#include "engine/motion/Tween.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/PointerInput.h"
#include "engine/statemachine/StateMachine.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
// "A" becomes the key of that character, while "Cancel", or an empty string, is looked up by name.
Key KeyOfCode(const std::string& code) { return code.size() == 1 ? static_cast<Key>(code[0]) : Keyboard::Named(code); }
}

void KeyInputHandler::OnStart() {
    // Without a single usable key the component switches itself off and is spared the polling.
    SetEnabled(std::ranges::any_of(keyCodes(), [](Key key) { return key != Key::None; }, KeyOfCode));
}

void KeyInputHandler::OnUpdate() {
    const auto anyKey = [this](bool (Keyboard::*state)(Key) const) {
        return std::ranges::any_of(
            keyCodes(), [state](Key key) { return (Keyboard::Current().*state)(key); }, KeyOfCode);
    };
    if (anyKey(&Keyboard::IsHeld)) onKeyHeld();
    if (anyKey(&Keyboard::WentDown)) onKeyDown();
    if (anyKey(&Keyboard::WentUp)) onKeyUp();
}

void ActivateIfTouching::OnWake() {
    if (activateOnAwake()) CheckAfterDelay();
}

void ActivateIfTouching::OnStart() {
    if (activateOnStart()) CheckAfterDelay();
}

void ActivateIfTouching::CheckAfterDelay() {
    if (delayCheck() > 0)
        CallAfter(this, delayCheck(), [this] { Check(); });
    else
        Check();
}

void ActivateIfTouching::Check() {
    // With invert, two fingers within limits of 1 and 10 give false, and the object is then
    // switched off only if deactivateToo is set.
    const bool activates = IsTouching() != invert();
    if (objectToActivate() && (activates || deactivateToo())) objectToActivate()->SetActive(activates);
}

bool ActivateIfTouching::IsTouching() const {
    const PointerInput& input = PointerInput::Current();
    const auto touches = std::ranges::count(input.Fingers(), false, &Finger::isMouse);
    if (touches >= touchesMin() && touches <= touchesMax()) return true;
    const int button = mouseActivationButton();
    // The default of -1 fails the range check, so no mouse button counts.
    return button >= 0 && button <= static_cast<int>(MouseButton::Middle) &&
           input.IsHeld(static_cast<MouseButton>(button));
}

void TouchDetection::OnUpdate() {
    const std::vector<Finger>& fingers = PointerInput::Current().Fingers();
    // A movement of 30 up and 10 across passes, since 30 exceeds 20; 20 and 10 does not, nor does
    // a finger at rest.
    if (fingers.empty() || std::abs(fingers[0].movement.y) <= 2 * std::abs(fingers[0].movement.x)) return;
    if (const auto machine = GetObject().Get<StateMachine>()) machine->Send("Swipe");
}

}
