/*  Observable properties: named members of a view model to which templates bind, and which announce their changes.

        class ShopWindowViewModel : public Component {
            Property<Shared<ShopCategory>> category{this, "CurrentCategory"};
            Property<bool> isLocked{this, "ScrollLocked"};
            Computed<std::string> title{this, "WindowTitle", &ShopWindowViewModel::Title, category};   // follows it
            ListProperty<Shared<ShopItem>> items{this, "CurrentItems"};
        …
        isLocked.Set(true);                // announced, because it was false
        if (isLocked()) …

    Any object can have them. Only a real change is announced: texts by their letters, objects by identity, all else by
    value. Computed properties that follow a property are announced before it, in the order of the class.  */
#pragma once

#include "engine/interface/binding/BoundKind.h"
#include "engine/objects/Event.h"

#include <vector>

namespace engine {

class PropertyMember;

/*  How a list has changed: so many entries at a place went, so many came.  */
struct ListChange {
    size_t at = 0, removed = 0, added = 0;
};

/*  The observer interface of bindings; an error in one is logged. Game code uses PropertyMember::Listen.  */
class PropertyWatcher {
protected:
    ~PropertyWatcher() = default;

private:
    friend class PropertyMember;
    /*  `change` is given only when some entries of a list have changed.  */
    virtual void OnChanged(size_t place, const ListChange* change) = 0;
};

/*  Ties a watcher to one property, until either end goes.  */
class PropertyWatch {
public:
    PropertyWatch() = default;
    PropertyWatch(const PropertyWatch&) = delete;
    ~PropertyWatch() { Stop(); }

    /*  `place` is handed back to the watcher, so that it can tell its watches apart.  */
    void Start(PropertyMember& property, PropertyWatcher& watcher, size_t place);
    void Stop();
    PropertyMember* Property() const { return property_; }

private:
    friend class PropertyMember;
    PropertyMember* property_ = nullptr;
    PropertyWatch *previous_ = nullptr, *next_ = nullptr;
    PropertyWatcher* watcher_ = nullptr;
    size_t place_ = 0;
    uint64_t since_ = 0;
};

class PropertyMember : public Member {
public:
    static constexpr Kind kind = Kind::Property;

    ~PropertyMember() override;
    std::string_view Name() const { return name_; }
    const BoundKind& GetKindOfValue() const { return type_; }

    virtual Value Get() const = 0;
    /*  A part of what it holds: an entry of a map or list, a member of a record.  */
    virtual Value GetPart(std::string_view name) const = 0;
    /*  Throws for one that can only be read, and for a value of another kind.  */
    virtual void Take(const Value& value);

    /*  Announces a change by hand; for values computed from things that are no properties.  */
    void Announce() { Announce(nullptr); }
    template <class T, class Operation> void Listen(T* listener, Operation operation) {
        if (!changed_) changed_ = std::make_unique<Event<>>();
        changed_->Add(listener, operation);
    }
    template <class T, class Operation> void StopListening(T* listener, Operation operation) {
        if (changed_) changed_->Remove(listener, operation);
    }

    /*  The property of an object by its name; none when it has none.  */
    static PropertyMember* Find(const Object& object, std::string_view name);

protected:
    PropertyMember(Object* owner, std::string_view name, const BoundKind& type)
        : Member(owner, kind)
        , name_(name)
        , type_(type) {}
    /*  Announces a change whenever another property of the same object does. Whoever depends on other objects listens
        to them, and announces itself.  */
    void Follow(const Object& owner, PropertyMember& followed);
    void Announce(const ListChange* change);

private:
    friend class PropertyWatch;
    /*  An announcement under way. A watch that stops meanwhile moves `next` on.  */
    struct Round {
        PropertyWatch* next;
        Round* outer;
        bool isCut = false; /* the property has gone */
    };

