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
        entries_.emplace_back(std::move(listener));
    }
    bool Has(const Listener& listener) const {
        return std::any_of(entries_.begin(), entries_.end(),
                           [&](const Entry& entry) { return entry.IsLive() && entry.listener == listener; });
    }
    void RemoveLast(const Listener& listener) {
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsLive() && entries_[at].listener == listener) return Blank(at);
    }
    void RemoveAll(const Listener& listener) {
        const Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsLive() && entries_[at].listener == listener) Blank(at);
    }
    void Clear() {
        const Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;) Blank(at);
    }
    bool IsEmpty() const {
        return std::none_of(entries_.begin(), entries_.end(), [](const Entry& entry) { return entry.IsLive(); });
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
            if (!entries_[at].IsLive()) {
                dirty_ = true;
                continue;
            }
            const Listener listener = entries_[at].listener; // the list may grow and move
            each(listener);
        }
    }
    /*  Calls and forgets the first so many places.  */
    template <class Each> void Drain(const Each& each, size_t count) {
        const Running running(*this);
        for (size_t at = 0; at < count; ++at) {
            dirty_ = true;
            if (!entries_[at].IsLive()) continue;
            const Listener listener = entries_[at].listener;
            Blank(at);
            each(listener);
        }
    }

private:
    /*  Objects know in how many lists they stand: see Object::IsBusy.  */
    struct Entry {
        Listener listener;
        explicit Entry(Listener from)
            : listener(std::move(from)) {
            Count(1);
        }
        Entry(Entry&& other) noexcept
            : listener(std::exchange(other.listener, Listener())) {}
        Entry& operator=(Entry&& other) noexcept {
            if (this == &other) return *this;
            Count(-1);
            listener = std::exchange(other.listener, Listener());
            return *this;
        }
        ~Entry() { Count(-1); }
        void Count(int change) {
            if (Life* const life = listener.Owner().Record()) life->subscriptions += static_cast<uint32_t>(change);
        }
        bool IsLive() const { return listener.IsAlive(); }
    };

    void Blank(size_t at) {
        entries_[at] = Entry(Listener());
        dirty_ = true;
        if (running_ == 0) Sweep();
    }
    void Sweep() {
        std::erase_if(entries_, [](const Entry& entry) { return !entry.IsLive(); });
        dirty_ = false;
    }

    std::vector<Entry> entries_;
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
