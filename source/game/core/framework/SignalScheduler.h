/*  Sends signals at times of the day or again and again. The one named "Global" lasts as long as the program, the one
    named "Game" as long as the gym; each sends the signals of its own context:

        Inject<SignalScheduler> scheduler{this, "Game"};
        scheduler->Schedule<Signals::TimerElapsed>(offerEnd, false);
        scheduler->SchedulePeriodicly<Signals::RefreshMessages>(TimeSpan::FromSeconds(40), true);

    It looks every half second of game time, and goes by the game's clock, as those do who listen. What was due while
    the program slept comes right after.  */
#pragma once

#include "engine/container/Context.h"
#include "engine/container/Signal.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class ICoroutineProvider;
class IDateTime;

class SignalScheduler : public Object {
public:
    SignalScheduler()
        : SignalScheduler("Global") {}

    /*  Sends the signal once, at a time in UTC. A unique one takes the place of all others of its signal.  */
    template <std::derived_from<Signal<>> S> void Schedule(DateTime time, bool unique) {
        Add({time, KeyOf<S>(), &Dispatch<S>}, unique);
    }
    template <std::derived_from<Signal<>> S> void SchedulePeriodicly(TimeSpan period, bool unique) {
        Add({Now() + period, KeyOf<S>(), &Dispatch<S>, period}, unique);
    }

protected:
    explicit SignalScheduler(BindingName host)
        : coroutiner{this, host} {}

private:
    struct ScheduledSignal {
        DateTime time;
        TypeKey signal;
        void (*dispatch)(Context&);
        TimeSpan period = TimeSpan::zero; /* zero: once */
    };
    template <class S> static void Dispatch(Context& context) { context.Get<S>().Dispatch(); }
    DateTime Now() const;

    void OnInjected() override;
    void Add(ScheduledSignal signal, bool unique);
    Routine Poll();
    void DispatchDue();

    Inject<Context> binder{this};
    Inject<IDateTime> dateTime{this};
    Inject<ICoroutineProvider> coroutiner;
    std::vector<ScheduledSignal> schedule_;
};

class GameSignalsScheduler : public SignalScheduler {
public:
    GameSignalsScheduler()
        : SignalScheduler(BindingName()) {}
};

}
