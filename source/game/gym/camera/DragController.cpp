/*
 * Turns the gestures on the gym's screen into calls on one DragMode, which is replaced as a whole
 * when the finger comes to mean something else. OnStart puts the camera's mode in place before it
 * subscribes, so there is a mode for the first gesture. Taps bypass the mode and are offered to
 * what lies under them.
 */
#include "game/gym/camera/DragController.h"

#include "game/gym/camera/CameraDragMode.h"
#include "game/ui/input/DraggingUiElementMode.h"
#include "game/ui/input/ITappable.h"
#include "game/ui/input/TouchUtils.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  The interface is asked first. In the world, only the object with the highest priority is. Returns whether the tap is
    used up.  */
bool OfferTap(const Vector2& pixel) {
    ITappable* const element = TouchUtils::GetComponentInUi<ITappable>(pixel);
    // OnTap answers false when it has used the tap up, and true to let it pass on.
    if (element && !element->OnTap()) return true;

    std::vector<ITappable*> tappables = TouchUtils::GetTouchedComponentsInParent<ITappable>(pixel);
    std::ranges::stable_sort(tappables, std::greater(), &ITappable::TapPriority);
    const auto objectOf = [](ITappable* tappable) { return &dynamic_cast<Component&>(*tappable).GetObject(); };
    // Each component of the front object may be asked, until one uses the tap up. With priorities
    // 5, 5 and 3 on objects A, B and A, both of A's are asked and B's is not. An empty list gives
    // false without touching front().
    return std::ranges::any_of(
        tappables, [&](ITappable* each) { return objectOf(each) == objectOf(tappables.front()) && !each->OnTap(); });
}
}

void DragController::OnStart() {
    ResetDragMode();
    Gestures& gestures = Gestures::Current();
    gestures.touchStart.Add(this, &DragController::OnTouchStart);
    gestures.overElement.Add(this, &DragController::OnOverElement);
    gestures.simpleTap.Add(this, &DragController::OnSimpleTap);
    // The lambdas look drag_ up at each gesture, so they need no renewal when the mode changes.
    gestures.dragStart.Add(this, [this](const Gesture& gesture) { drag_->OnDragStart(gesture); });
    gestures.drag.Add(this, [this](const Gesture& gesture) { drag_->OnDrag(gesture); });
    gestures.dragEnd.Add(this, [this](const Gesture& gesture) { drag_->OnDragEnd(gesture); });
    gestures.elementTouchUp.Add(this, [this](const Gesture& gesture) { drag_->OnUiTouchUp(gesture); });
    gestures.touchUp.Add(this, [this](const Gesture& gesture) { drag_->OnTouchUp(gesture); });
    // One signed number serves both directions: 12 inward arrives as -12.
    gestures.pinchIn.Add(this, [this](const Gesture& gesture) { drag_->OnPinch(-gesture.pinch); });
    gestures.pinchOut.Add(this, [this](const Gesture& gesture) { drag_->OnPinch(gesture.pinch); });
    gestures.twist.Add(this, [this](const Gesture& gesture) { drag_->OnTwist(gesture); });
}

void DragController::OnDestroyed() {
    if (drag_) drag_->CleanUp();
}

void DragController::StartDragMode(Owned<DragMode> mode) {
    // The old mode cleans up before the new one starts; CameraDragMode, for one, switches the
    // pointer system back on there.
    if (drag_) drag_->CleanUp();
    draggedElement_ = nullptr;
    drag_ = std::move(mode);
    if (Context* const context = GetContext()) context->Inject(*drag_); // none in a gym that ends while it loads
    drag_->complete.Add(this, &DragController::ResetDragMode);
    drag_->Start();
}

void DragController::OnForceDragMode(Owned<DragMode> mode) {
    drag_->Abort();
    StartDragMode(std::move(mode));
}

void DragController::ResetDragMode() { StartDragMode(Make<CameraDragMode>()); }

void DragController::OnTouchStart(const Gesture& gesture) {
    // A further finger starts nothing, but finger 0 does, even while another is down.
    if (gesture.touchCount >= 2 && gesture.finger >= 1) return;
    if (gesture.element && TryDragElement(gesture.element->GetAbove<IUiDraggable>(), gesture)) return;
    userTouchedScreen->Dispatch(gesture);
    drag_->OnTouchStart(gesture);
}

void DragController::OnOverElement(const Gesture& gesture) {
    if (gesture.element && TryDragElement(gesture.element->Get<IUiDraggable>(), gesture)) return;
    drag_->OnOverUiElement(gesture);
}

bool DragController::TryDragElement(IUiDraggable* element, const Gesture& gesture) {
    if (!element || gesture.position != gesture.start) return false;
    if (draggedElement_) return true; // it would be left in mid-air
    OnForceDragMode(Make<DraggingUiElementMode>(*element, gesture));
    // Only now, because StartDragMode has just cleared it.
    draggedElement_ = element;
    return true;
}

void DragController::OnSimpleTap(const Gesture& gesture) {
    if (!isBlocked_ && !OfferTap(gesture.position)) userTappedOnScreen->Dispatch(gesture);
}

}
