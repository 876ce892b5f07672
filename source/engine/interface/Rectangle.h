/*  Where a part of the interface lies: between anchors in its parent, with a pivot, a position from the anchors and a size.
    y points up, lengths are canvas units.  */
#pragma once

#include "engine/interface/Place.h"
#include "engine/values/Maths.h"

namespace engine {

class SceneObject;

class Rectangle {
public:
    explicit Rectangle(SceneObject& object)
        : object_(object) {}
    void CopyFrom(const Rectangle& other) {
        anchorMin = other.anchorMin;
        anchorMax = other.anchorMax;
        pivot = other.pivot;
        position = other.position;
        size = other.size;
        place = other.place;
    }
    SceneObject& GetObject() const { return object_; }

    Vector2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f};
    Vector2 position{0}; /* of the pivot, from the anchors */
    Vector2 size{0};     /* beyond the anchors' distance */
    Place place;         /* what its author wants */

private:
    SceneObject& object_;
};

}
