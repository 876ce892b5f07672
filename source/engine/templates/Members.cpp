#include "engine/templates/Members.h"

#include <algorithm>
#include <unordered_map>

namespace engine {

namespace {
using Names = std::span<const std::string_view>;

constexpr MemberOwner widgetOwners[] = {
    {"engine.Surface", {"surface", "fill", "radius", "ring", "cut", "color"}},
    {"engine.Text", {"text", "style", "align", "lines", "marks"}, {"ink"}},
    {"engine.Icon", {"icon", "plain", "cover", "number"}, {"ink"}},
    {"engine.Button", {"button"}},
    {"engine.Toggle", {"toggle"}},
    {"engine.ToggleGroup", {"chosen"}, {}, "choices"},
    {"engine.Bar", {"bar"}, {"range"}},
    {"engine.Slider", {"slider", "step"}, {"range"}},
    {"engine.Field", {"field", "letters"}},
    {"engine.Choices", {"choices"}, {"items", "chosen"}},
    {"engine.Scroll", {"scroll", "scrolled"}},
    {"engine.List", {"list"}, {"items"}},
    {"engine.Group", {"opacity", "touch"}},
};

constexpr MemberOwner thingOwners[] = {
    {"engine.Thing", {"recipe", "paint"}}, {"engine.Body", {"body"}},         {"engine.Ground", {"ground"}},
    {"engine.Passage", {"link"}},          {"engine.Obstacle", {"obstacle"}}, {"engine.Person", {"person"}},
};

constexpr std::string_view ofObjects[] = {
    "name",       "about", "active", "children", "use", "set",   "knobs", "phone", "tablet", "desktop",
    "components", "bind",  "wire",   "motions",  "tag", "layer", "alias", "view",  "world",  "canvas",
};
constexpr std::string_view ofPlaces[] = {
    "at",   "pivot",  "width", "height", "size",  "margin", "inset",  "least",
    "most", "screen", "free",  "turn",   "scale", "row",    "column", "grid",
};
constexpr std::string_view alsoOfThings[] = {"at", "turn", "scale"};
constexpr std::string_view events[] = {"press", "down", "up", "hold", "change"};
constexpr std::string_view alsoBound[] = {"active", "model", "this", "at", "width", "height", "turn", "scale"};

bool IsAmong(Names names, std::string_view name) { return std::find(names.begin(), names.end(), name) != names.end(); }

std::unordered_map<std::string_view, uint8_t> SortMembers() {
    std::unordered_map<std::string_view, uint8_t> kinds;
    const auto add = [&kinds](Names names, Members::Kind kind) {
        for (const std::string_view name : names)
            if (!name.empty()) kinds[name] |= kind;
    };
    add(ofObjects, Members::Object);
    add(ofPlaces, Members::Place);
    add(alsoOfThings, Members::Thing);
    for (const MemberOwner& owner : widgetOwners) add(owner.own, Members::Widget), add(owner.shared, Members::Widget);
    for (const MemberOwner& owner : thingOwners) add(owner.own, Members::Thing);
    return kinds;
}
}

std::span<const MemberOwner> Members::Widgets() { return widgetOwners; }
std::span<const MemberOwner> Members::Things() { return thingOwners; }

uint8_t Members::KindOf(std::string_view member) {
    static const std::unordered_map<std::string_view, uint8_t> kinds = SortMembers();
    const auto found = kinds.find(member);
    return found == kinds.end() ? Unknown : found->second;
}

bool Members::IsEvent(std::string_view member) { return IsAmong(events, member); }
bool Members::CanBind(std::string_view member) {
    return KindOf(member) & Widget || IsEvent(member) || IsAmong(alsoBound, member);
}

}
