/*  Lists and maps that are hard to misuse. Both keep the order in which things were added. Reaching for what is not
    there throws MissingError, which can be caught and logged.

    Elements may be added and removed while the collection is walked: the walk neither skips one nor meets one twice,
    and it ends when the collection does. An element that was removed is gone, though, and one added to a list may move
    the others in memory: take the element by value where the loop's body does such things. The entries of a map never
    move.

        for (Handle<Visitor> visitor : visitors)
            if (visitor->HasLeft()) visitors.Remove(visitor);

    Main thread only, reading too.  */
#pragma once

#include "engine/values/Format.h"

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class MissingError : public std::out_of_range {
public:
    using std::out_of_range::out_of_range;
};

/*  What lists and maps share: the elements in a row, and the iterators under way, which every change corrects.  */
template <class Item, class Element = Item> class Walkable {
    class Walk {
    public:
        Walk() = default; /* the end of every collection */
        explicit Walk(const Walkable& over) { Join(&over); }
        Walk(const Walk& other) { *this = other; }
        Walk& operator=(const Walk& other) {
            const Walkable* const over = other.over_;
            Leave();
            Join(over);
            at_ = other.at_;
            skipStep_ = other.skipStep_;
            return *this;
        }
        ~Walk() { Leave(); }

    protected:
        friend class Walkable;
        bool IsAtEnd() const { return !over_ || at_ >= over_->items_.size(); }

        const Walkable* over_ = nullptr; /* none once the collection is gone */
        Walk* next_ = nullptr;
        size_t at_ = 0;
        bool skipStep_ = false; /* the element after a removed one stands in its place already */

    private:
        void Join(const Walkable* over) {
            over_ = over;
            if (over) next_ = std::exchange(over->walks_, this);
        }
        void Leave() {
            if (!over_) return;
            Walk** link = &over_->walks_;
            while (*link != this) link = &(*link)->next_;
            *link = next_;
        }
    };

    template <class Reached> class Steps : public Walk {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = Element;
        using difference_type = std::ptrdiff_t;
        using pointer = Reached*;
        using reference = Reached&;

        using Walk::Walk;
        Reached& operator*() const {
            const Item& item = this->over_->items_[this->at_];
            if constexpr (std::same_as<Item, Element>)
                return const_cast<Reached&>(item);
            else
                return *item;
        }
        Reached* operator->() const { return std::addressof(**this); }
        Steps& operator++() {
            if (!std::exchange(this->skipStep_, false)) ++this->at_;
            return *this;
        }
        Steps operator++(int) {
            Steps before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Steps& other) const {
            return other.IsAtEnd() ? this->IsAtEnd() : !this->IsAtEnd() && this->at_ == other.at_;
        }
    };

public:
    size_t Size() const { return items_.size(); }
    bool IsEmpty() const { return items_.empty(); }

    Steps<Element> begin() { return Steps<Element>(*this); }
    Steps<const Element> begin() const { return Steps<const Element>(*this); }
    Steps<Element> end() { return {}; }
    Steps<const Element> end() const { return {}; }

protected:
    Walkable() = default;
    explicit Walkable(std::vector<Item> items)
        : items_(std::move(items)) {}
    Walkable(const Walkable& other)
        : items_(other.items_) {}
    Walkable(Walkable&& other) noexcept
        : items_(std::move(other.items_)) {
        other.items_.clear();
    }
    Walkable& operator=(const Walkable& other) {
        Replace(other.items_);
        return *this;
    }
    Walkable& operator=(Walkable&& other) noexcept {
        Replace(std::exchange(other.items_, {}));
        return *this;
    }
    ~Walkable() {
        for (Walk* walk = walks_; walk; walk = walk->next_) walk->over_ = nullptr;
        Replace({});
    }

    /*  The destructors of the old elements may use the collection, so they run last.  */
    void Replace(std::vector<Item> items) {
        std::swap(items_, items);
        for (Walk* walk = walks_; walk; walk = walk->next_) {
            walk->at_ = items_.size();
            walk->skipStep_ = true;
        }
    }
    Item Take(size_t at) {
        Item taken = std::move(items_[at]);
        items_.erase(items_.begin() + static_cast<std::ptrdiff_t>(at));
        for (Walk* walk = walks_; walk; walk = walk->next_) {
            if (at == walk->at_)
                walk->skipStep_ = true;
            else if (at < walk->at_)
                --walk->at_;
        }
        return taken;
    }
    decltype(auto) Put(size_t at, Item item) {
        const auto made = items_.insert(items_.begin() + static_cast<std::ptrdiff_t>(at), std::move(item));
        for (Walk* walk = walks_; walk; walk = walk->next_)
            if (at <= walk->at_ && at + 1 < items_.size()) ++walk->at_;
        return *made;
    }

    std::vector<Item> items_;

private:
    mutable Walk* walks_ = nullptr;
};

