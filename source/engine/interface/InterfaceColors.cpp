/*
 * Resolves the named colours once, when the object is made, following entries that name other
 * entries. Later lookups go to the finished map, after the given colour has been put in for "C".
 */
#include "engine/interface/InterfaceColors.h"

#include "engine/Log.h"

namespace engine {

namespace {
/*  An entry may be the name of another one.  */
std::optional<Color> FollowColor(const Json& colors, std::string_view name) {
    // Names that lead in a circle, such as one to another and back, end here after eight steps.
    constexpr int longestWay = 8;
    for (int steps = 0; steps < longestWay; ++steps) {
        name = colors[name].Text();
        if (const auto color = Color::Parse(name)) return color;
    }
    return std::nullopt;
}
}

InterfaceColors::InterfaceColors(const Json& tokens) {
    const Json& colors = tokens["colors"];
    for (const auto& [name, value] : colors.Members())
        if (const auto color = FollowColor(colors, name))
            colors_.Set(name, *color);
        else
            Log::Warning("[Interface] tokens.json: the colour {0} leads nowhere", name);
}

std::optional<Color> InterfaceColors::Find(std::string_view name, std::string_view given) const {
    if (const auto color = Color::Parse(name)) return color;
    std::string full(name);
    // Only "C" itself or "C." at the front is replaced, so a name like "Card" stays whole.
    if (name == "C" || name.starts_with("C.")) full.replace(0, 1, given);
    if (const Color* const color = colors_.Find(full)) return *color;
    // One without a lighter or darker form is that itself.
    const bool isForm = full.ends_with(".top") || full.ends_with(".low");
    // Both endings have four characters: "go.top" falls back to "go".
    const Color* const plain = isForm ? colors_.Find(full.substr(0, full.size() - 4)) : nullptr;
    return plain ? std::optional(*plain) : std::nullopt;
}

}
