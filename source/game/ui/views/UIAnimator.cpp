/*
 * Keeps a widget's resting place and a state, and moves the widget between that place and a point
 * one widget size away. Show prepares on first use, then starts SlideIn or SlideOut if the state
 * calls for it. Callbacks at the end of the tweens settle the state: after the way in the widget
 * accepts touches again, after the way out it is switched off.
 */
#include "game/ui/views/UIAnimator.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Group.h"
#include "engine/motion/Tween.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void UIAnimator::Prepare() {
    // Both OnStart and Show come here, and whichever is first records the place; a second run
    // could take a position halfway through a slide for the resting place.
    if (initPos_) return;
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->LayOutNow();
    initPos_ = GetTransform().LocalPosition();
    if (type() == UIAnimationType::HideAutoDetect) type.Set(DetectType());
    state_ = GetObject().IsActive() ? State::Visible : State::Hidden;
}

UIAnimator::UIAnimationType UIAnimator::DetectType() const {
    using enum UIAnimationType;
    const auto rectangle = GetObject().GetRectangle();
    if (!rectangle) {
        Debug::LogError("UIAnimator : rect transform is necessary");
        return HideAutoDetect;
    }
    // The horizontal edges are tested first: on a 1920 by 1080 screen, a position of (1920, 0)
    // gives HideRight, and (600, 400) touches no edge and gives HideAlpha.
    const Vector2 at = rectangle->Position(), screen = Screen::Current().Size();
    if (at.x == 0) return HideLeft;
    if (at.x == screen.x) return HideRight;
    if (at.y == 0) return HideTop;
    return at.y == screen.y ? HideBottom : HideAlpha;
}

Vector3 UIAnimator::WayOut() const {
    const auto rectangle = GetObject().GetRectangle();
    const Vector2 size = rectangle ? rectangle->Size() : Vector2(0);
    switch (type()) {
    case UIAnimationType::HideLeft: return {-size.x, 0, 0};
    case UIAnimationType::HideRight: return {size.x, 0, 0};
    case UIAnimationType::HideTop: return {0, size.y, 0};
    case UIAnimationType::HideBottom: return {0, -size.y, 0};
    default: return Vector3(0);
    }
}

void UIAnimator::Show(bool show) {
    Prepare();
    const bool isComingOrThere = state_ == State::Visible || state_ == State::Showing;
    // The object may have been switched off from elsewhere while the state still says Visible, so
    // its activity is checked as well.
    if (show && !(isComingOrThere && GetObject().IsActive())) SlideIn();
    if (!show && isComingOrThere) SlideOut();
}

void UIAnimator::SlideIn() {
    SceneObject& widget = GetObject();
    Tweens::StopAllOf(&widget);
    SetShown(true);
    state_ = State::Showing;
    const auto rectangle = widget.GetRectangle();
    if (rectangle && !rectangle->IsMoved()) { // it has never slid out, and may never have had a place
        rectangle->LayOutNow();
        initPos_ = widget.transform.LocalPosition();
    }
    MoveLocalTo(widget, *initPos_, showTime()).With(Ease::OutQuart).Then(this, [this] {
        if (state_ == State::Showing) OnSlidIn();
    });
}

void UIAnimator::OnSlidIn() {
    state_ = State::Visible;
    SetInteractable(true);
    const auto rectangle = GetObject().GetRectangle();
    if (rectangle && rectangle->Parent()) rectangle->Parent()->Regroup(); // its neighbours may have changed meanwhile
}

void UIAnimator::SlideOut() {
    SceneObject& widget = GetObject();
    // A widget caught in the middle of a tween is not at its resting place, so the place known
    // before is kept.
    if (!Tweens::Moves(&widget)) initPos_ = widget.transform.LocalPosition();
    SetInteractable(false);
    state_ = State::Hiding;
    MoveLocalTo(widget, *initPos_ + WayOut(), hideTime()).With(Ease::InQuart).Then(this, [this] {
        state_ = State::Hidden;
        SetShown(false);
    });
}

void UIAnimator::SetShown(bool shown) {
    GetObject().SetActive(shown);
    if (SceneObject* const parent = GetObject().Parent(); parent && activateParent()) parent->SetActive(shown);
}

void UIAnimator::SetInteractable(bool interactable) {
    if (const auto group = GetObject().Get<Group>()) group->touch.Set(interactable ? Touch::Usual : Touch::Refuses);
}

}
