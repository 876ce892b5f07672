/*
 * Turns the fingers of a frame into notices for the components under them. Advance gives each new
 * finger a Press, which fixes in Begin who will hear of it, and then leads it through Follow, Drag
 * and End. A press that is over stays in the list until the next Advance. Beside this, the times
 * and places of recent touches are kept, by which a hurried tap is held back from something that
 * has only just appeared under the finger.
 */
#include "engine/pointer/PointerSystem.h"

#include "engine/Log.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Field.h"
#include "engine/pointer/Gestures.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/PointerInput.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {
constexpr double doubleTapSeconds = 0.5;  // as long as desktops allow
constexpr double secondLookSeconds = 1.5; // until the player has seen what a button has become
constexpr double reactionSeconds = 0.4;   // from the sight of something to the tap on it
}

std::string PointerSystem::NameForLog(const Component& component) {
    return "[Pointer] " + ClassName(component) + " on " + component.GetObject().Path();
}

int PointerSystem::DragThreshold() const { return dragThreshold_.value_or(Gestures::DragThreshold()); }

// The flag changes before anyone is told, so a handler that switches off again returns at once. A
// finger that is still down afterwards has no press and is ignored until it comes down anew.
void PointerSystem::SetEnabled(bool enabled) {
    if (isEnabled_ == enabled) return;
    isEnabled_ = enabled;
    if (enabled) return;
    for (size_t at = 0; at < presses_.size(); ++at)
        if (!presses_[at].isOver) Forget(presses_[at]);
}

void PointerSystem::Advance() {
    std::erase_if(presses_, [](const Press& press) { return press.isOver; });
    if (PointerInput::Current().MouseMovement() != Vector2(0)) FollowMouse();
    for (const Finger& finger : PointerInput::Current().Fingers()) {
        // Asked for every finger, since a handler of the one before may have switched the system
        // off.
        if (!isEnabled_) return;
        const auto press = std::ranges::find_if(
            presses_, [&finger](const Press& each) { return each.data->finger == finger.index && !each.isOver; });
        if (finger.phase == Finger::Phase::Began)
            Begin(finger);
        else if (press != presses_.end())
            Follow(*press, finger);
    }
    if (isEnabled_) TellOfCancel();
}

// Looks at the interface only, not at bodies in the world. The state is set again at each movement
// of the mouse, so that a control that has become usable or unusable meanwhile is shown as such.
void PointerSystem::FollowMouse() {
    const std::vector<PointerHit> hits = Picking::Elements(PointerInput::Current().Position());
    const SceneObject* const under = hits.empty() ? nullptr : ReceiverOf<IPointerClick>(hits[0].object.Get());
    Control* const control = under && isEnabled_ ? under->Get<Control>() : nullptr;
    if (pointedAt_ && pointedAt_.Get() != control) pointedAt_->SetPointedAt(false);
    pointedAt_ = control;
    if (control) control->SetPointedAt(control->CanBeUsed());
}

void PointerSystem::Begin(const Finger& finger) {
    Press& press = presses_.emplace_back(Press{.data = Make<PointerData>()});
    PointerData& data = *press.data;
    data.finger = finger.index;
    data.pressPosition = finger.position;
    See(data, finger);
    data.press = data.present;
    wasLastPressIdle_ = false;
    // A touch more than half a second after the last press or lift begins a new series: after a
    // lift at 10.0, a press at 10.3 goes on with the old one, and one at 10.7 starts afresh. This
    // has to come before IsSecondTap, which reads both times.
    if (std::exchange(touchedAt_, finger.toldAt) + doubleTapSeconds < finger.toldAt) hasteBeganAt_ = finger.toldAt;
    const bool isInWorld = data.press.caster != nullptr, isSecondTap = IsSecondTap(finger.position);
    // A quick second tap on an element that has vanished would fall through to the world behind
    // it. Such a press is over before anybody hears of it.
    if (isSecondTap && isInWorld && !wasWorldClicked_) {
        press.isOver = true;
        return;
    }

    SceneObject* const hit = data.press.object.Get();
    if (Field* const field = Field::Edited(); field && !(hit && hit->IsBelow(field->GetObject()))) field->EndEditing();
    press.up = ReceiverOf<IPointerUp>(hit);
    press.click = ReceiverOf<IPointerClick>(hit);
    press.exit = ReceiverOf<IPointerExit>(hit);
    data.dragged = ReceiverOf<IDrag>(hit);
    selected_ = press.click;
    // Idle means that nobody takes the click and that the finger met nothing, or something in the
    // world; a bare part of the interface does not count.
    wasLastPressIdle_ = !press.click && (!hit || data.press.caster);
    Tell<IPointerDown>(press, ReceiverOf<IPointerDown>(hit));
    Tell<IDragMayBegin>(press, data.dragged);
    // The interface may have changed under the finger since the first tap. Only the click is taken
    // away: the notices of up and of drags still come.
    const bool isMeantForAnother = isSecondTap && !isInWorld && press.click != clicked_;
    if (IsSpendingInHaste(press) || isMeantForAnother) press.click = nullptr; // it may still be dragged
}

