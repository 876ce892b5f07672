/*  Sets what files say of an object's place ("at", "width", "turn", "scale" …) on the object itself, be it of
    the interface or of the world.  */
#pragma once

#include <string_view>

namespace engine {

class Json;
class SceneObject;

/*  Does nothing for members that say nothing of a place. Throws JsonError.  */
void SetPlaceMember(SceneObject& object, std::string_view member, const Json& value);

}
