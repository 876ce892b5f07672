/*  What became of each part when a tree of objects was copied: references inside the tree lead into the copy, others stay. */
#pragma once

#include "engine/objects/Object.h"

#include <unordered_map>

namespace engine {

class Copies {
public:
    void Add(const Object& from, Object& to) { made_[&from] = &to; }
    template <class T> T* Of(T* original) const {
        const auto found = original ? made_.find(ObjectOf(original)) : made_.end();
        if (found == made_.end()) return original;
        if constexpr (std::derived_from<T, Object>)
            return static_cast<T*>(found->second);
        else
            return dynamic_cast<T*>(found->second);
    }
    template <class T> Handle<T> Of(const Handle<T>& original) const { return Of(original.Get()); }

private:
    std::unordered_map<const Object*, Object*> made_;
};

}