template <class T> class List : public Walkable<T> {
public:
    List() = default;
    List(std::initializer_list<T> items)
        : Walkable<T>(std::vector<T>(items)) {}
    explicit List(std::vector<T> items)
        : Walkable<T>(std::move(items)) {}

    /*  The underlying vector. It must not be changed while it is walked this way.  */
    const std::vector<T>& Items() const { return this->items_; }

    T& operator[](size_t at) { return this->items_[Checked(at)]; }
    const T& operator[](size_t at) const { return this->items_[Checked(at)]; }
    T& First() { return (*this)[0]; }
    const T& First() const { return (*this)[0]; }
    T& Last() { return (*this)[this->Size() - 1]; }
    const T& Last() const { return (*this)[this->Size() - 1]; }

    T& Add(T item) { return this->Put(this->Size(), std::move(item)); }
    T& Insert(size_t at, T item) {
        if (at > this->Size()) Checked(at);
        return this->Put(at, std::move(item));
    }
    /*  Removes the first item that equals it. False if there is none.  */
    template <class Other> bool Remove(const Other& item) {
        const auto at = IndexOf(item);
        if (at) this->Take(*at);
        return at.has_value();
    }
    T RemoveAt(size_t at) { return this->Take(Checked(at)); }
    template <std::predicate<const T&> Test> size_t RemoveWhere(Test&& test) {
        size_t removed = 0;
        for (size_t at = 0; at < this->Size();) {
            if (!test(std::as_const(this->items_[at]))) {
                ++at;
                continue;
            }
            this->Take(at);
            ++removed;
        }
        return removed;
    }
    void Clear() { this->Replace({}); }

    template <class Other> std::optional<size_t> IndexOf(const Other& item) const {
        for (size_t at = 0; at < this->Size(); ++at)
            if (this->items_[at] == item) return at;
        return std::nullopt;
    }
    template <class Other> bool Has(const Other& item) const { return IndexOf(item).has_value(); }
    /*  The first for which the test holds, or none.  */
    template <std::predicate<const T&> Test> T* Find(Test&& test) {
        return const_cast<T*>(std::as_const(*this).Find(test));
    }
    template <std::predicate<const T&> Test> const T* Find(Test&& test) const {
        const auto found = std::find_if(this->items_.begin(), this->items_.end(), test);
        return found == this->items_.end() ? nullptr : &*found;
    }
    /*  A stable sort.  */
    template <class Less = std::less<>> void Sort(Less&& less = {}) {
        std::stable_sort(this->items_.begin(), this->items_.end(), less);
    }

    bool operator==(const List& other) const { return this->items_ == other.items_; }

private:
    size_t Checked(size_t at) const {
        if (at < this->Size()) return at;
        throw MissingError(Format("there is no item {0} in a list of {1}", static_cast<int64_t>(at), this->Size()));
    }
};

/*  Keys are texts, numbers, enumerations, or records with "==" and "size_t Hash() const".

        Map<std::string, int> prices{{"Brick", 5}};
        prices.Set("Ruler", 7);                         // replaces in place, or adds at the end
        if (const int* price = prices.Find("Saw")) …    // for the length of the call
        for (const auto& [name, price] : prices) …  */