    std::string_view name_;
    const BoundKind& type_;
    PropertyWatch *first_ = nullptr, *last_ = nullptr;
    Round* round_ = nullptr;
    std::vector<PropertyMember*> followers_;
    std::unique_ptr<Event<>> changed_;
};

/*  The property of an object, or the part of any other value, by its name. None if it is missing.  */
Value MemberOf(const Value& value, std::string_view name);

template <class T> class Property : public PropertyMember {
public:
    Property(Object* owner, std::string_view name, T value = T())
        : PropertyMember(owner, name, boundKind<T>)
        , value_(std::move(value)) {}
    /*  `changed` is called on the owner after every change.  */
    template <class O>
    Property(O* owner, std::string_view name, void (O::*changed)(), T value = T())
        : Property(owner, name, std::move(value)) {
        Listen(owner, changed);
    }

    const T& operator()() const { return value_; }
    void Set(T value) {
        if (IsSame(value, value_)) return;
        value_ = std::move(value);
        Announce();
    }

    Value Get() const override { return ToValue(value_); }
    Value GetPart(std::string_view name) const override { return PartOf(value_, name); }
    void Take(const Value& value) override {
        if constexpr (IsMapOf<T>::value)
            PropertyMember::Take(value);
        else
            Set(ValueAs<T>(value));
    }

private:
    T value_;
};

/*  A property with a getter, and optionally a setter, on its owner. It is announced whenever a followed one is.  */
template <class T> class Computed : public PropertyMember {
public:
    template <class O, std::derived_from<PropertyMember>... Followed>
    Computed(O* owner, std::string_view name, T (O::*get)() const, Followed&... followed)
        : PropertyMember(owner, name, boundKind<T>)
        , owner_(owner)
        , get_(static_cast<T (Object::*)() const>(get)) {
        (Follow(*owner, followed), ...);
    }
    template <class O, std::derived_from<PropertyMember>... Followed>
    Computed(O* owner, std::string_view name, T (O::*get)() const, void (O::*set)(T), Followed&... followed)
        : Computed(owner, name, get, followed...) {
        set_ = static_cast<void (Object::*)(T)>(set);
    }

    T operator()() const { return (owner_->*get_)(); }

    Value Get() const override { return ToValue((*this)()); }
    Value GetPart(std::string_view name) const override { return PartOf((*this)(), name); }
    void Take(const Value& value) override {
        if (!set_) return PropertyMember::Take(value);
        (owner_->*set_)(ValueAs<T>(value));
    }

private:
    Object* owner_;
    T (Object::*get_)() const;
    void (Object::*set_)(T) = nullptr;
};

/*  Entries that lists of the interface show, each in a cell of its own. Entries are objects, described records or plain
    values; a record is shown as it was when it was added. Like a List, it may be changed while it is walked.  */
class ListMember : public PropertyMember {
public:
    virtual size_t Size() const = 0;
    virtual Value Entry(size_t at) const = 0;
    bool IsEmpty() const { return Size() == 0; }

protected:
    using PropertyMember::PropertyMember;
};

template <class T> class ListProperty : public ListMember {
public:
    ListProperty(Object* owner, std::string_view name)
        : ListMember(owner, name, boundKind<std::vector<T>>) {}

    /*  The underlying vector. To change the list in a loop, walk the property itself.  */
    const std::vector<T>& operator()() const { return entries_.items_; }
    const T& operator[](size_t at) const { return entries_.items_.at(at); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

    void Add(T entry) { Insert(Size(), std::move(entry)); }
    void Insert(size_t at, T entry) {
        const ListChange change{std::min(at, Size()), 0, 1};
        entries_.Put(change.at, std::move(entry));
        Announce(&change);
    }
    /*  Removes the first entry that equals it. False if there is none.  */
    bool Remove(const T& entry) {
        const std::vector<T>& all = entries_.items_;
        const auto found =
            std::find_if(all.begin(), all.end(), [&entry](const T& each) { return IsSame(each, entry); });
        if (found == all.end()) return false;
        RemoveAt(static_cast<size_t>(found - all.begin()));
        return true;
    }
    void RemoveAt(size_t at) {
        if (at < Size()) Cut(at, 1);
    }
    void Clear() { Cut(0, Size()); }
    /*  Replaces all entries. The cells of those that are in both lists stay.  */
    void Set(std::vector<T> entries) {
        if (IsSame(entries, entries_.items_)) return;
        entries_.Replace(std::move(entries));
        Announce(nullptr);
    }

    size_t Size() const override { return entries_.Size(); }
    Value Entry(size_t at) const override { return ToValue(entries_.items_[at]); }
    Value Get() const override { return ToValue(entries_.items_); }
    Value GetPart(std::string_view name) const override { return PartOf(entries_.items_, name); }
    void Take(const Value& value) override { Set(ValueAs<std::vector<T>>(value)); }

private:
    struct Items : Walkable<T> {
        using Walkable<T>::items_, Walkable<T>::Put, Walkable<T>::Replace, Walkable<T>::Take;
    };

    void Cut(size_t at, size_t removed) {
        if (removed == 0) return;
        const ListChange change{at, removed, 0};
        std::vector<T> taken; // their destructors may change the list, so they run after the announcement
        while (removed-- > 0) taken.push_back(entries_.Take(at + removed));
        Announce(&change);
    }

    Items entries_;
};

}
