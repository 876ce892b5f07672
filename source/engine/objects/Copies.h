/*  What became of each part when a tree of objects was copied: references inside the tree lead into the copy, others stay. */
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
    /*  Many trees have no reference to ask for, so the order is made when the first one is.  */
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
