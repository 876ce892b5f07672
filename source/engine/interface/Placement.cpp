/*
 * Sends one member from a file to whichever part of the object keeps it. A rectangle is asked
 * first; what it does not know, such as "turn" and "scale", goes on to the transform, as does
 * everything for an object without a rectangle.
 */
#include "engine/interface/Placement.h"

#include "engine/interface/Rectangle.h"
#include "engine/objects/SceneObject.h"
#include "engine/records/Convert.h"

namespace engine {

void SetPlaceMember(SceneObject& object, std::string_view member, const Json& value) {
    Rectangle* const rectangle = object.GetRectangle();
    const bool isPoint = member == "at" && value[0].IsNumber(); // of the world, also for the interface
    if (rectangle && !isPoint && rectangle->SetMember(member, value)) return;
    Transform& transform = object.transform;
    if (member == "at") {
        Vector3 at{0};
        ReadJson(value, at);
        rectangle ? transform.SetPosition(at) : transform.SetLocalPosition(at);
    } else if (member == "turn") {
        Vector3 angles{0, value.Float(), 0};            // a single number is the yaw
        if (rectangle) angles = {0, 0, -value.Float()}; // clockwise
        // A list replaces all that was made from the single number, so its angles keep their signs
        // even in the interface, where a single number is negated.
        if (value.IsList()) ReadJson(value, angles);
        transform.SetLocalAngles(angles);
    } else if (member == "scale") {
        Vector3 scale(value.Float(1));
        if (value.IsList()) ReadJson(value, scale);
        transform.SetLocalScale(scale);
    }
}

}
