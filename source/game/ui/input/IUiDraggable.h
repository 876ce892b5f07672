/*  Drag and drop: an element of the interface that a finger can carry away, and the places where it can be dropped.
    Points lie on the element's canvas, in world space.  */
#pragma once

#include "engine/values/Maths.h"
#include "game/Common.h"

namespace engine {
class Canvas;
}

namespace Quillfen::Liftora {

/*  Marks a component, of the interface or of the world, as a drop target.  */
class IUiDragGoal {
public:
    virtual ~IUiDragGoal() = default;
};

class IUiDraggable {
public:
    virtual ~IUiDraggable() = default;

    virtual Canvas* GetCanvas() const = 0;
    /*  Returns the way from the finger to the element, which MoveTo gets back.  */
    virtual Vector3 StartDrag(const Vector3& point) = 0;
    virtual void OnTouchDown() = 0;
    /*  The goal is the one under the finger; it may be null.  */
    virtual void MoveTo(const Vector3& point, const Vector3& offset, IUiDragGoal* goal) = 0;
    virtual void OnTouchUp() = 0;
    virtual void FinishDrag(IUiDragGoal* goal) = 0;
};

}
