/*  The names of an enumeration's members, for files, tables, logs and templates. The compiler tells them: an enumeration
    needs no list. What it cannot know stands beside the declaration:

        enum class PrizeType { None, Coin, Experience };
        inline void Describe(Enumeration& names, PrizeType) {
            names.Alias("Expirience", PrizeType::Experience);   // read, never written
            names.Otherwise(PrizeType::None);                   // what an unreadable value becomes
        }

    Members below -1 or above 126 are not found by the compiler; they are added there, too.  */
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

class Enumeration {
public:
    struct Member {
        std::string_view name;
        int64_t value;
    };

    template <class E>
    requires std::is_enum_v<E>
    void Add(std::string_view name, E value) { members_.push_back({name, static_cast<int64_t>(value)}); }
    template <class E>
    requires std::is_enum_v<E>
    void Alias(std::string_view name, E value) { aliases_.push_back({name, static_cast<int64_t>(value)}); }
    template <class E>
    requires std::is_enum_v<E>
    void Otherwise(E value) { otherwise_ = static_cast<int64_t>(value); }

    std::string_view Type() const { return type_; }
    /*  In ascending order of their values.  */
    const std::vector<Member>& Members() const { return members_; }
    /*  Empty when no member has that value.  */
    std::string_view NameOf(int64_t value) const;
    /*  By name or alias. Tables do not mind the case.  */
    std::optional<int64_t> Find(std::string_view name, bool anyCase = false) const;
    std::optional<int64_t> Otherwise() const { return otherwise_; }

private:
    template <class E> friend const Enumeration& EnumerationOf();
    /*  What the compiler says of a row of values, the first of which is given.  */
    Enumeration(std::string_view type, std::string_view listed, int64_t first);

    std::string_view type_;
    std::vector<Member> members_;
    std::vector<Member> aliases_;
    std::optional<int64_t> otherwise_;
};

bool EqualInAnyCase(std::string_view a, std::string_view b);

template <class E, E... values> constexpr std::string_view ListValues() { return __PRETTY_FUNCTION__; }
template <class E, int first, int... steps> constexpr std::string_view ListRange(std::integer_sequence<int, steps...>) {
    return ListValues<E, static_cast<E>(first + steps)...>();
}

template <class E> const Enumeration& EnumerationOf() {
    static const Enumeration enumeration = [] {
        constexpr int first = std::is_signed_v<std::underlying_type_t<E>> ? -1 : 0;
        Enumeration names(KeyOf<E>()->name, ListRange<E, first>(std::make_integer_sequence<int, 128>()), first);
        if constexpr (requires { Describe(names, E()); }) Describe(names, E());
        return names;
    }();
    return enumeration;
}

template <class E>
requires std::is_enum_v<E> std::string_view NameOf(E value) {
    return EnumerationOf<E>().NameOf(static_cast<int64_t>(value));
}

}
