/*  Work that takes a while and can be waited for. It runs at once up to its first real wait, belongs to the object
    whose member it is, and ends with it. An error reaches whoever awaits it, or the log.

        Task<bool> ConfirmWindow::Ask(std::string question) {
            Show();
            const bool yes = co_await answered;
            co_await NextFrame();
            co_return yes;
        }

    Completion is a value that somebody else gives: whoever waits for it goes on inside the giving call. Answer is one
    that belongs to an object and, when that ends without having answered, gives what was agreed.  */
#pragma once

#include "engine/time/Coroutine.h"

namespace engine {

template <class T = void> class [[nodiscard]] Task {
public:
    explicit Task(OutcomeRef<OutcomeOf<T>> outcome)
        : outcome_(std::move(outcome)) {}
    /*  One that is complete already.  */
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
    bool IsDone() const { return outcome_->GetState() != Outcome::State::Open; }
    /*  Ends it together with a further object: a window, a session, a context.  */
    Task EndWith(Object* owner) && {
        if (outcome_->coroutine) outcome_->coroutine->EndWith(owner);
        return std::move(*this);
    }
    void End() {
        if (outcome_->coroutine) outcome_->coroutine->End();
    }
    /*  What came out of one that is done.  */
    T Result() const { return outcome_->Read(); }

    OutcomeAwaiter<T> operator co_await() const { return {outcome_}; }

private:
    OutcomeRef<OutcomeOf<T>> outcome_;
};

/*  The outcome stands before the coroutine, which refers to it.  */
template <class T> struct OutcomeHolder {
    OutcomeRef<OutcomeOf<T>> outcome{new OutcomeOf<T>};
};

template <class T> class TaskPromiseBase : protected OutcomeHolder<T>, public Coroutine {
public:
    Task<T> get_return_object() { return Task<T>(this->outcome); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
        Complete(std::move(error_));
        return {};
    }
    void unhandled_exception() { error_ = std::current_exception(); }

protected:
    TaskPromiseBase()
        : Coroutine(*this->outcome, false) {}

private:
    std::exception_ptr error_;
};

template <class T> class TaskPromise : public TaskPromiseBase<T> {
public:
    template <class... Arguments> explicit TaskPromise(Arguments&... arguments) {
        this->SetFrame(std::coroutine_handle<TaskPromise>::from_promise(*this));
        this->TieTo(arguments...);
    }
    template <class Value> void return_value(Value&& value) {
        this->outcome->value.emplace(std::forward<Value>(value));
    }
};
template <> class TaskPromise<void> : public TaskPromiseBase<void> {
public:
    template <class... Arguments> explicit TaskPromise(Arguments&... arguments) {
        SetFrame(std::coroutine_handle<TaskPromise>::from_promise(*this));
        TieTo(arguments...);
    }
    void return_void() {}
};

template <class T> class Completion {
public:
    /*  Giving it twice is an error; TryComplete ignores what comes late. From another thread it arrives in the next
        frame.  */
    template <class... Value> void Complete(Value... value) {
        if (!Give(std::move(value)...)) throw std::logic_error("already answered");
    }
    template <class... Value> bool TryComplete(Value... value) { return Give(std::move(value)...); }
    void Fail(std::exception_ptr error) {
        if (!IsDone()) outcome_->Finish(Outcome::State::Failed, std::move(error));
    }
    bool IsDone() const { return outcome_->GetState() != Outcome::State::Open; }
    /*  Asks anew; whoever still waits for the old answer keeps waiting for that.  */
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

/*  Done when all are done; the first error counts. Done when the first is done; the others go on.  */
Task<> WhenAll(std::vector<Task<>> tasks);
Task<size_t> WhenAny(std::vector<Task<>> tasks);

}

template <class T, class... Arguments> struct std::coroutine_traits<engine::Task<T>, Arguments...> {
    static_assert((engine::StaysValid<Arguments> && ...),
                  "code that waits takes values: what a reference leads to may be gone when it goes on");
    using promise_type = engine::TaskPromise<T>;
};
