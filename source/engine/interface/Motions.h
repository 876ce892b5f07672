/*  The movements that an object's author gave it, by their names in the interface's tokens. Loops, confetti and a late
    appearance begin whenever the object becomes active, code starts the others:

        icon.Get<Motions>()->Play(0).Then(this, [this] { … });  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"

namespace engine {

struct NamedMotion {
    std::string name;
    Json end;        /* [x, y]: so far to the right and down; or an opacity; null where the movement has its own */
    float after = 0; /* seconds before it begins */
};

/*  A name, or {"motion": name, "to": end, "after": seconds}.  */
template <> struct Converter<NamedMotion> {
    static void Read(const Json& from, NamedMotion& into, Reading& reading) {
        reading.Read(from.IsMap() ? from["motion"] : from, into.name);
        into.end = from["to"];
        into.after = from["after"].Float();
    }
    static Json Write(const NamedMotion& value, Writing&) {
        if (value.end.IsNull() && value.after == 0) return value.name;
        return Json::Map({{"motion", value.name}, {"to", value.end}, {"after", value.after}});
    }
};

class Motions : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<std::vector<NamedMotion>> motions{this, "motions"};

    /*  Plays the motion at this place in the list.  */
    Tween Play(size_t place);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<Tween> loops_, once_; /* that started by themselves */
};

}
