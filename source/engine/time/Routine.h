/*  A coroutine that runs on a component. It ends for good when the component's object is switched off or destroyed.

        Routine Sign::Blink() {
            for (;;) {
                light->SetActive(!light->IsActive());
                co_await GameSeconds(0.5);
            }
        }
        StartRoutine(Blink());                  // the first step runs inside the call
        co_await Blink();                       // or as a part of another routine  */
#pragma once

#include "engine/time/Coroutine.h"

namespace engine {

class RoutinePromise;

class [[nodiscard]] Routine {
public:
    Routine() = default;
    Routine(const Routine&) = default;
    Routine(Routine&&) noexcept = default;
    Routine& operator=(const Routine&) = default;
    Routine& operator=(Routine&&) noexcept = default;
    ~Routine();

    /*  Components start routines: see Component::StartRoutine.  */
    void Start(Object& host);
    void Stop();
    static void StopAllOn(Object& host);
    bool Runs() const;
    bool HasStarted() const;

    /*  One that has not started runs as a part of the waiting code. For one that runs already, the waiting code looks
        once a frame whether it has ended.  */
    struct Awaiter {
        OutcomeRef<OutcomeOf<void>> outcome;
        Wait look;
        bool isPart = false;

        bool await_ready() const { return !outcome->IsOpen(); }
        template <std::derived_from<Coroutine> Promise> void await_suspend(std::coroutine_handle<Promise> frame) {
            WaitIn(frame.promise());
        }
        void await_resume() const {
            if (isPart || outcome->GetState() != Outcome::State::Dropped) outcome->Read();
        }
        void WaitIn(Coroutine& waiting);
    };
    Awaiter operator co_await() const { return {outcome_, {}}; }

private:
    friend class RoutinePromise;
    explicit Routine(OutcomeRef<OutcomeOf<void>> outcome)
        : outcome_(std::move(outcome)) {}
    OutcomeRef<OutcomeOf<void>> outcome_;
};

/*  What StartRoutine gives back; unlike a routine that nobody has started it may be forgotten.  */
class StartedRoutine : public Routine {
public:
    StartedRoutine(Routine routine)
        : Routine(std::move(routine)) {}
};

class RoutinePromise : private OutcomeRef<OutcomeOf<void>>, public Coroutine {
public:
    RoutinePromise()
        : OutcomeRef<OutcomeOf<void>>(new OutcomeOf<void>)
        , Coroutine(**this, /*isRoutine=*/true) {}
    Routine ReturnObject() { return Routine(*this); }
    std::suspend_always initial_suspend() noexcept {
        WaitForStart();
        return {};
    }
    std::suspend_never final_suspend() noexcept {
        Complete(std::move(error_));
        return {};
    }
    void unhandled_exception() { error_ = std::current_exception(); }
    void return_void() {}

private:
    std::exception_ptr error_;
};

}

template <class... Parameters> struct std::coroutine_traits<engine::Routine, Parameters...> {
    using promise_type = engine::CheckedPromise<engine::RoutinePromise, Parameters...>;
};
