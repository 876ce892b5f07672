/*
 * Four small behaviours that act on scene objects, each through one lifecycle hook and the
 * settings of its own component.
 */
#include "game/gym/world/SceneTools.h"

#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Quillfen::Liftora {

void DelayedActivator::OnStart() {
    const auto activate = [this] {
        if (objectToActivate()) objectToActivate()->SetActive(true);
    };
    // A delay of zero or less activates the object within OnStart itself, without a timer.
    if (activationDelay() > 0)
        CallAfter(this, activationDelay(), activate);
    else
        activate();
}

void Rotator::OnUpdate() {
    // At 20 rotations a minute this is 120 degrees a second, so a frame of 0.05 s turns by 6. The
    // product is normalized so that rounding errors do not pile up over many frames.
    const float degrees = rotationsPerMinute() * 360 / 60 * Clock::Current().FrameTime();
    GetTransform().SetTurn(glm::normalize(TurnOf({0, 0, clockwise() ? -degrees : degrees}) * GetTransform().GetTurn()));
}

void AutoDisableWhenAllOtherObjectsDisabled::OnLateUpdate() {
    const auto isActive = [](const Handle<SceneObject>& object) { return object && object->IsActive(); };
    // Empty handles count as inactive, and an empty list switches the object off at the first late
    // update.
    if (std::ranges::none_of(otherObjects(), isActive)) GetObject().SetActive(false);
}

}
