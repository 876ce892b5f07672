/*  An alias: the name by which a view finds one of its parts. An object that is a view itself can also have a name
    in the view around it.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

class Alias final : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<std::string> alias{this, "alias"};              /* empty: it has none */
    Setting<std::optional<std::string>> view{this, "view"}; /* empty for a window; none when it is no view */
};

}
