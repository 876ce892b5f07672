/*  The mode in which a finger carries an element of the interface. It completes when that finger is lifted.  */
#pragma once

#include "game/ui/input/DragMode.h"
#include "game/ui/input/IUiDraggable.h"

namespace Quillfen::Liftora {

class DraggingUiElementMode : public DragMode {
public:
    DraggingUiElementMode(IUiDraggable& draggable, const Gesture& touch);

    void OnDrag(const Gesture& gesture) override;
    void OnTouchUp(const Gesture& gesture) override;
    void OnUiTouchUp(const Gesture& gesture) override { OnTouchUp(gesture); }
    void Abort() override { complete(); }

private:
    Vector3 OnCanvas(const Vector2& pixel) const;

    Handle<IUiDraggable> draggable_;
    Handle<Canvas> canvas_;
    int finger_;
    Vector3 offset_;
};

}
