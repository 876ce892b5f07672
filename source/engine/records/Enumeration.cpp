/*
 * Turns the compiler's list of values into a table of names and numbers, lets the enumeration's
 * own Describe add to it, and then answers searches in both directions. Names are views of the
 * compiler's signature text, so nothing is copied.
 */
#include "engine/records/Enumeration.h"

#include "engine/values/Texts.h"

#include <algorithm>

namespace engine {

Enumeration::Enumeration(std::string_view type, std::string_view listed, int64_t first, void (*describe)(Enumeration&))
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
        // In "(ns::Grade)1" the "::" stands before the bracket, so it is no member. Without a
        // bracket, npos + 1 wraps to 0 and "Grade::Good" passes.
        const bool isMember = name != std::string_view::npos && name + 1 > one.rfind(')') + 1;
        if (isMember) members_.push_back({one.substr(name + 2), value});
    }
    // Members added here follow the listed ones, so NameOf prefers the compiler's name for a
    // shared value.
    describe(*this);
}

std::string_view Enumeration::NameOf(int64_t value) const {
    const auto found = std::ranges::find(members_, value, &Member::value);
    return found == members_.end() ? std::string_view() : found->name;
}

std::optional<int64_t> Enumeration::Find(std::string_view name, bool anyCase) const {
    const auto isIt = [&](const Member& member) {
        return anyCase ? IsSameWithoutCase(member.name, name) : member.name == name;
    };
    // Members come first, so an alias cannot hide a member's name.
    for (const auto* const list : {&members_, &aliases_})
        if (const auto found = std::ranges::find_if(*list, isIt); found != list->end()) return found->value;
    return std::nullopt;
}

}
