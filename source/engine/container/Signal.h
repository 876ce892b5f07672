/*  A notice between features, with up to a few values. Each is a class of its own, which the container hands out:

        class LevelUpSignal : public Signal<int> {};

        Inject<LevelUpSignal> levelUp{this};
        levelUp->AddListener(this, &Shop::OnLevelUp);
        levelUp->Dispatch(7);

    A dispatch calls the listeners in the order in which they were added, then those that wanted to hear it once, then
    starts the commands that contexts have mapped to the signal. The same operation of the same object is added once.
    A listener removed meanwhile is not called; one added meanwhile hears the next dispatch. An error in a listener
    reaches the sender. Listeners that are gone are forgotten.  */
#pragma once

#include "engine/container/Payload.h"
#include "engine/objects/Event.h"

namespace engine {

struct CommandRun;

class SignalBase : public Object {
protected:
    using Runs = std::vector<std::shared_ptr<CommandRun>>;
    /*  What the contexts have mapped to it, the oldest context first.  */
    Runs FindCommands() const;
    static void Start(const Runs& runs, const std::shared_ptr<const PayloadValues>& payload);
};

template <class... Values> class Signal : public SignalBase {
public:
    template <class T, class Operation> void AddListener(T* target, Operation operation) {
        AddTo(listeners_, Listener(target, operation));
    }
    /*  The listener hears one dispatch only.  */
    template <class T, class Operation> void AddOnce(T* target, Operation operation) {
        AddTo(once_, Listener(target, operation));
    }
    template <class T, class Operation> void RemoveListener(T* target, Operation operation) {
        const Listener listener(target, operation);
        listeners_.RemoveAll(listener);
        once_.RemoveAll(listener);
    }

    void Dispatch(Values... values) {
        const auto call = [&](const Listener& listener) { listener(values...); };
        typename Listeners::Running once(once_); // who is added from now on waits for the next one
        listeners_.Run(call);
        if (once.HasList()) once_.Drain(call, once.known);
        if (!once.HasList()) return; // a listener has freed the signal
        if (const Runs runs = FindCommands(); !runs.empty())
            Start(runs, std::make_shared<PayloadOf<Values...>>(std::forward<Values>(values)...));
    }

private:
    using Listener = Delegate<void(Values...)>;
    using Listeners = ListenerList<void(Values...)>;
    static void AddTo(Listeners& list, Listener listener) {
        if (!list.Has(listener)) list.Add(std::move(listener));
    }

    Listeners listeners_, once_;
};

}
