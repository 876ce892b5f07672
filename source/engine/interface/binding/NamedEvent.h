/*  An event that files can wire to operations, by its name:

        class Button : public Widget {
            NamedEvent<> press{this, "press"};
        …
        button.press.Add(this, &ShopWindow::OnBuy);       // in code
        "wire": {"press": ["Panel/List", "Show", 2]}      // in a template

    What files have wired runs first, in its order, then the listeners that code has added, in theirs.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Value.h"

namespace engine {

class Bindings;
class Component;

class EventMember : public Member {
public:
    static constexpr Kind kind = Kind::Event;

    std::string_view Name() const { return name_; }
    /*  The event of an object by its name; none when it has none.  */
    static EventMember* Find(const Object& object, std::string_view name);
    /*  Lets an object that has this event's owner as its view model hear it.  */
    void AddOutside(Bindings& bindings);

protected:
    EventMember(Object* owner, const Component* component, std::string_view name)
        : Member(owner, kind)
        , name_(name)
        , component_(component) {}

    bool IsWired() const;
    void RunWired(const Value::List& values);
    /*  From now on nothing that files have wired to it runs.  */
    void CutWires() { isCut_ = true; }

private:
    Bindings* BindingsBeside() const;

    std::string_view name_;
    const Component* component_;            /* the owner, if that is a component */
    std::vector<Handle<Bindings>> outside_; /* of objects to which this one is the view model */
    bool isCut_ = false;
};

template <class... Arguments> class NamedEvent : public EventMember {
public:
    template <class O>
    NamedEvent(O* owner, std::string_view name)
        : EventMember(owner, ComponentOf(owner), name) {}

    template <class T, class Operation> void Add(T* listener, Operation operation) {
        listeners_.Add(listener, operation);
    }
    template <class T, class Operation> void Remove(T* listener, Operation operation) {
        listeners_.Remove(listener, operation);
    }
    /*  Takes off what files have wired, too.  */
    void Clear() {
        listeners_.Clear();
        CutWires();
    }

    void operator()(Arguments... values) {
        if (IsWired()) RunWired(Value::List{Value(values)...});
        listeners_(values...);
    }

private:
    template <class O> static const Component* ComponentOf(O* owner) {
        if constexpr (std::derived_from<O, Component>)
            return owner;
        else
            return nullptr;
    }

    Event<Arguments...> listeners_;
};

}
