/*
 * Keeps the list of kinds that data may name and turns a name from JSON into one of them.
 */
#include "game/ui/windows/WindowTypeNames.h"

#include <algorithm>
#include <vector>

namespace Quillfen::Liftora {

namespace {
std::vector<WindowType>& NameableKinds() {
    // Made at the first call, because AddNameable() runs while static members are still being
    // initialised, in no fixed order.
    static std::vector<WindowType> kinds;
    return kinds;
}
}

bool AddNameable(WindowType kind) {
    NameableKinds().push_back(kind);
    return true;
}

WindowType WindowTypeNamed(std::string_view name) {
    // Both sides are shortened, so "Settings" and a dotted name ending in ".Settings" find the
    // same kind.
    const auto isIt = [name](const WindowType& kind) { return ShortName(kind.Name()) == ShortName(name); };
    const auto found = std::ranges::find_if(NameableKinds(), isIt);
    return found == NameableKinds().end() ? WindowType() : *found;
}

}

using Quillfen::Liftora::WindowType;

void engine::Converter<WindowType>::Read(const Json& from, WindowType& into, Reading& reading) {
    std::string name;
    reading.Read(from, name);
    into = Quillfen::Liftora::WindowTypeNamed(name);
    if (!into && !name.empty()) throw JsonError("Can not find type " + name + " among the kinds of windows");
}
