/*  Where a finger goes: onto an element of the interface, a thing of the world, a point of the world or a pixel.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/Common.h"

#include <optional>
#include <variant>

namespace Quillfen::Liftora {

class Spot {
public:
    Spot(const SceneObject& object)
        : place_(&object) {}
    Spot(const Component& component)
        : Spot(component.GetObject()) {}
    Spot(const Vector3& point)
        : place_(point) {}
    Spot(const Vector2& pixel)
        : place_(pixel) {}

    /*  Where its middle is on the screen, whatever covers it.  */
    Vector2 Pixel() const;
    /*  A pixel at which a finger meets it first, as near to its middle as can be. None if it is covered or off the
        screen. A point of the world is covered by the interface only, a pixel by nothing.  */
    std::optional<Vector2> TryReach() const;
    /*  The same, but throws, naming what is in the way.  */
    Vector2 Reach() const;

private:
    std::variant<const SceneObject*, Vector3, Vector2> place_;
};

}
