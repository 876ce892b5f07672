/*
 * Carries an interface element with one finger and ignores the others. Pixels are turned into
 * points on the element's canvas, and the goal is looked up afresh at each move and at the
 * release.
 */
#include "game/ui/input/DraggingUiElementMode.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "game/ui/input/TouchUtils.h"

namespace Quillfen::Liftora {

namespace {
IUiDragGoal* CheckUiGoal(const Vector2& pixel) {
    // A goal in the interface wins over one in the world behind it.
    IUiDragGoal* const inInterface = TouchUtils::GetComponentInUi<IUiDragGoal>(pixel);
    return inInterface ? inInterface : TouchUtils::GetTouchedThroughComponent<IUiDragGoal>(pixel);
}
}

// The offset's initializer calls OnCanvas, which reads canvas_, so canvas_ must stay declared
// before offset_.
DraggingUiElementMode::DraggingUiElementMode(IUiDraggable& draggable, const Gesture& touch)
    : draggable_(&draggable)
    , canvas_(draggable.GetCanvas())
    , finger_(touch.finger)
    , offset_(draggable.StartDrag(OnCanvas(touch.position))) {
    draggable.OnTouchDown();
}

Vector3 DraggingUiElementMode::OnCanvas(const Vector2& pixel) const {
    const SceneObject& area = canvas_->GetObject();
    const Vector2 point = area.GetRectangle()->PointUnder(pixel, canvas_->SeenBy()).value_or(Vector2(0));
    return area.transform.PointToWorld({point, 0});
}

void DraggingUiElementMode::OnDrag(const Gesture& gesture) {
    if (draggable_ && gesture.finger == finger_)
        draggable_->MoveTo(OnCanvas(gesture.position), offset_, CheckUiGoal(gesture.position));
}

/*  The element's window may close under the finger at any time.  */
void DraggingUiElementMode::OnTouchUp(const Gesture& gesture) {
    if (gesture.finger != finger_) return;
    if (draggable_) draggable_->OnTouchUp();
    // Asked again because OnTouchUp may have done away with the element; the mode completes either
    // way.
    if (draggable_) draggable_->FinishDrag(CheckUiGoal(gesture.position));
    complete();
}

}
