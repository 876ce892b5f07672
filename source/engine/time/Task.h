/*  An awaitable coroutine. It runs at once up to its first real wait, and ends with the object whose member it is and
    with every object that it was given by reference or pointer. An error reaches whoever awaits it, or else the log.

        Task<bool> Shop::Sell(Shared<Item> item) {
            const bool isSure = co_await confirmWindow->Ask(item->question);
            if (isSure) stock->Remove(*item);
            co_return isSure;
        }

    Whoever awaits a task that is ended early gets a GoneError, by the next frame. So a window hands over its answer
    before it closes: it gives an Answer, and its own tasks don't wait between the answer and their end.

    The compiler refuses what could dangle after a wait: views, references and pointers to plain data, and the captures
    of a lambda.  */
#pragma once

#include "engine/time/Coroutine.h"

namespace engine {

template <class T = void> class [[nodiscard]] Task {
public:
    explicit Task(OutcomeRef<OutcomeOf<T>> outcome)
        : outcome_(std::move(outcome)) {}
    /*  A task that has its result already.  */
    template <class Value = T>
        requires(!std::is_void_v<T>)
    static Task Of(Value value) {
        Task task(OutcomeRef<OutcomeOf<T>>(new OutcomeOf<T>));
        task.outcome_->value = std::move(value);
        task.outcome_->Finish(Outcome::State::Done);
        return task;
    }

    /*  Nobody waits for it. An error in it goes to the log.  */
    void Detach() const {}
    /*  It has returned, failed or been ended.  */
    bool IsDone() const { return !outcome_->IsOpen(); }
    /*  It was ended before it had a result.  */
    bool WasDropped() const { return outcome_->GetState() == Outcome::State::Dropped; }
    /*  Ends it together with a further object: a window, a session, a context.  */
    Task EndWith(Object* owner) && {
        if (outcome_->coroutine) outcome_->coroutine->EndWith(owner);
        return std::move(*this);
    }
    void End() {
        if (outcome_->coroutine) outcome_->coroutine->End();
    }
    /*  The result of a task that is done. Throws what awaiting it would throw.  */
    T Result() const { return outcome_->Read(); }

    OutcomeAwaiter<T> operator co_await() const { return {outcome_}; }

private:
    OutcomeRef<OutcomeOf<T>> outcome_;
};

/*  A base class, so that the outcome is made before the Coroutine that refers to it.  */
template <class T> struct OutcomeHolder {
    OutcomeRef<OutcomeOf<T>> outcome{new OutcomeOf<T>};
};

template <class T> class TaskPromiseBase : protected OutcomeHolder<T>, public Coroutine {
public:
    Task<T> ReturnObject() { return Task<T>(this->outcome); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
        Complete(std::move(error_));
        return {};
    }
    void unhandled_exception() { error_ = std::current_exception(); }

protected:
    TaskPromiseBase()
        : Coroutine(*this->outcome, /*isRoutine=*/false) {}

private:
    std::exception_ptr error_;
};

template <class T> class TaskPromise : public TaskPromiseBase<T> {
public:
    template <class Value> void return_value(Value&& value) {
        this->outcome->value.emplace(std::forward<Value>(value));
    }
};
template <> class TaskPromise<void> : public TaskPromiseBase<void> {
public:
    void return_void() {}
};

/*  A result that is given by hand, once. Its waiters go on inside the giving call. Copies share the result; another
    thread may complete or fail a copy of its own, which then takes effect in the main thread's next frame.  */
template <class T = void> class Completion {
public:
    /*  Completing it twice is an error; TryComplete returns false instead.  */
    template <class... Value> void Complete(Value... value) {
        if (!Give(std::move(value)...)) throw std::logic_error("already answered");
    }
    template <class... Value> bool TryComplete(Value... value) { return Give(std::move(value)...); }
    void Fail(std::exception_ptr error) {
        if (!Waits::IsMainThread()) return Waits::Post([copy = *this, error]() mutable { copy.Fail(error); });
        outcome_->Finish(Outcome::State::Failed, std::move(error));
    }
    bool IsDone() const { return !outcome_->IsOpen(); }
    /*  Starts over with an open result; whoever still waits for the old one keeps waiting for that.  */
    void Reset() { outcome_ = OutcomeRef<OutcomeOf<T>>(new OutcomeOf<T>); }

    Task<T> GetTask() const { return Task<T>(outcome_); }
    OutcomeAwaiter<T> operator co_await() const { return {outcome_}; }

private:
    template <class... Value> bool Give(Value... value) {
        if (!Waits::IsMainThread()) {
            Waits::Post([copy = *this, ... value = std::move(value)]() mutable { copy.Give(std::move(value)...); });
            return true;
        }
        if (IsDone()) return false;
        if constexpr (!std::is_void_v<T>) outcome_->value = T(std::move(value)...);
        const OutcomeRef<OutcomeOf<T>> held = outcome_; // whoever goes on may reset or drop this
        held->Finish(Outcome::State::Done);
        return true;
    }

    OutcomeRef<OutcomeOf<T>> outcome_{new OutcomeOf<T>};
};

/*  A Completion that belongs to an object, such as a dialog. If the object ends first, it gives `unanswered`.  */
template <class T> class Answer : public Completion<T>, private Tie {
public:
    Answer(Object* owner, T unanswered)
        : unanswered_(std::move(unanswered)) {
        Bind(owner);
    }

private:
    void OnOwnerEnded() override { this->TryComplete(unanswered_); }
    T unanswered_;
};

/*  Done when all are done; throws the error of the first in the list that fails.  */
Task<> WhenAll(std::vector<Task<>> tasks);
/*  Gives the place of the first to finish, or throws GoneError if that one was ended early. The others go on.  */
Task<size_t> WhenAny(std::vector<Task<>> tasks);

}

template <class T, class... Parameters> struct std::coroutine_traits<engine::Task<T>, Parameters...> {
    using promise_type = engine::CheckedPromise<engine::TaskPromise<T>, Parameters...>;
};
