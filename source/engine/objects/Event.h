/*  What happens to one object, for whoever listens. Listeners are called in the order in which they were added; they may
    add, remove and raise again while it runs. Whoever is gone is not called.

        Event<int> levelChanged;
        profile.levelChanged.Add(this, &Hud::OnLevelChanged);
        levelChanged(7);  */
#pragma once

#include "engine/objects/Delegate.h"

#include <vector>

namespace engine {

/*  The list behind events, signals and static events. A listener is removed by blanking its place; blank and dead
    places are swept when the outermost run has ended, so positions hold while it runs.  */
template <class Signature> class ListenerList {
public:
    using Listener = Delegate<Signature>;

    void Add(Listener listener) {
        const bool isFull = entries_.size() == entries_.capacity();
        if (isFull && running_ == 0) Sweep(); // a list that is never run must not collect the dead
        entries_.push_back(std::move(listener));
    }
    bool Has(const Listener& listener) const {
        return std::any_of(entries_.begin(), entries_.end(),
                           [&](const Listener& entry) { return entry.IsAlive() && entry == listener; });
    }
    void RemoveLast(const Listener& listener) {
        const Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsAlive() && entries_[at] == listener) return Blank(at);
    }
    void RemoveAll(const Listener& listener) {
        const Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsAlive() && entries_[at] == listener) Blank(at);
    }
    void Clear() {
        const Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;) Blank(at);
    }
    bool IsEmpty() const {
        return std::none_of(entries_.begin(), entries_.end(), [](const Listener& entry) { return entry.IsAlive(); });
    }
    size_t Size() const { return entries_.size(); }

    /*  While it lives, places hold. It knows how many listeners there were.  */
    class Running {
    public:
        explicit Running(ListenerList& list)
            : known(list.entries_.size())
            , list_(list) {
            ++list.running_;
        }
        Running(const Running&) = delete;
        ~Running() {
            if (--list_.running_ == 0 && list_.dirty_) list_.Sweep();
        }
        const size_t known;

    private:
        ListenerList& list_;
    };

    /*  Calls `each` with every live listener up to a place; with `all`, also with those that are added meanwhile.  */
    template <class Each> void Run(const Each& each, bool all = false) {
        const Running running(*this);
        for (size_t at = 0; at < (all ? entries_.size() : running.known); ++at) {
            const Listener listener = entries_[at]; // the list may grow and move
            if (listener)
                each(listener);
            else
                dirty_ = true;
        }
    }
    /*  Calls and forgets the first so many places.  */
    template <class Each> void Drain(const Each& each, size_t count) {
        const Running running(*this);
        for (size_t at = 0; at < count; ++at) {
            const Listener listener = entries_[at];
            Blank(at);
            if (listener) each(listener);
        }
    }

private:
    void Blank(size_t at) {
        entries_[at] = Listener();
        dirty_ = true;
    }
    void Sweep() {
        std::erase_if(entries_, [](const Listener& entry) { return !entry.IsAlive(); });
        dirty_ = false;
    }

    std::vector<Listener> entries_;
    int running_ = 0;
    bool dirty_ = false;
};

template <class... Arguments> class Event {
public:
    using Listener = Delegate<void(Arguments...)>;

    /*  Added twice, a listener is called twice; one removal takes one.  */
    template <class T, class Operation> void Add(T* target, Operation operation) {
        listeners_.Add(Listener(target, operation));
    }
    template <class T, class Operation> void Remove(T* target, Operation operation) {
        listeners_.RemoveLast(Listener(target, operation));
    }
    void Clear() { listeners_.Clear(); }
    bool IsEmpty() const { return listeners_.IsEmpty(); }

    void operator()(Arguments... values) {
        listeners_.Run([&](const Listener& listener) { listener(values...); });
    }

private:
    ListenerList<void(Arguments...)> listeners_;
};

/*  An event that is also a question: the last listener's answer counts.  */
template <class Signature> class Question;
template <class Result, class... Arguments> class Question<Result(Arguments...)> {
public:
    using Listener = Delegate<Result(Arguments...)>;

    explicit Question(Result withoutListeners = Result())
        : otherwise_(std::move(withoutListeners)) {}
    template <class T, class Operation> void Add(T* target, Operation operation) {
        listeners_.Add(Listener(target, operation));
    }
    template <class T, class Operation> void Remove(T* target, Operation operation) {
        listeners_.RemoveLast(Listener(target, operation));
    }

    Result operator()(Arguments... values) {
        Result answer = otherwise_;
        listeners_.Run([&](const Listener& listener) { answer = listener(values...); });
        return answer;
    }

private:
    ListenerList<Result(Arguments...)> listeners_;
    Result otherwise_;
};

}
