/*  Reflection for enumerations: the names of their members, for files, tables, logs and templates. The names come from
    the compiler. Aliases, a fallback and the like go into a Describe function beside the declaration:

        enum class PrizeType { None, Coin, Experience };
        inline void Describe(Enumeration& names, PrizeType) {
            names.Alias("Expirience", PrizeType::Experience);   // read, never written
            names.Otherwise(PrizeType::None);                   // what an unreadable value becomes
        }

    Members below -1 or above 126 are not found by the compiler; Add them there, too.  */
#pragma once

#include "engine/objects/TypeKey.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

template <class E>
concept AnyEnumeration = std::is_enum_v<E>;

class Enumeration {
public:
    struct Member {
        std::string_view name;
        int64_t value;
    };

    template <AnyEnumeration E> void Add(std::string_view name, E value) {
        members_.push_back({name, static_cast<int64_t>(value)});
    }
    template <AnyEnumeration E> void Alias(std::string_view name, E value) {
        aliases_.push_back({name, static_cast<int64_t>(value)});
    }
    template <AnyEnumeration E> void Otherwise(E value) { otherwise_ = static_cast<int64_t>(value); }
    /*  The members are bits: a combination of them is read and written as a list of names.  */
    void MarkAsFlags() { isFlags_ = true; }

    bool IsFlags() const { return isFlags_; }
    std::string_view Type() const { return type_; }
    /*  The members in ascending order of their values.  */
    const std::vector<Member>& Members() const { return members_; }
    /*  The name is empty when no member has that value.  */
    std::string_view NameOf(int64_t value) const;
    /*  Finds a value by name or alias. Tables search without regard to case.  */
    std::optional<int64_t> Find(std::string_view name, bool anyCase = false) const;
    std::optional<int64_t> Otherwise() const { return otherwise_; }

private:
    template <AnyEnumeration E> friend const Enumeration& EnumerationOf();
    Enumeration(std::string_view type, std::string_view listed, int64_t first, void (*describe)(Enumeration&));

    std::string_view type_;
    std::vector<Member> members_;
    std::vector<Member> aliases_;
    std::optional<int64_t> otherwise_;
    bool isFlags_ = false;
};

/*  The compiler's signature of this function spells out the names of the values, which the constructor parses.  */
template <class E, E... values> consteval std::string_view ListValues() { return __PRETTY_FUNCTION__; }
template <class E, int first, int... steps> consteval std::string_view ListRange(std::integer_sequence<int, steps...>) {
    return ListValues<E, static_cast<E>(first + steps)...>();
}

/*  Where the compiler sees only that there is such an enumeration, it lists each value as a number in a cast.  */
consteval bool ListsAnyName(std::string_view listed) {
    constexpr std::string_view opening = "values = <", separator = ", ";
    for (size_t at = listed.rfind(opening) + opening.size();; at += separator.size()) {
        if (listed[at] != '(' || listed.substr(at).starts_with("(anonymous namespace)::")) return true;
        at = listed.find(separator, at);
        if (at == std::string_view::npos) return false;
    }
}

template <AnyEnumeration E> const Enumeration& EnumerationOf() {
    constexpr int first = std::is_signed_v<std::underlying_type_t<E>> ? -1 : 0;
    constexpr std::string_view listed = ListRange<E, first>(std::make_integer_sequence<int, 128>());
    static_assert(ListsAnyName(listed), "include the header that declares the values, or their names are lost");
    static const Enumeration enumeration(TypeName<E>(), listed, first, [](Enumeration& names) {
        if constexpr (requires { Describe(names, E()); }) Describe(names, E());
    });
    return enumeration;
}

template <AnyEnumeration E> std::string_view NameOf(E value) {
    return EnumerationOf<E>().NameOf(static_cast<int64_t>(value));
}

}
