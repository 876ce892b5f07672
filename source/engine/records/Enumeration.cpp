#include "engine/records/Enumeration.h"

#include <algorithm>

namespace engine {

namespace {
char Small(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter; }
}

bool EqualInAnyCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, [](char x, char y) { return Small(x) == Small(y); });
}

Enumeration::Enumeration(std::string_view type, std::string_view listed, int64_t first)
    : type_(type.substr(type.rfind(':') + 1)) {
    // The compiler writes "… values = <Grade::Good, (Grade)1, …>]": what is no member is a number behind its type.
    constexpr std::string_view before = "values = <";
    listed.remove_prefix(listed.find(before) + before.size());
    listed.remove_suffix(2);
    for (int64_t value = first; !listed.empty(); ++value) {
        const size_t end = std::min(listed.find(", "), listed.size());
        const std::string_view one = listed.substr(0, end);
        listed.remove_prefix(std::min(end + 2, listed.size()));
        const size_t name = one.rfind("::");
        const bool isMember = name != std::string_view::npos && name + 1 > one.rfind(')') + 1;
        if (isMember) members_.push_back({one.substr(name + 2), value});
    }
}

std::string_view Enumeration::NameOf(int64_t value) const {
    const auto found = std::ranges::find(members_, value, &Member::value);
    return found == members_.end() ? std::string_view() : found->name;
}

std::optional<int64_t> Enumeration::Find(std::string_view name, bool anyCase) const {
    const auto isIt = [&](const Member& member) {
        return anyCase ? EqualInAnyCase(member.name, name) : member.name == name;
    };
    for (const auto* const list : {&members_, &aliases_})
        if (const auto found = std::ranges::find_if(*list, isIt); found != list->end()) return found->value;
    return std::nullopt;
}

}
