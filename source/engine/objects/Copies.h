/*  Maps each object and component of a cloned tree to its copy, so that references can be remapped. Of() returns the
    original for anything outside the tree.  */
#pragma once

#include "engine/objects/Object.h"

#include <algorithm>
#include <vector>

namespace engine {

class Copies {
public:
    void Add(const Object& from, Object& to) {
        made_.emplace_back(&from, &to);
        isSorted_ = false;
    }
    template <class T> T* Of(T* original) const {
        Object* const copy = original ? Find(ObjectOf(original)) : nullptr;
        if (!copy) return original;
        if constexpr (std::derived_from<T, Object>)
            return static_cast<T*>(copy);
        else
            return dynamic_cast<T*>(copy);
    }
    template <class T> Handle<T> Of(const Handle<T>& original) const { return Of(original.Get()); }

private:
    /*  Sorts at the first look-up, because many trees have no references at all.  */
    Object* Find(const Object* original) const {
        if (!std::exchange(isSorted_, true)) std::sort(made_.begin(), made_.end());
        const auto found =
            std::lower_bound(made_.begin(), made_.end(), std::pair(original, static_cast<Object*>(nullptr)));
        return found != made_.end() && found->first == original ? found->second : nullptr;
    }

    mutable std::vector<std::pair<const Object*, Object*>> made_;
    mutable bool isSorted_ = true;
};

}
