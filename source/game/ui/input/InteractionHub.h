/*  What the player taps in the gym, a person, a machine, the floor, is offered to whoever deals with taps of that kind,
    the highest priority first, until one has dealt with it:

        hub->AddHandler(this, &StartIntent::OnPersonTapped, {.priority = 20});

        bool StartIntent::OnPersonTapped(const ClickInteractionEvent<PersonView>& event) {
            if (event.view != view) return true;            // the next one's turn
            Start();
            return false;                                   // done with
        }

        hub->ReceiveEvent(FloorClickedInteractionEvent(room, place));

    Handlers that are added or removed meanwhile count from the next event on. One whose object is gone is
    forgotten.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Delegate.h"
#include "game/Common.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

class ISelectable;
class Selector;

/*  Every kind is a class of its own; a handler also gets the kinds that derive from its own.  */
class IInteractionEvent {
public:
    virtual ~IInteractionEvent() = default;
};

template <class TView> class ClickInteractionEvent : public IInteractionEvent {
public:
    explicit ClickInteractionEvent(Handle<TView> view)
        : view(std::move(view)) {}
    Handle<TView> view;
};

struct InteractionRules {
    int priority = 10;
    std::optional<Handle<ISelectable>> whenSelected = {}; /* only while this is selected */
};

class InteractionHub : public Object {
public:
    /*  The operation answers whether the event goes on to the next one. Added again, it takes its new place.  */
    template <class T, class Owner, std::derived_from<IInteractionEvent> TEvent>
    void AddHandler(T* owner, bool (Owner::*handle)(const TEvent&), InteractionRules rules = {}) {
        Add({Wrap<TEvent>(owner, handle), std::move(rules)});
    }
    template <class T, class Owner, std::derived_from<IInteractionEvent> TEvent>
    void RemoveHandler(T* owner, bool (Owner::*handle)(const TEvent&)) {
        Remove(Wrap<TEvent>(owner, handle));
    }

    void ReceiveEvent(const IInteractionEvent& event);

private:
    using Offer = Delegate<bool(const IInteractionEvent&)>;
    struct Handler {
        Offer offer;
        InteractionRules rules;
    };
    template <class TEvent, class Owner> static Offer Wrap(Owner* owner, bool (Owner::*handle)(const TEvent&)) {
        return {owner, [owner, handle](const IInteractionEvent& event) {
                    const auto* const right = dynamic_cast<const TEvent*>(&event);
                    return !right || (owner->*handle)(*right);
                }};
    }
    void Add(Handler handler);
    void Remove(const Offer& offer);
    bool IsOn(const Handler& handler) const;

    Inject<Selector> selector{this};
    std::vector<Handler> handlers_; /* in their order */
};

}
