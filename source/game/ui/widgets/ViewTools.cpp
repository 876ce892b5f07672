/*
 * Moves, scales, fades and switches parts of a window. The scroll behaviours work frame by frame
 * in OnUpdate, the others start tweens or act at once. Where a tween can be overtaken by a new
 * order, its handle is stopped or the state is checked again at its end.
 */
#include "game/ui/widgets/ViewTools.h"

#include "engine/interface/Fades.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/time/Clock.h"
#include "engine/values/Random.h"
#include "game/ui/effects/Punch.h"

namespace Quillfen::Liftora {

namespace {
Tween Pulse(SceneObject& object, float scale, float seconds) {
    return ScaleTo(object, scale, seconds).Repeat(-1, Repeats::ThereAndBack);
}
}

void AutoScroller::SetScroll(bool scroll) {
    // Repeating the present state changes nothing, so the pause does not start over.
    if (scroll == waitedSeconds_.has_value()) return;
    waitedSeconds_ = scroll ? std::optional(0.0f) : std::nullopt;
    hasArrived_ = false;
}

void AutoScroller::OnUpdate() {
    constexpr float pause = 3.1f, sharePerSecond = 0.3f;
    if (!waitedSeconds_ || hasArrived_) return;
    *waitedSeconds_ += Clock::Current().FrameTime();
    if (*waitedSeconds_ < pause) return;
    Scroll& area = *GetObject().Get<Scroll>();
    // The position runs down from 1 to 0, in about 3.3 seconds for the whole way.
    const float left = std::max(0.0f, area.Scrolled().y - sharePerSecond * Clock::Current().FrameTime());
    area.SetScrolled({area.Scrolled().x, left});
    hasArrived_ = left == 0;
}

void ScrollListLocker::SetLocked(bool locked) {
    // Locking again cancels a release that is still waiting, which would otherwise open the new
    // lock too early.
    unlocking_.Stop();
    if (locked)
        isLocked_ = true;
    else
        unlocking_ = CallAfter(this, delay(), [this] { isLocked_ = false; }).InRealTime();
}

void ScrollListLocker::OnUpdate() {
    if (!isLocked_) return;
    Scroll& area = *GetObject().Get<Scroll>();
    area.SetScrolled(isHorizontal() ? Vector2(0, area.Scrolled().y) : Vector2(area.Scrolled().x, 1));
}

void Bump::OnEnabled() {
    if (!manualSwitch()) SetPulsing(true);
}

void Bump::SetPulsing(bool pulsing) {
    // A pulse stopped halfway would leave the object at a scale in between.
    if (!pulse_.HasEnded()) GetTransform().SetLocalScale(1);
    pulse_.Stop();
    if (pulsing) pulse_ = Pulse(GetObject(), scaleValue(), scaleTime());
}

void BumpOnStart::OnStart() {
    // The scale of the template is read before it is set to 0, as it is where the growth ends.
    const Vector3 full = GetTransform().LocalScale();
    GetTransform().SetLocalScale(0);
    const float delay = Random::Shared().Between(randomDelay().x, randomDelay().y);
    ScaleTo(GetObject(), full, time()).After(delay).With(Ease::OutBack).Then(this, [this] {
        if (continueScaling()) Pulse(GetObject(), scaleValue(), scaleTime());
    });
}

void PunchOnEnable::OnEnabled() { Punch(GetObject(), 1, size(), duration()); }

void CanvasGroupHider::SetHidden(bool value) {
    const bool hides = value != inverted();
    if (hides == IsHidden()) return;
    isHidden_ = hides;
    if (deactivate() && !hides) GetObject().SetActive(true);
    FadeTo(GetObject(), hides ? 0 : 1, duration()).Then(this, [this] {
        // Asked again after the fade, because the object may have been ordered back meanwhile.
        if (deactivate() && IsHidden()) GetObject().SetActive(false);
    });
}

void TabSwitcher::Show(int index) {
    const int count = static_cast<int>(objects().size());
    // With `invert` and 3 objects, index 0 activates the last. An index outside the range switches
    // all of them off.
    for (int at = 0; at < count; ++at) objects()[invert() ? count - 1 - at : at]->SetActive(at == index);
}

}
