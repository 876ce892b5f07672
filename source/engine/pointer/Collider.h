/*  A collider: the box, ball or capsule by which raycasts and trigger volumes meet an object. There is no physics
    beyond that.  */
#pragma once

#include "engine/objects/Setting.h"

#include <memory>
#include <optional>

namespace engine {

struct Model;

/*  {"box": [x, y, z]}, {"ball": radius} or {"capsule": [radius, length]}, each around "at"; "recipe" for the bounds of
    the object's model. A volume ("trigger": true) is met by no ray; it tells which colliders enter and leave it, of
    those that say "enters": true.  */
struct ColliderShape {
    enum class Kind : uint8_t { Model, Box, Ball, Capsule };
    Kind kind = Kind::Model;
    Vector3 size{0}; /* of the box; else radius and length */
    Vector3 at{0};
    bool isTrigger = false;
    bool enters = false;
};

template <> struct Converter<ColliderShape> {
    static void Read(const Json& from, ColliderShape& into, Reading& reading);
    static Json Write(const ColliderShape& value, Writing& writing);
};

class Collider : public Component {
public:
    Setting<ColliderShape> body{this, "body"};
    bool isSolid = false; /* nothing is tapped through its gaps */

    /*  The axis-aligned bounding box in world space.  */
    Box Bounds() const;
    /*  The distance at which a ray of that radius hits it; none where the ray misses or starts inside.  */
    std::optional<float> Meet(const Ray& ray, float radius = 0) const;
    /*  The same, but of a model's box only what is drawn in it counts: one looks through a rack.  */
    std::optional<float> MeetWhatIsSeen(const Ray& ray) const;
    /*  A floor, a wall, a rug or a picture, before which other things stand.  */
    bool IsBackground() const;
    bool IsEnteredBy(const Collider& other) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    /*  A box in the object's space, or a ball that is drawn out along a line in the world.  */
    bool IsBox() const { return body().kind <= ColliderShape::Kind::Box; }
    std::shared_ptr<const Model> GetModel() const;
    Box GetBox() const;
    Ray ToLocal(const Ray& ray) const;
    struct Capsule {
        Vector3 from{0}, to{0};
        float radius = 0;
    };
    Capsule GetCapsule() const;
};

}
