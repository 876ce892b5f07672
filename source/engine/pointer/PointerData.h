/*  One press, from the moment at which the finger comes down until the frame after it has gone up. It is kept up to
    date all the while, so a routine that was started at the press can go on with it: keep a Handle.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Maths.h"

#include <vector>

namespace engine {

class Raycaster;
class SceneObject;

/*  Something under a point of the screen.  */
struct PointerHit {
    Handle<SceneObject> object;
    Vector3 point{0};         /* in the world */
    Handle<Raycaster> caster; /* none for a part of the interface */

    bool IsValid() const { return object.Get() != nullptr; }
};

class PointerData : public Object {
public:
    int finger = 0;
    Vector2 position{0}, pressPosition{0};
    Vector2 movement{0};             /* in this frame */
    PointerHit press;                /* what was hit by the press */
    PointerHit present;              /* what is under the finger now */
    std::vector<PointerHit> hovered; /* all that is under the finger, the topmost first */
    bool useDragThreshold = true;    /* whoever may be dragged can switch it off */
    bool isDragging = false;
    Handle<SceneObject> dragged; /* who takes the drag */
};

}
