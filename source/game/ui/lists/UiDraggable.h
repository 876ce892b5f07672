/*  Elements of the interface that a finger pulls out of a list and drops somewhere, and the entries of such a list. The
    drag controller drives the element; whoever fills the list listens to its entries, whichever element shows them.

        auto entry = MakeShared<TypedDraggableOptionsOf<Handle<Paint>>>(paint);
        entry->dragging.Add(this, &Painter::OnDragging);  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/ui/input/IUiDraggable.h"

#include <functional>

namespace Quillfen::Liftora {

class TypedDraggableOptions;

class UiDraggable : public MediatedView, public IUiDraggable {
public:
    Event<> touchDown, dragStarted, tapped;
    Event<bool> touchUp;          /* whether it was being dragged */
    Event<IUiDragGoal*> dragOver; /* the drag has ended or was refused; the goal may be null */

    bool animateSelf = true; /* flies back also after a drop on a goal */
    bool canBeDragged = true;
    /*  Asked once a touch, with the finger's first way in units of the canvas.  */
    std::function<bool(const Vector2& movement)> shouldStartDragPredicate;

    bool IsDragging() const { return isDragging_; }
    void AnimateToStart(bool fast);
    void FireTapped() { tapped(); }

    Canvas* GetCanvas() const override;
    Vector3 StartDrag(const Vector3& point) override;
    void MoveTo(const Vector3& point, const Vector3& offset, IUiDragGoal* goal) override;
    void FinishDrag(IUiDragGoal* goal) override;
    void OnTouchDown() override { touchDown(); }
    void OnTouchUp() override { touchUp(isDragging_); }

protected:
    virtual void OnMovingTo(const Vector3& point, IUiDragGoal* goal) = 0;

private:
    /*  False if the touch is left to the list.  */
    bool TryBeginDragging(const Vector2& movement, IUiDragGoal* goal);

    Setting<Handle<SceneObject>> draggingParent{this,
                                                "draggingParent"}; /* outside the list, which cuts what leaves it */
    Operation fireTapped{this, "FireTapped", &UiDraggable::FireTapped};
    Handle<SceneObject> originalParent_;
    Vector3 startingPosition_{0}, globalStartingPosition_{0};
    bool isDecided_ = false, isDragging_ = false;
};

class TypedDraggable : public UiDraggable {
public:
    Event<IUiDragGoal*, const Vector3&> dragging; /* may come before dragStarted */
    /*  Shows the entry that these options name.  */
    virtual void Init(TypedDraggableOptions&) {}

private:
    void OnMovingTo(const Vector3& point, IUiDragGoal* goal) override { dragging(goal, point); }
};

class TypedDraggableOptions : public Object {
public:
    std::string sprite;
    bool animateSelf = false, isNew = false;
    bool enabled = true, canBeDraggged = true; /* it can be dragged only with both */
    Event<> touchDown;
    std::function<void()> onItemSeen; /* an element has begun to show it */

    /*  From now on it hears this element, and no other.  */
    void SetDraggable(TypedDraggable* element);
    void AnimateToStart(bool fast) const;

protected:
    virtual void UiDraggableOnTouchUp(bool /*isDragging*/) {}
    virtual void UiDraggableOnTapped() {}
    virtual void UiDraggableOnDragging(IUiDragGoal*, const Vector3&) {}
    virtual void UiDraggableOnDragStarted() {}
    virtual void UiDraggableOnDragOver(IUiDragGoal*) {}

private:
    void UiDraggableOnTouchDown() { touchDown(); }
    void Sub(TypedDraggable& element);
    void UnSub(TypedDraggable& element);

    Handle<TypedDraggable> draggable_;
};

template <class T> class TypedDraggableOptionsOf : public TypedDraggableOptions {
public:
    explicit TypedDraggableOptionsOf(T shown)
        : thing(std::move(shown)) {}

    const T thing;
    Event<T> tapped, dragStarted;
    Event<T> touchUp; /* only at the end of a drag */
    Event<IUiDragGoal*, T, const Vector3&> dragging;
    Event<T, IUiDragGoal*> dragOver;

private:
    void UiDraggableOnTouchUp(bool isDragging) override {
        if (isDragging) touchUp(thing);
    }
    void UiDraggableOnTapped() override { tapped(thing); }
    void UiDraggableOnDragging(IUiDragGoal* goal, const Vector3& point) override { dragging(goal, thing, point); }
    void UiDraggableOnDragStarted() override { dragStarted(thing); }
    void UiDraggableOnDragOver(IUiDragGoal* goal) override { dragOver(thing, goal); }
};

}
