/*  Shows somebody at the object's place: a person whom the game knows by name, or a look of their own.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

class Person : public Component {
public:
    Setting<Json> person{this, "person"};
};

}
