/*  The names by which code finds an object of the interface: among the parts of the nearest view around it, which counts
    as its own part; and, when the object is a view itself, among those of the view further out.  */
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