// A series that was under way before the moment stays hasty for longer than one begun since. For a
// moment at 10.0, touches of a series from 9.8 are hasty until 11.5, those of one from 10.2 only
// until 10.4.
bool PointerSystem::IsHastySince(double moment) const {
    return touchedAt_ < moment + (hasteBeganAt_ < moment ? secondLookSeconds : reactionSeconds);
}

/*  Whether it follows a click so quickly that it is meant for the same thing, whatever is there now.  */
bool PointerSystem::IsSecondTap(Vector2 position) const {
    return IsHastySince(clickedAt_) && glm::distance(position, clickedPlace_) <= static_cast<float>(DragThreshold());
}

/*  Who goes on tapping has to pause before it counts.  */
bool PointerSystem::IsSpendingInHaste(const Press& press) {
    // Asking has an effect: each tap that is held back extends the wait. After a click at 10.0
    // nothing is spent until 11.5; a tap at 11.3 moves that to 11.8, and one at 12.0 counts. Taps
    // farther from the last click than four drag thresholds are let through.
    const Button* const button = press.click ? press.click->Get<Button>() : nullptr;
    if (!button || !button->spends() || touchedAt_ >= nothingIsSpentUntil_) return false;
    const float fingertip = 4 * static_cast<float>(DragThreshold());
    if (glm::distance(press.data->pressPosition, clickedPlace_) > fingertip) return false;
    nothingIsSpentUntil_ = std::max(nothingIsSpentUntil_, touchedAt_ + doubleTapSeconds);
    return true;
}

void PointerSystem::See(PointerData& data, const Finger& finger) {
    data.position = finger.position;
    data.movement = finger.movement;
    data.hovered = Picking::All(finger.position, data.press.object.Get()); // a tremble takes no click from him
    data.present = data.hovered.empty() ? PointerHit() : data.hovered.front();
}

void PointerSystem::Follow(Press& press, const Finger& finger) {
    PointerData& data = *press.data;
    See(data, finger);
    const SceneObject* const under = data.present.object.Get();
    // Moving onto a child is not leaving. The exchange clears the receiver, so a finger that comes
    // back and leaves again is not reported twice.
    const bool hasLeft = press.exit && !(under && under->IsBelow(*press.exit));
    if (hasLeft) Tell<IPointerExit>(press, std::exchange(press.exit, nullptr));
    // Movement goes before the end, so that a finger that moves and lifts in one frame still drags
    // to its last place.
    if (finger.movement != Vector2(0)) Drag(press);
    if (finger.phase == Finger::Phase::Ended) End(press);
}

void PointerSystem::Drag(Press& press) {
    PointerData& data = *press.data;
    if (!data.isDragging) {
        const float way = glm::distance(data.position, data.pressPosition);
        if (!data.dragged || (data.useDragThreshold && way <= static_cast<float>(DragThreshold()))) return;
        data.isDragging = true;
        // The drag takes the press away from everyone else. A button within a list that scrolls
        // loses its click and hears its up now rather than in End; an object that takes both the
        // drag and the click keeps its click.
        if (press.click != data.dragged) press.click = nullptr;
        if (press.up != data.dragged) Tell<IPointerUp>(press, std::exchange(press.up, nullptr));
        Tell<IDragBegin>(press, data.dragged);
    }
    Tell<IDrag>(press, data.dragged);
}

void PointerSystem::End(Press& press) {
    const PointerData& data = *press.data;
    Tell<IPointerUp>(press, press.up);
    // What counts is who would receive a click at the place of the lift, so the finger may have
    // moved to another child of the same receiver, or have left and returned.
    if (press.click && ReceiverOf<IPointerClick>(data.present.object.Get()) == press.click.Get()) {
        if (!data.isDragging) { // who has put something down is looking there
            // Noted before the handler runs, as the click may change what lies under the finger.
            clicked_ = press.click;
            wasWorldClicked_ = data.press.caster != nullptr;
            clickedPlace_ = data.position;
            clickedAt_ = Clock::Current().SeenTime();
            nothingIsSpentUntil_ = clickedAt_ + secondLookSeconds;
        }
        Tell<IPointerClick>(press, press.click);
    }
    if (data.isDragging) {
        Tell<IDrop>(press, ReceiverOf<IDrop>(data.present.object.Get()));
        Tell<IDragEnd>(press, data.dragged);
    }
    press.isOver = true;
    touchedAt_ = Clock::Current().SeenTime(); // a pause begins when the finger lifts
}

/*  Ends a press without up and click; but nobody is left with a finger that does not come back.  */
void PointerSystem::Forget(Press& press) {
    Tell<IPointerExit>(press, press.exit);
    if (press.data->isDragging) Tell<IDragEnd>(press, press.data->dragged);
    press.isOver = true;
}

void PointerSystem::TellOfCancel() {
    Keyboard& keyboard = Keyboard::Current();
    if (!selected_ || !keyboard.WentDown("Cancel")) return;
    const bool isHeard = Each<ICancel>(*selected_, [](Component& component, ICancel& handler) {
        Guard([&component] { return NameForLog(component); }, [&handler] { handler.OnCancel(); });
    });
    // Claimed only if somebody heard it, so that otherwise whoever else waits for the key can
    // still act on it.
    if (isHeard) keyboard.Claim("Cancel");
}

}
