/*
 * Keeps a list of signals with their due times, unsorted, and goes through it in a coroutine that
 * starts on injection.
 */
#include "game/core/framework/SignalScheduler.h"

#include "engine/Log.h"
#include "engine/time/Waits.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

DateTime SignalScheduler::Now() const { return dateTime->UtcNow(); }

void SignalScheduler::OnInjected() { coroutiner->StartCoroutine(Poll()); }

void SignalScheduler::Add(ScheduledSignal signal, bool unique) {
    if (unique) std::erase_if(schedule_, [&](const ScheduledSignal& other) { return other.signal == signal.signal; });
    schedule_.push_back(signal);
}

Routine SignalScheduler::Poll() {
    constexpr double interval = 0.5;
    for (;;) {
        DispatchDue();
        co_await GameSeconds(interval);
    }
}

/*  Goes from the last entry to the first. Listeners may schedule meanwhile, so each entry is done with before its
    signal goes out.  */
void SignalScheduler::DispatchDue() {
    const DateTime now = Now();
    for (size_t at = schedule_.size(); at-- > 0;) {
        // A listener may have removed entries by adding a unique one, so the index can lie past
        // the end by now.
        if (at >= schedule_.size()) continue;
        const ScheduledSignal due = schedule_[at];
        // A periodic entry is set at most one period ahead, so a longer wait shows that the clock
        // went back. With a period of 40 s and a due time an hour ahead it is sent now.
        const bool wasClockSetBack = due.period > TimeSpan::zero && due.time > now + due.period;
        if (due.time > now && !wasClockSetBack) continue;
        // The next time counts from now, not from the missed one, so a long sleep brings one
        // signal and not one for each period.
        if (due.period > TimeSpan::zero)
            schedule_[at].time = now + due.period;
        else
            schedule_.erase(schedule_.begin() + static_cast<std::ptrdiff_t>(at));
        Guard([&due] { return "[Time] " + DottedName(due.signal); }, [&] { due.dispatch(*binder); });
    }
}

}
