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

#include <functional>
#include <optional>
#include <vector>

namespace engine {
class PointerData;
}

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
    explicit ClickInteractionEvent(Handle<TView> view, const PointerData* eventData = nullptr)
        : view(std::move(view))
        , eventData(eventData) {}
    Handle<TView> view;
    const PointerData* eventData; /* of the tap, valid while the event is handled; none if code has sent it */
};

struct InteractionRules {
    int priority = 10;
    std::optional<Handle<ISelectable>> whenSelected = {}; /* only while this is selected */
    std::vector<std::function<bool()>> when = {}; /* only while all of these hold; asked for its kind of event only */
};

class IInteractionChain {
public:
    virtual ~IInteractionChain() = default;
    /*  False if the event is about another kind of view.  */
    virtual bool TryProcess(const IInteractionEvent& event) = 0;
};

/*  What happens to every tap on one kind of view, before the hub's handlers see it. A step that answers false stops the
    chain, but not the handlers.  */
template <class TView> class InteractionChainFor : public Object, public IInteractionChain {
public:
    using Step = Delegate<bool(const ClickInteractionEvent<TView>&)>;

    /*  The step that is added last runs first.  */
    void AddToTop(Step step) { steps_.insert(steps_.begin(), std::move(step)); }

    bool TryProcess(const IInteractionEvent& event) override {
        const auto* const tap = dynamic_cast<const ClickInteractionEvent<TView>*>(&event);
        if (!tap) return false;
        for (const Step& step : std::vector(steps_))
            if (step && !step(*tap)) break;
        return true;
    }

private:
    std::vector<Step> steps_;
};

class InteractionHub : public Object {
public:
    /*  The operation answers whether the event goes on to the next one. Added again, it takes its new place.  */
    template <class T, class Owner, std::derived_from<IInteractionEvent> TEvent>
    void AddHandler(T* owner, bool (Owner::*handle)(const TEvent&), InteractionRules rules = {}) {
        const auto isOfKind = [](const IInteractionEvent& event) {
            return dynamic_cast<const TEvent*>(&event) != nullptr;
        };
        Add({Wrap<TEvent>(owner, handle), isOfKind, std::move(rules)});
    }
    template <class T, class Owner, std::derived_from<IInteractionEvent> TEvent>
    void RemoveHandler(T* owner, bool (Owner::*handle)(const TEvent&)) { /* Nothing shipped uses it yet. */
        Remove(Wrap<TEvent>(owner, handle));
    }

    /*  Of several chains for one kind of view, only the first runs. Nothing shipped uses it yet.  */
    void AddInteractionChain(Handle<IInteractionChain> chain) { chains_.push_back(std::move(chain)); }

    void ReceiveEvent(const IInteractionEvent& event);

private:
    using Offer = Delegate<bool(const IInteractionEvent&)>;
    struct Handler {
        Offer offer;
        bool (*isOfKind)(const IInteractionEvent&);
        InteractionRules rules;
    };
    template <class TEvent, class Owner> static Offer Wrap(Owner* owner, bool (Owner::*handle)(const TEvent&)) {
        return {owner, [owner, handle](const IInteractionEvent& event) {
                    return (owner->*handle)(dynamic_cast<const TEvent&>(event));
                }};
    }
    void Add(Handler handler);
    void Remove(const Offer& offer);
    bool IsOn(const Handler& handler) const;

    Inject<Selector> selector{this};
    std::vector<Handle<IInteractionChain>> chains_;
    std::vector<Handler> handlers_; /* in their order */
};

}
