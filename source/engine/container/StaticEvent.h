/*  A global event; each is a class of its own. It needs no container and outlives all scenes:

        class StorageIsFull : public StaticEvent<StorageIsFull, bool> {};

        StorageIsFull::Event.Add(this, &StorageHudButton::OnStorageIsFull);
        StorageIsFull::Send(true);

    Unlike with signals, a listener that is added twice is called twice, one removal takes both, and one that is added
    during a send is still called by it. Two events with the same tag and the same values are one under two names.  */
#pragma once

#include "engine/objects/Event.h"

namespace engine {

template <class Tag, class... Values> class StaticEvent {
public:
    class Listeners {
    public:
        template <class T, class Operation> void Add(T* target, Operation operation) {
            list_.Add(Listener(target, operation));
        }
        template <class T, class Operation> void Remove(T* target, Operation operation) {
            list_.RemoveAll(Listener(target, operation));
        }

    private:
        friend class StaticEvent;
        using Listener = Delegate<void(Values...)>;
        ListenerList<void(Values...)> list_;
    };
    static inline Listeners Event;

    /*  An error in a listener ends the send and reaches the sender.  */
    static void Send(Values... values) {
        constexpr bool alsoNewOnes = true;
        Event.list_.Run([&](const auto& listener) { listener(values...); }, alsoNewOnes);
    }

    StaticEvent() = delete;
};

}
