/*  Shows a thing of the world at its object's place.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

struct Model;

class Thing : public Component {
public:
    Setting<std::string> recipe{this, "recipe"};
    Setting<Map<std::string, std::string>> paint{this, "paint"}; /* colours of its slots */

    /*  What the recipe makes; see ModelLibrary::Publish.  */
    std::shared_ptr<const Model> GetModel() const;
};

}
