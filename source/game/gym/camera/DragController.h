/*  Routes the gestures on the gym's screen. They go to the active DragMode: the one that moves the camera, or, while a
    finger holds a draggable element of the interface, the one that moves that. A tap goes to the ITappable under it,
    and if none takes it, out as UserTappedOnScreen.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/ui/input/DragMode.h"
#include "game/ui/input/TouchSignals.h"

namespace Quillfen::Liftora {

class IUiDraggable;

class DragController : public MediatedView {
public:
    DragMode& Drag() const { return *drag_; }
    /*  When the mode completes, the camera's takes over again.  */
    void StartDragMode(Owned<DragMode> mode);
    void OnForceDragMode(Owned<DragMode> mode);
    void ResetDragMode();

    /*  Drags, pinches and twists go on.  */
    void BlockAllTaps() { isBlocked_ = true; }  /* Nothing shipped uses it yet. */
    void AllowAllTaps() { isBlocked_ = false; } /* Nothing shipped uses it yet. */

private:
    void OnStart() override;
    void OnDestroyed() override;
    void OnTouchStart(const Gesture& gesture);
    void OnOverElement(const Gesture& gesture);
    void OnSimpleTap(const Gesture& gesture);
    /*  False if there is no element, or if the finger has only come upon it on its way.  */
    bool TryDragElement(IUiDraggable* element, const Gesture& gesture);

    Inject<Signals::UserTouchedScreen> userTouchedScreen{this};
    Inject<Signals::UserTappedOnScreen> userTappedOnScreen{this};
    Owned<DragMode> drag_;
    Handle<IUiDraggable> draggedElement_;
    bool isBlocked_ = false;
};

}
