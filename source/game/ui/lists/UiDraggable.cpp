/*
 * Moves an element with the finger and decides once a touch whether that is a drag. StartDrag
 * notes where the element was, MoveTo follows the finger and asks TryBeginDragging once the way is
 * 2.5 units long, and FinishDrag ends the drag; they must come in that order. The options at the
 * end are the listening side: an entry hears one element at a time and passes its events to its
 * own handlers.
 */
#include "game/ui/lists/UiDraggable.h"

#include "engine/interface/Canvas.h"
#include "engine/motion/Tween.h"

namespace Quillfen::Liftora {

namespace {
constexpr float wayToDecide = 2.5f, secondsToReturn = 0.3f;
}

Canvas* UiDraggable::GetCanvas() const { return Canvas::Of(GetObject()); }

Vector3 UiDraggable::StartDrag(const Vector3& point) {
    isDecided_ = false;
    startingPosition_ = GetTransform().LocalPosition();
    globalStartingPosition_ = GetTransform().Position();
    // MoveTo adds this difference back, so the element keeps its distance to the finger instead of
    // jumping under it.
    return globalStartingPosition_ - point;
}

void UiDraggable::MoveTo(const Vector3& point, const Vector3& offset, IUiDragGoal* goal) {
    if (isDecided_ && !isDragging_) return;
    Transform& place = GetTransform();
    const Vector2 movement(place.PointToLocal(point + offset) - place.PointToLocal(globalStartingPosition_));
    // A way of 2 still follows the finger undecided; one of 3 is put to the test, and the answer
    // holds until the next StartDrag.
    if (!isDecided_ && glm::length(movement) >= wayToDecide && !TryBeginDragging(movement, goal)) return;
    place.SetPosition(point + offset);
    OnMovingTo(point, goal);
}

bool UiDraggable::TryBeginDragging(const Vector2& movement, IUiDragGoal* goal) {
    isDecided_ = true;
    isDragging_ = canBeDragged && (!shouldStartDragPredicate || shouldStartDragPredicate(movement));
    if (!isDragging_) {
        // The element may already have followed the finger a little while undecided, so a refusal
        // has to put it back.
        GetTransform().SetLocalPosition(startingPosition_);
        dragOver(goal);
        return false;
    }
    if (draggingParent()) {
        originalParent_ = GetObject().Parent();
        GetObject().SetParent(draggingParent().Get());
    }
    dragStarted();
    return true;
}

void UiDraggable::FinishDrag(IUiDragGoal* goal) {
    if (!isDragging_) return;
    // The parent comes back before any flight, since startingPosition_ is local to it.
    if (originalParent_) GetObject().SetParent(originalParent_.Get());
    if (!goal || animateSelf) AnimateToStart(/*fast=*/false);
    isDragging_ = false;
    dragOver(goal);
}

void UiDraggable::AnimateToStart(bool fast) {
    if (!fast) return void(MoveLocalTo(GetObject(), startingPosition_, secondsToReturn).With(Ease::OutExpo));
    const Vector3 scale = GetTransform().LocalScale();
    GetTransform().SetLocalPosition(startingPosition_);
    GetTransform().SetLocalScale(0);
    ScaleTo(GetObject(), scale, secondsToReturn);
}

void TypedDraggableOptions::SetDraggable(TypedDraggable* element) {
    if (draggable_) UnSub(*draggable_);
    draggable_ = element;
    if (element) Sub(*element);
}

void TypedDraggableOptions::AnimateToStart(bool fast) const {
    if (draggable_) draggable_->AnimateToStart(fast);
}

void TypedDraggableOptions::Sub(TypedDraggable& element) {
    element.touchDown.Add(this, &TypedDraggableOptions::UiDraggableOnTouchDown);
    element.touchUp.Add(this, &TypedDraggableOptions::UiDraggableOnTouchUp);
    element.dragOver.Add(this, &TypedDraggableOptions::UiDraggableOnDragOver);
    element.dragStarted.Add(this, &TypedDraggableOptions::UiDraggableOnDragStarted);
    element.dragging.Add(this, &TypedDraggableOptions::UiDraggableOnDragging);
    element.tapped.Add(this, &TypedDraggableOptions::UiDraggableOnTapped);
}

// It must name the same pairs as Sub; one left out would keep an entry hearing an element that now
// shows another.
void TypedDraggableOptions::UnSub(TypedDraggable& element) {
    element.touchDown.Remove(this, &TypedDraggableOptions::UiDraggableOnTouchDown);
    element.touchUp.Remove(this, &TypedDraggableOptions::UiDraggableOnTouchUp);
    element.dragOver.Remove(this, &TypedDraggableOptions::UiDraggableOnDragOver);
    element.dragStarted.Remove(this, &TypedDraggableOptions::UiDraggableOnDragStarted);
    element.dragging.Remove(this, &TypedDraggableOptions::UiDraggableOnDragging);
    element.tapped.Remove(this, &TypedDraggableOptions::UiDraggableOnTapped);
}

}
