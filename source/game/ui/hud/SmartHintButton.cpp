/*
 * Pops the bubble up and shrinks it away with one tween, and bobs it with another.
 */
#include "game/ui/hud/SmartHintButton.h"

namespace Quillfen::Liftora {

void SmartHintButton::TryShow() {
    SceneObject& hint = *hintObject();
    const bool isOnScreen = hint.IsActive();
    scaleTween_.Stop();
    // A bubble caught while shrinking is still active, so it returns to full size and jumps.
    hint.transform.SetLocalScale(isOnScreen ? 1 : 0);
    scaleTween_ = isOnScreen ? PunchScale(hint, Vector3(0.2f), 0.5f, 1) : ScaleTo(hint, 1, 0.25f).With(Ease::OutBack);
    hint.SetActive(true);
    // Bobbing starts only from rest: begun again at 105 on the way from 100 to 110, it would aim
    // for 115.
    if (!std::exchange(isActive_, true))
        moveTween_ = MoveLocalAxisTo(hint, 1, hint.transform.LocalPosition().y + 10, 0.5f)
                         .With(Ease::OutQuad)
                         .Repeat(-1, Repeats::ThereAndBack);
    Init();
}

void SmartHintButton::TryHide() {
    if (!std::exchange(isActive_, false)) return;
    moveTween_.Rewind();
    scaleTween_.Stop();
    scaleTween_ = ScaleTo(*hintObject(), 0, 0.12f).Then(this, [this] {
        hintObject()->transform.SetLocalScale(1);
        hintObject()->SetActive(false);
    });
}

}
