/*  What tasks and routines have in common: a piece of code that waits, the objects with which it ends, and its outcome,
    for which others can wait. Game code uses Task, Routine, Completion and Answer.  */
#pragma once

#include "engine/time/Waits.h"

#include <array>
#include <exception>
#include <optional>
#include <string_view>
#include <tuple>

namespace engine {

/*  How something ends that others wait for. Counted by everybody who refers to it.  */
class Outcome {
public:
    enum class State : uint8_t { Open, Done, Failed, Dropped };

    Outcome() = default;
    Outcome(const Outcome&) = delete;
    virtual ~Outcome();

    State GetState() const { return state_; }
    bool HasCome() const { return state_ == State::Done || state_ == State::Failed; }
    /*  Resumes everybody who waits, inside the call and in the order of waiting. Where nothing can come any more,
        those who wait end too.  */
    void Finish(State state, std::exception_ptr error = {});
    void ThrowIfFailed();
    void Add(Coroutine& waiting) { waiting_.push_back(&waiting); }
    void Forget(Coroutine& waiting) { std::erase(waiting_, &waiting); }

    uint32_t holders = 0;
    Coroutine* coroutine = nullptr; /* that works for it, while it lives */
    std::string_view place;         /* for the log */

private:
    std::vector<Coroutine*> waiting_;
    std::exception_ptr error_;
    State state_ = State::Open;
    bool wasSeen_ = false;
};

template <class T> class OutcomeOf : public Outcome {
public:
    std::optional<T> value;
    T Read() {
        ThrowIfFailed();
        return *value;
    }
};
template <> class OutcomeOf<void> : public Outcome {
public:
    void Read() { ThrowIfFailed(); }
};

template <class T> class OutcomeRef {
public:
    OutcomeRef() = default;
    explicit OutcomeRef(T* outcome)
        : outcome_(outcome) {
        if (outcome_) ++outcome_->holders;
    }
    OutcomeRef(const OutcomeRef& other)
        : OutcomeRef(other.outcome_) {}
    OutcomeRef(OutcomeRef&& other) noexcept
        : outcome_(std::exchange(other.outcome_, nullptr)) {}
    OutcomeRef& operator=(OutcomeRef other) noexcept {
        std::swap(outcome_, other.outcome_);
        return *this;
    }
    ~OutcomeRef() {
        if (outcome_ && --outcome_->holders == 0) delete outcome_;
    }
    T* Get() const { return outcome_; }
    T* operator->() const { return outcome_; }
    T& operator*() const { return *outcome_; }
    explicit operator bool() const { return outcome_ != nullptr; }

private:
    T* outcome_ = nullptr;
};

/*  The part of a coroutine that its scheduler sees; every promise derives from it.  */
class Coroutine {
public:
    Coroutine(const Coroutine&) = delete;

    /*  Goes on after a wait.  */
    void Resume();
    /*  Ends it where it waits and releases what it holds; while it runs, at its next wait.  */
    void End();
    void EndWith(Object* owner);
    bool IsRoutine() const { return isRoutine_; }

    void WaitFor(Wait& wait);
    void WaitFor(Outcome& outcome);

protected:
    Coroutine(Outcome& outcome, bool isRoutine);
    ~Coroutine();
    void SetFrame(std::coroutine_handle<> frame) { frame_ = frame; }
    /*  Its code has come to an end; called by the last suspension.  */
    void Complete(std::exception_ptr error);
    /*  Waiting code ends with every object that it was given by reference, the one whose member it is first.  */
    template <class First, class... Others> void TieTo(First& first, Others&... others) {
        outcome_.place = TypeName<std::remove_const_t<First>>();
        TieToOne(first);
        (TieToOne(others), ...);
    }
    void TieTo() {}

private:
    friend class Waits;
    friend class Routine;
    struct Bond final : Tie {
        Coroutine* coroutine = nullptr;
        void OnOwnerEnded() override { coroutine->End(); }
    };
    template <class Argument> void TieToOne(Argument& argument) {
        using Plain = std::remove_const_t<Argument>;
        static_assert(TypeName<Plain>().find("(lambda at") == std::string_view::npos || std::is_empty_v<Plain>,
                      "a lambda that waits captures nothing: its captures may be gone when it goes on");
        if constexpr (std::derived_from<Plain, Object>) EndWith(const_cast<Plain*>(&argument));
    }
    static void EndAllOn(Object& host);
    void Begin();
    void Destroy();
    static void DestroyEnded();

    Outcome& outcome_;
    std::coroutine_handle<> frame_;
    Wait* wait_ = nullptr;
    Outcome* awaited_ = nullptr;
    OutcomeRef<Outcome> part_; /* of a routine that runs inside this one */
    Object* host_ = nullptr;   /* the component that runs this routine */
    std::array<Bond, 4> bonds_;
    Coroutine* previous_ = nullptr;
    Coroutine* next_ = nullptr;
    bool isRoutine_;
    bool hasBegun_;
    bool runs_;
    bool ends_ = false;
};

/*  Waits for an outcome: goes on at once where it is there already.  */
template <class T> struct OutcomeAwaiter {
    OutcomeRef<OutcomeOf<T>> outcome;

    bool await_ready() const { return outcome->HasCome(); }
    template <std::derived_from<Coroutine> Promise> void await_suspend(std::coroutine_handle<Promise> frame) {
        frame.promise().WaitFor(*outcome);
    }
    T await_resume() { return outcome->Read(); }
};

/*  Lambdas are not complete yet where this is asked; TieToOne looks at them.  */
template <class Argument>
concept IsLambda = TypeName<std::remove_cvref_t<Argument>>().find("(lambda at") != std::string_view::npos;

/*  What code that waits may be given: values, and objects by reference, because it ends with them.  */
template <class Argument>
concept StaysValid =
    !std::is_reference_v<Argument> || IsLambda<Argument> || std::derived_from<std::remove_cvref_t<Argument>, Object>;

}
