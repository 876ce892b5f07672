/*  A map that keeps the order in which its entries were added, as everything does that people see or that is saved.
    Entries stay where they are in memory while others come and go. Asking for a key that is not there is an error that
    can be caught.

        Map<std::string, int> prices{{"Brick", 5}};
        prices.Set("Ruler", 7);                         // replaces in place, or adds at the end
        if (const int* price = prices.Find("Saw")) …    // for the length of the call
        for (const auto& [name, price] : prices) …  */
#pragma once

#include <functional>
#include <initializer_list>
#include <list>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace engine {

/*  A key that is none of the language's own kinds brings its hash: `size_t Hash() const`.  */
template <class K> struct KeyHash {
    size_t operator()(const K& key) const {
        if constexpr (requires { key.Hash(); })
            return key.Hash();
        else
            return std::hash<K>()(key);
    }
};

template <class K, class V> class Map {
public:
    using Key = K;
    using Value = V;
    using Entry = std::pair<const K, V>;
    using iterator = typename std::list<Entry>::iterator;
    using const_iterator = typename std::list<Entry>::const_iterator;

    Map() = default;
    Map(std::initializer_list<Entry> entries) {
        for (const auto& [key, value] : entries) Set(key, value);
    }
    Map(const Map& other)
        : entries_(other.entries_) {
        Index();
    }
    Map(Map&& other) noexcept { Swap(other); }
    Map& operator=(Map other) noexcept {
        Swap(other);
        return *this;
    }

    const V* Find(const K& key) const {
        const auto found = places_.find(key);
        return found == places_.end() ? nullptr : &found->second->second;
    }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    bool Has(const K& key) const { return places_.contains(key); }
    const V& At(const K& key) const {
        const V* const found = Find(key);
        if (!found) throw std::out_of_range("the map has no such key");
        return *found;
    }
    V& At(const K& key) { return const_cast<V&>(std::as_const(*this).At(key)); }
    /*  What is there, or a new value at the end.  */
    V& operator[](const K& key) {
        V* const found = Find(key);
        return found ? *found : Append(key, V());
    }
    V& Set(const K& key, V value) {
        V* const found = Find(key);
        if (!found) return Append(key, std::move(value));
        return *found = std::move(value);
    }
    bool Remove(const K& key) {
        const auto found = places_.find(key);
        if (found == places_.end()) return false;
        entries_.erase(found->second);
        places_.erase(found);
        return true;
    }
    void Clear() {
        places_.clear();
        entries_.clear();
    }

    size_t Size() const { return entries_.size(); }
    bool IsEmpty() const { return entries_.empty(); }
    iterator begin() { return entries_.begin(); }
    iterator end() { return entries_.end(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }
    /*  The same entries in the same order.  */
    bool operator==(const Map& other) const { return entries_ == other.entries_; }

private:
    V& Append(const K& key, V value) {
        const auto place = entries_.emplace(entries_.end(), key, std::move(value));
        places_.emplace(key, place);
        return place->second;
    }
    void Index() {
        for (auto place = entries_.begin(); place != entries_.end(); ++place) places_.emplace(place->first, place);
    }
    void Swap(Map& other) noexcept {
        entries_.swap(other.entries_);
        places_.swap(other.places_);
    }

    std::list<Entry> entries_;
    std::unordered_map<K, iterator, KeyHash<K>> places_;
};

}
