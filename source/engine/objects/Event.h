/*  An event as a member of an object or record. Listeners are called in the order in which they were added; they may
    add, remove, raise again and even destroy the event while it runs. Listeners whose object has ended are skipped.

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

    ListenerList() = default;
    ListenerList(const ListenerList& other)
        : entries_(other.entries_) {}
    ListenerList(ListenerList&& other) noexcept { TakeOver(other); }
    ListenerList& operator=(ListenerList other) noexcept {
        TakeOver(other);
        return *this;
    }
    ~ListenerList() { RedirectRuns(nullptr); }

    void Add(Listener listener) {
        const bool isFull = entries_.size() == entries_.capacity();
        if (isFull && !innermostRun_) Sweep(); // a list that is never run must not collect the dead
        entries_.push_back(std::move(listener));
    }
    bool Has(const Listener& listener) const {
        return std::any_of(entries_.begin(), entries_.end(),
                           [&](const Listener& entry) { return entry.IsAlive() && entry == listener; });
    }
    void RemoveLast(const Listener& listener) {
        Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsAlive() && entries_[at] == listener) return Blank(at);
    }
    void RemoveAll(const Listener& listener) {
        Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;)
            if (entries_[at].IsAlive() && entries_[at] == listener) Blank(at);
    }
    void Clear() {
        Running running(*this);
        for (size_t at = entries_.size(); at-- > 0;) Blank(at);
    }
    bool IsEmpty() const {
        return std::none_of(entries_.begin(), entries_.end(), [](const Listener& entry) { return entry.IsAlive(); });
    }
    size_t Size() const { return entries_.size(); }

    /*  Keeps the listeners in their places while it lives. It follows the list when that moves, as it does when a
        listener changes the vector in which the event's record lies.  */
    class Running {
    public:
        explicit Running(ListenerList& list)
            : known(list.entries_.size())
            , list_(&list)
            , outer_(std::exchange(list.innermostRun_, this)) {}
        Running(const Running&) = delete;
        ~Running() {
            if (!list_) return;
            list_->innermostRun_ = outer_;
            if (!outer_ && list_->hasBlanks_) list_->Sweep();
        }
        /*  False once the list has been destroyed or overwritten.  */
        bool HasList() const { return list_ != nullptr; }
        const size_t known; /* how many places there were at the beginning */

    private:
        friend class ListenerList;
        ListenerList* list_;
        Running* outer_;
    };

    /*  Calls `each` with every live listener; with `alsoNewOnes`, also with those that are added meanwhile.  */
    template <class Each> void Run(const Each& each, bool alsoNewOnes = false) {
        Running run(*this);
        for (size_t at = 0; run.list_ && at < (alsoNewOnes ? run.list_->entries_.size() : run.known); ++at) {
            const Listener listener = run.list_->entries_[at]; // the list may grow and move
            if (listener)
                each(listener);
            else
                run.list_->hasBlanks_ = true;
        }
    }
    /*  Removes the listeners in the first `count` places, calling `each` with them.  */
    template <class Each> void Drain(const Each& each, size_t count) {
        Running run(*this);
        for (size_t at = 0; run.list_ && at < count; ++at) {
            const Listener listener = run.list_->entries_[at];
            run.list_->Blank(at);
            if (listener) each(listener);
        }
    }

private:
    void RedirectRuns(ListenerList* to) {
        for (Running* run = innermostRun_; run; run = run->outer_) run->list_ = to;
    }
    void TakeOver(ListenerList& other) {
        RedirectRuns(nullptr);
        other.RedirectRuns(this);
        entries_ = std::exchange(other.entries_, {});
        innermostRun_ = std::exchange(other.innermostRun_, nullptr);
        hasBlanks_ = other.hasBlanks_;
    }
    void Blank(size_t at) {
        entries_[at] = Listener();
        hasBlanks_ = true;
    }
    void Sweep() {
        std::erase_if(entries_, [](const Listener& entry) { return !entry.IsAlive(); });
        hasBlanks_ = false;
    }

    std::vector<Listener> entries_;
    Running* innermostRun_ = nullptr;
    bool hasBlanks_ = false;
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
