/*
 * Holds two tables of member names and merges them, at the first lookup, into one map from a name
 * to what it means. The owners table says which components a name makes and which take it as a
 * setting; the other table adds names that only have kinds. A component is known by its place in
 * the owners table, which is also its bit in makes and takers, so a caller can get from a bit back
 * to the entry through Owners.
 */
#include "engine/templates/Members.h"

#include <unordered_map>

namespace engine {

namespace {
constexpr uint8_t widget = Members::Widget | Members::Bound, thing = Members::Thing, any = Members::Object;

// The order counts: components are made in it, and the place is the bit number. As makes and
// takers have 32 bits, the table can hold 32 entries at most.
constexpr Members::Owner owners[] = {
    {"engine.Surface", widget, {"surface", "fill", "radius", "ring", "cut", "color"}},
    {"engine.Text", widget, {"text", "style", "align", "lines", "marks"}, {"ink"}},
    {"engine.Icon", widget, {"icon", "plain", "cover", "number"}, {"ink"}},
    {"engine.Button", widget, {"button", "busy", "spends"}, {"sound"}},
    {"engine.Toggle", widget, {"toggle"}},
    {"engine.ToggleGroup", widget, {"chosen"}, {}, "choices"},
    {"engine.Bar", widget, {"bar"}, {"range"}},
    {"engine.Slider", widget, {"slider", "step"}, {"range"}},
    {"engine.Field", widget, {"field", "letters"}},
    {"engine.Choices", widget, {"choices"}, {"items", "chosen"}},
    {"engine.Scroll", widget, {"scroll", "scrolled"}},
    {"engine.List", widget, {"list"}, {"items"}},
    {"engine.Group", widget, {"opacity", "touch"}},

    {"engine.ModelInstance", thing, {"recipe", "paint", "hide", "shade"}, {"indoors"}},
    {"engine.Collider", thing, {"body"}},
    {"engine.Ground", thing, {"ground"}},
    {"engine.NavLink", thing, {"link"}},
    {"engine.Obstacle", thing, {"obstacle"}},
    {"engine.Humanoid", thing, {"person", "clip", "phase", "works"}, {"indoors"}},
    {"engine.Canvas", thing, {"canvas"}},

    {"engine.Alias", any, {"alias", "view"}},
    {"engine.Motions", any, {"motions"}},
};

struct OtherMembers {
    uint8_t kinds;
    std::array<std::string_view, 17> names;
};
constexpr OtherMembers others[] = {
    {any,
     {"name", "about", "use", "set", "knobs", "children", "phone", "tablet", "desktop", "components", "bind", "wire",
      "tag", "layer", "world", "source"}},
    {any | Members::Bound, {"active"}},
    {Members::Bound, {"model", "this"}},
    {Members::Place, {"pivot", "size", "margin", "inset", "least", "most", "free", "screen", "row", "column", "grid"}},
    {Members::Place | Members::Bound, {"width", "height"}},
    {Members::Place | thing | Members::Bound, {"at", "turn", "scale"}},
    {Members::Event | Members::Bound, {"press", "down", "up", "hold", "change"}},
};

std::unordered_map<std::string_view, Members> SortMembers() {
    std::unordered_map<std::string_view, Members> members;
    for (const OtherMembers& other : others)
        for (const std::string_view name : other.names) members[name].kinds |= other.kinds;
    uint32_t bit = 1;
    for (const Members::Owner& owner : owners) {
        // Only its own names make a component; a shared one such as "range" merely reaches a
        // component that is there.
        for (const std::string_view name : owner.own) members[name].makes |= bit;
        for (const auto& names : {owner.own, owner.shared})
            for (const std::string_view name : names) {
                // Added, not assigned: "ink" stands under Text and Icon and must end up with the
                // bits of both, 2 and 4.
                members[name].kinds |= owner.kinds;
                members[name].takers |= bit;
            }
        bit <<= 1;
    }
    // Of gives this entry for an unknown name, so what it has gathered must be wiped, or such a
    // name would pass as known and make components.
    members[{}] = {}; // from the unused places of the tables
    return members;
}
}

const Members& Members::Of(std::string_view name) {
    static const std::unordered_map<std::string_view, Members> members = SortMembers();
    const auto found = members.find(name);
    return found == members.end() ? members.at({}) : found->second;
}

std::span<const Members::Owner> Members::Owners() { return owners; }

}
