/*  The coroutine machinery behind Task and Routine: the scheduler's view of a coroutine, the objects whose end ends it,
    and the shared result for which others wait. Game code uses Task, Routine, Completion and Answer.  */
#pragma once

#include "engine/time/Waits.h"

#include <array>
#include <atomic>
#include <exception>
#include <optional>
#include <span>
#include <string_view>
#include <tuple>

namespace engine {

/*  The awaited task was ended before it had a result, usually because its object ended.  */
class TaskGoneError : public GoneError {
public:
    using GoneError::GoneError;
};

/*  The state that a task or completion shares with its waiters. Reference counted through OutcomeRef.  */
class Outcome {
public:
    /*  Dropped: the coroutine was ended before it had a result.  */
    enum class State : uint8_t { Open, Done, Failed, Dropped };

    Outcome() = default;
    Outcome(const Outcome&) = delete;
    virtual ~Outcome();

    State GetState() const { return state_; }
    bool IsOpen() const { return state_ == State::Open; }
    /*  Resumes the waiters inside the call, in the order of waiting. Those of a dropped outcome are resumed by the
        frame's next step for waits instead, so that waiters which end in the same teardown never run again.  */
    void Finish(State state, std::exception_ptr error = {});
    void ThrowIfFailed();
    void Add(Coroutine& waiting) { waiting_.push_back(&waiting); }
    void Forget(Coroutine& waiting) { std::erase(waiting_, &waiting); }

    std::atomic<uint32_t> holders = 0; /* a worker thread may hold a copy of a Completion */
    Coroutine* coroutine = nullptr;    /* the one that produces it, while that lives */
    std::string_view place = "a task"; /* for the log */

private:
    std::vector<Coroutine*> waiting_;
    std::exception_ptr error_;
    State state_ = State::Open;
    bool wasRead_ = false;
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

// What a coroutine may take as a parameter.

/*  Classes whose end can be watched: objects, and the interfaces that objects implement.  */
template <class T>
concept Tieable = std::is_class_v<T> && (std::derived_from<T, Object> || std::is_abstract_v<T>);

/*  Goes by the name, because a closure is still incomplete when the compiler looks for its promise.  */
template <class T>
concept IsClosure = TypeName<std::remove_cvref_t<T>>().starts_with("(lambda at");

/*  Whether a parameter of this type can still be used after a wait. Values are copied into the coroutine; objects given
    by reference or pointer end the coroutine when they end. Views and other references could dangle.  */
template <class T> constexpr bool survivesWaits = true;
template <class T> constexpr bool survivesWaits<const T> = survivesWaits<T>;
template <class T> constexpr bool survivesWaits<std::optional<T>> = survivesWaits<T>;
template <class T> constexpr bool survivesWaits<std::optional<T*>> = false;
template <class T> constexpr bool survivesWaits<T*> = std::is_function_v<T> || Tieable<T>;
template <class T> constexpr bool survivesWaits<T&> = Tieable<T>;
template <IsClosure T> constexpr bool survivesWaits<T&> = std::is_empty_v<T>;
template <class T> constexpr bool survivesWaits<T&&> = survivesWaits<T&>;
template <class T, class Traits> constexpr bool survivesWaits<std::basic_string_view<T, Traits>> = false;
template <class T, size_t extent> constexpr bool survivesWaits<std::span<T, extent>> = false;
template <class T> constexpr bool survivesWaits<std::initializer_list<T>> = false;
template <class T> constexpr bool survivesWaits<std::reference_wrapper<T>> = false;

/*  The promise that coroutine_traits hands out. Only the traits see a lambda's closure among the parameters, and it is
    complete only by the time at which this member function is instantiated.  */
template <class Promise, class... Parameters> class CheckedPromise : public Promise {
public:
    template <class... Arguments> explicit CheckedPromise(Arguments&... arguments) {
        this->SetFrame(std::coroutine_handle<CheckedPromise>::from_promise(*this));
        this->TieTo(arguments...);
    }
    decltype(std::declval<Promise&>().ReturnObject()) get_return_object() {
        static_assert(
            (survivesWaits<Parameters> && ...),
            "this could dangle after a wait: a coroutine takes values (std::string, std::vector) and references "
            "or pointers to objects, and a lambda that waits captures nothing");
        return this->ReturnObject();
    }
};

/*  The part of a coroutine that its scheduler sees; every promise derives from it.  */
class Coroutine {
public:
    Coroutine(const Coroutine&) = delete;

    /*  Goes on after a wait.  */
    void Resume();
    /*  Destroys it where it waits, with its locals. One that is running is destroyed as soon as it waits.  */
    void End();
    void EndWith(Object* owner);
    bool IsRoutine() const { return isRoutine_; }

    void WaitFor(Wait& wait);
    /*  False if it was ended while it ran, and is destroyed now.  */
    bool WaitFor(Outcome& outcome);

protected:
    Coroutine(Outcome& outcome, bool isRoutine);
    ~Coroutine();
    void SetFrame(std::coroutine_handle<> frame) { frame_ = frame; }
    void WaitForStart() { isRunning_ = false; }
    /*  Its body has returned or thrown.  */
    void Complete(std::exception_ptr error);
    /*  Ends it with each object among its arguments; for a member function the first is its own object.  */
    template <class First, class... Others> void TieTo(First& first, Others&... others) {
        if constexpr (Tieable<First>) outcome_.place = TypeName<std::remove_const_t<First>>();
        TieToOne(first);
        (TieToOne(others), ...);
    }
    void TieTo() {}

private:
    friend class Outcome;
    friend class Waits;
    friend class Routine;
    struct Bond final : Tie {
        Coroutine* coroutine = nullptr;
        void OnOwnerEnded() override { coroutine->End(); }
    };
    template <class Argument> void TieToOne(Argument& argument) {
        if constexpr (Tieable<Argument>) {
            const Object* const object = ObjectOf(&argument);
            if (!object) throw std::logic_error("a coroutine was given an interface that no Object implements");
            EndWith(const_cast<Object*>(object));
        } else if constexpr (std::is_pointer_v<Argument> && Tieable<std::remove_pointer_t<Argument>>) {
            if (argument) TieToOne(*argument);
        }
    }
    void OnAwaitedDropped();
    void MarkEnded();
    /*  Marks it as suspended. One that was ended while it ran is destroyed instead, which gives false.  */
    bool Suspend();
    static void EndAllOn(Object& host);
    void Begin();
    void Destroy();

    Outcome& outcome_;
    std::coroutine_handle<> frame_;
    Wait* wait_ = nullptr;
    Outcome* awaited_ = nullptr;
    OutcomeRef<Outcome> part_; /* of a routine that runs inside this one */
    Object* host_ = nullptr;   /* the component that runs this routine */
    std::array<Bond, 6> bonds_;
    Coroutine* previous_ = nullptr;
    Coroutine* next_ = nullptr;
    bool isRoutine_;
    bool hasBegun_;
    bool isRunning_ = true;
    bool isEnded_ = false;
};

/*  Waits for an outcome, or goes on at once if that is finished already.  */
template <class T> struct OutcomeAwaiter {
    OutcomeRef<OutcomeOf<T>> outcome;

    bool await_ready() const { return !outcome->IsOpen(); }
    template <std::derived_from<Coroutine> Promise> void await_suspend(std::coroutine_handle<Promise> frame) {
        frame.promise().WaitFor(*outcome);
    }
    T await_resume() { return outcome->Read(); }
};

}
