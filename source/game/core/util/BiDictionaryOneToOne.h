/*  A one-to-one map that can be searched from either side. An operation that fails changes nothing.
    Nothing shipped uses it yet.  */
#pragma once

#include "game/Common.h"

#include <optional>
#include <stdexcept>
#include <unordered_map>

namespace Quillfen::Liftora {

// Keeps each pair twice, once from either side, so that both searches are hash lookups. The two
// maps must always mirror each other: whatever changes one has to change the other in the same
// call.
template <class First, class Second> class BiDictionaryOneToOne {
public:
    /*  False where one of the two is paired already.  */
    bool TryAdd(const First& first, const Second& second) {
        // Both sides are checked before either is written, so a refusal leaves no half pair. With
        // 1 and A paired, 1 with B is refused, and so is 2 with A.
        if (firstToSecond_.contains(first) || secondToFirst_.contains(second)) return false;
        firstToSecond_.emplace(first, second);
        secondToFirst_.emplace(second, first);
        return true;
    }
    std::optional<Second> TryGetByFirst(const First& first) const { return Find(firstToSecond_, first); }
    std::optional<First> TryGetBySecond(const Second& second) const { return Find(secondToFirst_, second); }
    bool TryRemoveByFirst(const First& first) { return Remove(firstToSecond_, secondToFirst_, first); }
    bool TryRemoveBySecond(const Second& second) { return Remove(secondToFirst_, firstToSecond_, second); }

    // These throw std::invalid_argument where those above give false or nothing.
    void Add(const First& first, const Second& second) { Expect(TryAdd(first, second), "Duplicate first or second"); }
    Second GetByFirst(const First& first) const { return *Expect(TryGetByFirst(first), "first"); }
    First GetBySecond(const Second& second) const { return *Expect(TryGetBySecond(second), "second"); }
    void RemoveByFirst(const First& first) { Expect(TryRemoveByFirst(first), "first"); }
    void RemoveBySecond(const Second& second) { Expect(TryRemoveBySecond(second), "second"); }

    size_t Count() const { return firstToSecond_.size(); }
    void Clear() { *this = {}; }

private:
    // Gives a copy, which stays valid when the pair is removed later.
    template <class Key, class Value>
    static std::optional<Value> Find(const std::unordered_map<Key, Value>& side, const Key& key) {
        const auto found = side.find(key);
        return found == side.end() ? std::nullopt : std::optional(found->second);
    }
    // Serves both directions, as the callers swap the two maps. The extracted node keeps the
    // partner alive after it has left the first map, and that partner is the key to erase in the
    // other.
    static bool Remove(auto& side, auto& otherSide, const auto& key) {
        const auto pair = side.extract(key);
        return pair && otherSide.erase(pair.mapped()) > 0;
    }
    // Takes a bool or an optional. For an optional the test is whether it holds something, so a
    // stored 0 or false passes.
    static auto Expect(auto outcome, const char* otherwise) {
        if (!outcome) throw std::invalid_argument(otherwise);
        return outcome;
    }

    std::unordered_map<First, Second> firstToSecond_;
    std::unordered_map<Second, First> secondToFirst_;
};

}
