/*  Ways to choose by chance.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "engine/values/Random.h"
#include "game/Common.h"

#include <algorithm>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillfen::Liftora {

/*  One of several items; an item of weight 3 is drawn three times as often as one of weight 1.  */
template <class T> class WeightedMap {
public:
    void Add(T item, int weight = 1) {
        items_.emplace_back(std::move(item), weight);
        total_ += weight;
    }
    /*  Removes the last entry of that item, if there is one.  */
    void Remove(const T& item) {
        const auto last =
            std::find_if(items_.rbegin(), items_.rend(), [&item](const auto& entry) { return entry.first == item; });
        if (last == items_.rend()) return;
        total_ -= last->second;
        items_.erase(std::next(last).base());
    }
    void Clear() { *this = {}; }

    const std::vector<std::pair<T, int>>& GetKeyValuePairs() const { return items_; }
    std::vector<T> Values() const {
        std::vector<T> values;
        for (const auto& [item, weight] : items_) values.push_back(item);
        return values;
    }

    /*  Draws an item; T() when nothing has a weight.  */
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

/*  Draws from a weighted map, which must outlive it, leaving out some items. Nothing shipped uses it yet.  */
template <class T> class RandomPicker {
public:
    explicit RandomPicker(const WeightedMap<T>& map)
        : map_(map) {}

    void Exclude(T item) { excluded_.push_back(std::move(item)); }
    void Reset() { excluded_.clear(); }
    /*  T() when nothing is left.  */
    T Get(Random& random = Random::Shared()) const {
        WeightedMap<T> allowed;
        for (const auto& [item, weight] : map_.GetKeyValuePairs())
            if (std::ranges::find(excluded_, item) == excluded_.end()) allowed.Add(item, weight);
        return allowed.Get(random);
    }

private:
    const WeightedMap<T>& map_;
    std::vector<T> excluded_;
};

/*  Draws an index. Probabilities that, times the multiplier, add up to at most 1 are absolute, and the rest is the
    chance of -1; larger ones are relative weights.  */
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
