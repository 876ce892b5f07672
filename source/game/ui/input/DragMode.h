/*  An input mode: what gestures mean for the moment. The DragController holds one, and
    replaces it when it completes.  */
#pragma once

#include "engine/pointer/Gestures.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class DragMode : public Object {
public:
    Event<> complete;

    virtual void Start() {}
    /*  Another mode is about to take its place.  */
    virtual void Abort() {}
    /*  The last call that it gets.  */
    virtual void CleanUp() {}

    virtual void OnTouchStart(const Gesture&) {}
    virtual void OnDragStart(const Gesture&) {}
    virtual void OnDrag(const Gesture&) {}
    virtual void OnDragEnd(const Gesture&) {}
    virtual void OnTouchUp(const Gesture&) {}
    virtual void OnOverUiElement(const Gesture&) {}
    virtual void OnUiTouchUp(const Gesture&) {}
    /*  Gets the pixels by which the fingers have moved apart; negative when they close.  */
    virtual void OnPinch(float) {}
    virtual void OnTwist(const Gesture&) {}
};

}
