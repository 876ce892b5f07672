/*  The movements that an object's author gave it, by their names in the interface's tokens. Those that loop run by
    themselves, code starts the others by their place in the list.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

struct NamedMotion {
    std::string name;
    Json end; /* [x, y] or an opacity; null where the motion has its own */
};

/*  A name, or {"motion": name, "to": end}.  */
template <> struct Converter<NamedMotion> {
    static void Read(const Json& from, NamedMotion& into, Reading& reading) {
        reading.Read(from.IsMap() ? from["motion"] : from, into.name);
        into.end = from["to"];
    }
    static Json Write(const NamedMotion& value, Writing&) {
        if (value.end.IsNull()) return value.name;
        return Json::Map({{"motion", value.name}, {"to", value.end}});
    }
};

class Motions : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<std::vector<NamedMotion>> motions{this, "motions"};
};

}