template <class K, class V> class Map : public Walkable<std::unique_ptr<std::pair<const K, V>>, std::pair<const K, V>> {
    using Key = std::conditional_t<std::same_as<K, std::string>, std::string_view, const K&>;

public:
    using Entry = std::pair<const K, V>;

    Map() = default;
    Map(std::initializer_list<Entry> entries) {
        for (const auto& [key, value] : entries) Set(key, value);
    }
    Map(const Map& other)
        : Map() {
        this->items_.reserve(other.Size());
        for (const auto& entry : other.items_) Append(entry->first, entry->second);
    }
    Map(Map&&) noexcept = default;
    ~Map() { Clear(); }
    Map& operator=(Map other) noexcept {
        slots_.clear();
        this->Replace(std::move(other.items_));
        slots_ = std::move(other.slots_);
        formerSlots_ = other.formerSlots_;
        return *this;
    }

    V& operator[](Key key) { return const_cast<V&>(std::as_const(*this)[key]); }
    const V& operator[](Key key) const {
        if (const V* const value = Find(key)) return *value;
        if constexpr (std::constructible_from<Argument, Key>)
            throw MissingError(Format("there is no \"{0}\" in a map of {1}", key, this->Size()));
        else
            throw MissingError(Format("a key is not in a map of {0}", this->Size()));
    }
    V* Find(Key key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    const V* Find(Key key) const {
        const size_t at = PlaceOf(key);
        return at == none ? nullptr : &this->items_[at]->second;
    }
    bool Has(Key key) const { return PlaceOf(key) != none; }
    V Get(Key key, V otherwise) const {
        const V* const value = Find(key);
        return value ? *value : std::move(otherwise);
    }

    /*  Replaces in place, or adds at the end.  */
    V& Set(Key key, V value) {
        V* const known = Find(key);
        return known ? *known = std::move(value) : Append(key, std::move(value));
    }
    /*  What is there, or a new value added at the end.  */
    V& GetOrAdd(Key key) {
        V* const known = Find(key);
        return known ? *known : Append(key, V());
    }
    bool Remove(Key key) {
        const size_t at = PlaceOf(key);
        if (at != none) RemoveAt(at);
        return at != none;
    }
    template <std::predicate<const K&, const V&> Test> size_t RemoveWhere(Test&& test) {
        const size_t before = this->Size();
        for (size_t at = 0; at < this->Size();) {
            const Entry& entry = *this->items_[at];
            if (test(entry.first, entry.second))
                RemoveAt(at);
            else
                ++at;
        }
        return before - this->Size();
    }
    void Clear() {
        slots_.clear();
        this->Replace({});
    }

    /*  The same entries in the same order.  */
    bool operator==(const Map& other) const {
        const auto same = [](const auto& a, const auto& b) { return *a == *b; };
        return std::equal(this->items_.begin(), this->items_.end(), other.items_.begin(), other.items_.end(), same);
    }

private:
    /*  Small maps are searched from end to end. Larger ones have slots, found by the key's hash, that hold the place of
        the entry, counted from firstPlace.  */
    static constexpr size_t none = static_cast<size_t>(-1);
    static constexpr size_t small = 8;
    static constexpr uint32_t freeSlot = 0, formerSlot = 1, firstPlace = 2;

    static size_t HashOf(Key key) {
        size_t hash = 0;
        if constexpr (requires { key.Hash(); })
            hash = key.Hash();
        else
            hash = std::hash<std::remove_cvref_t<Key>>()(key);
        hash *= 0x9E3779B97F4A7C15;
        return hash ^ hash >> 32;
    }
    /*  Where the key is, or would be.  */
    size_t SlotOf(Key key) const {
        for (size_t slot = HashOf(key);; ++slot) {
            const uint32_t held = slots_[slot &= slots_.size() - 1];
            if (held == freeSlot || (held >= firstPlace && this->items_[held - firstPlace]->first == key)) return slot;
        }
    }
    size_t PlaceOf(Key key) const {
        if (!slots_.empty()) {
            const uint32_t held = slots_[SlotOf(key)];
            return held == freeSlot ? none : held - firstPlace;
        }
        for (size_t at = 0; at < this->Size(); ++at)
            if (this->items_[at]->first == key) return at;
        return none;
    }
    V& Append(Key key, V value) {
        const auto& added = this->Put(this->Size(), std::make_unique<Entry>(K(key), std::move(value)));
        if (slots_.empty() && this->Size() <= small) return added->second;
        if ((this->Size() + formerSlots_) * 2 > slots_.size())
            FillSlots();
        else
            slots_[SlotOf(added->first)] = static_cast<uint32_t>(this->Size() - 1) + firstPlace;
        return added->second;
    }
    void RemoveAt(size_t at) {
        if (!slots_.empty()) {
            slots_[SlotOf(this->items_[at]->first)] = formerSlot;
            ++formerSlots_;
            for (uint32_t& held : slots_) held -= held > at + firstPlace ? 1 : 0;
        }
        this->Take(at);
    }
    void FillSlots() {
        size_t count = 4 * small;
        while (count < this->Size() * 3) count *= 2;
        slots_.assign(count, freeSlot);
        formerSlots_ = 0;
        for (size_t at = 0; at < this->Size(); ++at)
            slots_[SlotOf(this->items_[at]->first)] = static_cast<uint32_t>(at) + firstPlace;
    }

    std::vector<uint32_t> slots_;
    size_t formerSlots_ = 0;
};

}
