/*  Ways to choose by chance.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "engine/values/Random.h"
#include "game/Common.h"

#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillfen::Liftora {

/*  One of several items; an item of weight 3 is drawn three times as often as one of weight 1.  */
template <class T> class WeightedMap {
public:
    void Add(T item, int weight) {
        items_.emplace_back(std::move(item), weight);
        total_ += weight;
    }
    /*  An empty one when there are none.  */
    T Get(Random& random = Random::Shared()) const {
        int drawn = random.Whole(0, total_);
        for (const auto& [item, weight] : items_)
            if ((drawn -= weight) < 0) return item;
        return T();
    }

private:
    std::vector<std::pair<T, int>> items_;
    int total_ = 0;
};

/*  The place of a chance, or -1. While they all, times the multiplier, make less than 1, the rest is for none.  */
int SelectFromArray(std::span<const float> probabilities, float multiplier = 1);

template <AnyEnumeration E> E RandomEnumValue() {
    const auto& members = EnumerationOf<E>().Members();
    return static_cast<E>(members[Random::Shared().Whole(0, static_cast<int>(members.size()))].value);
}

/*  Throws where there are none.  */
template <class Items> const auto& RandomElement(const Items& items) {
    if (items.empty()) throw std::out_of_range("there is nothing to choose from");
    return items[static_cast<size_t>(Random::Shared().Whole(0, static_cast<int>(items.size())))];
}

/*  Puts items into any order.  */
template <class Items> void Shuffle(Items& items) {
    for (size_t left = items.size(); left > 1; --left)
        std::swap(items[static_cast<size_t>(Random::Shared().Whole(0, static_cast<int>(left)))], items[left - 1]);
}

}
