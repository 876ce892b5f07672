/*
 * Suspends coroutines until a wait is over or an outcome is finished, and ends them early with the
 * objects they are bound to. WaitFor puts a coroutine into a list of Waits or among the waiters of
 * an Outcome, and the frame's steps or Outcome::Finish resume it from there. Ending one destroys
 * its frame and finishes its outcome as dropped, which its waiters learn in turn. Since a resumed
 * coroutine can end itself and others inside the call, loops here look at their lists anew
 * afterwards, and outcomes are held by a reference meanwhile.
 */
#include "engine/time/Coroutine.h"

#include "engine/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Task.h"

#include <mutex>
#include <thread>

namespace engine {

namespace {
constexpr double tolerance = 1e-6; // sums of frame times miss the round figure by less

// Head of the list of all living coroutines, linked through previous_ and next_; the destructor of
// Waits walks it.
Coroutine* newestCoroutine = nullptr;
size_t coroutineCount = 0;
const std::thread::id mainThread = std::this_thread::get_id();

/*  A wait that is over the next time that waits are looked at.  */
Wait& OverAtOnce() {
    // The clock counts frames from 0, so -1 passes the check for a later frame even in the frame
    // in which the wait begins. OnAwaitedDropped therefore goes round Waits::Add, which would
    // overwrite the number.
    static Wait wait{.begunFrame = -1};
    return wait;
}

struct PostedCalls {
    std::mutex lock;
    std::vector<std::function<void()>> calls;
};
PostedCalls& Posted() {
    static PostedCalls posted;
    return posted;
}
}

// ---------------------------------------------------------------------------------------------------------- outcomes

Outcome::~Outcome() {
    // Only a failure that no ThrowIfFailed has passed on is logged, so that it does not vanish
    // silently.
    if (state_ != State::Failed || wasRead_) return;
    try {
        std::rethrow_exception(error_);
    } catch (const TaskGoneError& gone) { // ordinary when a window closes or a gym ends
        Log::Info("[Tasks] {0} stops waiting: {1}", place, gone.what());
    } catch (...) { Log::Exception(Format("[Tasks] {0}, awaited by nobody,", place), error_); }
}

void Outcome::Finish(State state, std::exception_ptr error) {
    // Only the first finish counts; a Dropped after Done or Failed changes nothing.
    if (state_ != State::Open) return;
    const OutcomeRef<Outcome> held(this);
    state_ = state;
    error_ = std::move(error);
    // Each waiter is taken out before it goes on, and the list is read anew, because a resumed one
    // may end others, which then remove themselves through Forget.
    while (!waiting_.empty()) {
        Coroutine& next = *waiting_.front();
        waiting_.erase(waiting_.begin());
        if (state == State::Dropped)
            next.OnAwaitedDropped();
        else
            next.Resume();
    }
}

void Outcome::ThrowIfFailed() {
    wasRead_ = true;
    if (state_ == State::Failed) std::rethrow_exception(error_);
    if (state_ == State::Dropped) throw TaskGoneError(Format("the work of {0}", place));
    if (state_ != State::Done) throw std::logic_error("there is no result yet");
}

// -------------------------------------------------------------------------------------------------------- coroutines

Coroutine::Coroutine(Outcome& outcome, bool isRoutine)
    : outcome_(outcome)
    , isRoutine_(isRoutine)
    , hasBegun_(!isRoutine) {
    outcome.coroutine = this;
    for (Bond& bond : bonds_) bond.coroutine = this;
    next_ = newestCoroutine;
    if (next_) next_->previous_ = this;
    newestCoroutine = this;
    ++coroutineCount;
}

Coroutine::~Coroutine() {
    (previous_ ? previous_->next_ : newestCoroutine) = next_;
    if (next_) next_->previous_ = previous_;
    --coroutineCount;
    outcome_.coroutine = nullptr;
}

void Coroutine::EndWith(Object* owner) {
    if (!owner || isEnded_) return;
    // While the promise is being constructed the coroutine counts as running, so End only marks it
    // here, and Suspend or Begin destroys it later.
    if (owner->HasEnded()) return End();
    // An object given twice takes up one bond only.
    if (std::ranges::find(bonds_, owner, &Bond::Owner) != bonds_.end()) return;
    const auto free = std::ranges::find(bonds_, nullptr, &Bond::Owner);
    if (free == bonds_.end()) throw std::logic_error("a coroutine can end with six objects at most");
    free->Bind(owner);
}

void Coroutine::OnAwaitedDropped() {
    awaited_ = nullptr;
    // With Waits, the coroutine goes on at the next look, where reading the outcome throws
    // TaskGoneError. Without, nothing would ever resume it, so it ends now.
    if (!Waits::Exists()) return End();
    wait_ = &OverAtOnce();
    Waits::Current().ListOf(*this).push_back(this);
}

void Coroutine::EndAllOn(Object& host) {
    for (Tie* tie = host.ties_; tie;) {
        Tie* const next = tie->next_;
        auto* const bond = dynamic_cast<Bond*>(tie);
        // The host's ties include bonds of coroutines that merely take it as an argument; these
        // are passed over.
        if (!bond || bond->coroutine->host_ != &host) {
            tie = next;
            continue;
        }
        bond->coroutine->End();
        tie = host.ties_; // more may have ended
    }
}

void Coroutine::Begin() {
    hasBegun_ = true;
    if (isEnded_) return Destroy();
    Resume();
}

void Coroutine::Resume() {
    // Cleared before the frame goes on, because the body may set them again with its next wait
    // inside this call.
    wait_ = nullptr;
    awaited_ = nullptr;
    part_ = {};
    isRunning_ = true;
    frame_.resume(); // this may be gone now
}

bool Coroutine::Suspend() {
    isRunning_ = false;
    if (!isEnded_) return true;
    Destroy(); // at once, because the objects that its locals use may be freed at any time
    return false;
}

void Coroutine::WaitFor(Wait& wait) {
    Waits& waits = Waits::Current();
    // After false the frame is destroyed, so neither the members nor the wait may be touched.
    if (!Suspend()) return;
    wait_ = &wait;
    waits.Add(*this, wait);
}

bool Coroutine::WaitFor(Outcome& outcome) {
    if (!Suspend()) return false;
    awaited_ = &outcome;
    outcome.Add(*this);
    return true;
}

void Coroutine::MarkEnded() {
    isEnded_ = true;
    // Without its bonds, an owner that ends later no longer calls End on this coroutine.
    for (Bond& bond : bonds_) bond.Cut();
}

void Coroutine::Complete(std::exception_ptr error) {
    MarkEnded();
    const Outcome::State state = error ? Outcome::State::Failed : Outcome::State::Done;
    outcome_.Finish(state, std::move(error));
}

void Coroutine::End() {
    MarkEnded();
    if (!isRunning_) Destroy();
}

void Coroutine::Destroy() {
    // The promise's reference goes with the frame and may be the last one, yet the outcome is
    // still needed to tell the waiters.
    const OutcomeRef<Outcome> held(&outcome_);
    isRunning_ = true; // its locals' destructors may end it again
    if (wait_) Waits::Current().Forget(*this);
    // This must come before the part is ended: that finishes the awaited outcome as dropped, and
    // OnAwaitedDropped would put this coroutine back into a list.
    if (awaited_) awaited_->Forget(*this);
    const OutcomeRef<Outcome> part = std::move(part_);
    if (part && part->coroutine) part->coroutine->End();
    frame_.destroy();
    held->Finish(Outcome::State::Dropped);
}

// --------------------------------------------------------------------------------------------------------- schedule

Waits::~Waits() {
    for (Coroutine* next = newestCoroutine; next;) {
        // A running coroutine cannot be destroyed from inside its own call, and a routine that has
        // not begun is left to its Routine's destructor.
        if (next->isRunning_ || !next->hasBegun_) {
            next = next->next_;
            continue;
        }
        next->End();
        next = newestCoroutine; // more may have ended
    }
}

void Waits::Post(std::function<void()> call) {
    const std::lock_guard guard(Posted().lock);
    Posted().calls.push_back(std::move(call));
}

bool Waits::IsMainThread() { return std::this_thread::get_id() == mainThread; }
size_t Waits::CountCoroutines() { return coroutineCount; }

void Waits::Add(Coroutine& coroutine, Wait& wait) {
    const Clock& clock = Clock::Current();
    wait.begunFrame = clock.Frame();
    // Turns a duration into a moment: 2 seconds begun at game time 10 become 12. The wait itself
    // is changed, so it may be added only once.
    if (wait.kind == Wait::Kind::GameTime) wait.seconds += clock.GameTime();
    if (wait.kind == Wait::Kind::RealTime) wait.seconds += clock.RealTime();
    ListOf(coroutine).push_back(&coroutine);
}

Waits::List& Waits::ListOf(const Coroutine& waiting) {
    if (waiting.wait_->kind == Wait::Kind::FrameEnd) return frameEnd_;
    return waiting.IsRoutine() ? routines_ : tasks_;
}

void Waits::Forget(Coroutine& coroutine) {
    // Entries are blanked and not erased, because Run may be walking the list by index; it removes
    // the blanks at its end.
    for (List* list : {&routines_, &tasks_, &frameEnd_})
        std::replace(list->begin(), list->end(), &coroutine, static_cast<Coroutine*>(nullptr));
}

bool Waits::IsOver(Coroutine& waiting) {
    const Clock& clock = Clock::Current();
    const Wait& wait = *waiting.wait_;
    // Even a wait of zero seconds lasts until the next frame.
    const bool isLaterFrame = wait.begunFrame < clock.Frame();
    switch (wait.kind) {
    case Wait::Kind::Frame: return isLaterFrame;
    case Wait::Kind::GameTime: return isLaterFrame && clock.GameTime() + tolerance >= wait.seconds;
    case Wait::Kind::RealTime: return isLaterFrame && clock.RealTime() + tolerance >= wait.seconds;
    case Wait::Kind::Test: return isLaterFrame && RunTest(waiting);
    // Over at the first look, even in the frame in which it began.
    case Wait::Kind::FrameEnd: break;
    }
    return true;
}

/*  The test lives in the coroutine's frame and may end the coroutine, which therefore counts as running meanwhile.  */
bool Waits::RunTest(Coroutine& waiting) {
    // Stays true if the test throws, so the coroutine goes on, with the error kept in testError.
    bool isOver = true;
    waiting.isRunning_ = true;
    try {
        isOver = waiting.wait_->test();
    } catch (...) { waiting.wait_->testError = std::current_exception(); }
    waiting.isRunning_ = false;
    if (!waiting.isEnded_) return isOver;
    waiting.Destroy();
    // The coroutine is gone, and false keeps Run from touching it.
    return false;
}

void Waits::Run(List& list) {
    // Coroutines that wait again during the loop are appended beyond the known size and looked at
    // next time. The index stays valid when the list grows.
    for (size_t at = 0, known = list.size(); at < known; ++at) {
        Coroutine* const coroutine = list[at];
        if (!coroutine || !IsOver(*coroutine)) continue;
        list[at] = nullptr;
        coroutine->Resume();
    }
    std::erase(list, nullptr);
}

void Waits::Resume() {
    Run(routines_);
    Run(tasks_);
    {
        const std::lock_guard guard(Posted().lock);
        // Swapped out so that the calls run without the lock and may post others, which wait for
        // the next step.
        calls_.swap(Posted().calls);
    }
    for (const std::function<void()>& call : calls_) Guard("[Tasks] work from another thread", call);
    calls_.clear();
}

void Waits::ResumeFrameEnd() { Run(frameEnd_); }

// ---------------------------------------------------------------------------------------------------------- routines

Routine::~Routine() {
    // With just these two holders nobody else could start the routine any more, so its frame is
    // destroyed here. A further copy keeps it.
    constexpr uint32_t promiseAndThis = 2;
    if (!outcome_ || !outcome_->coroutine || outcome_->coroutine->hasBegun_ || outcome_->holders > promiseAndThis)
        return;
    outcome_->coroutine->End();
}

void Routine::Start(Object& host) {
    if (!outcome_ || !outcome_->coroutine || outcome_->coroutine->hasBegun_)
        throw std::logic_error("a routine runs once");
    // The body may destroy this Routine while it runs.
    const OutcomeRef<OutcomeOf<void>> held = outcome_;
    held->coroutine->host_ = &host;
    held->coroutine->EndWith(&host);
    // If the host had already ended, EndWith has destroyed the coroutine.
    if (held->coroutine) held->coroutine->Begin();
}

void Routine::Stop() {
    if (outcome_ && outcome_->coroutine) outcome_->coroutine->End();
}

void Routine::StopAllOn(Object& host) { Coroutine::EndAllOn(host); }

bool Routine::Runs() const { return HasStarted() && outcome_->IsOpen(); }
bool Routine::HasStarted() const { return outcome_ && (!outcome_->coroutine || outcome_->coroutine->hasBegun_); }

void Routine::Awaiter::WaitIn(Coroutine& waiting) {
    Coroutine* const other = outcome->coroutine;
    if (other && !other->hasBegun_) {
        isPart = true;
        // The waiter is registered before the other begins, because a routine without waits
        // finishes inside Begin and resumes it right there. As its part_, the routine ends
        // together with the waiter.
        if (!waiting.WaitFor(*outcome)) return;
        waiting.part_ = OutcomeRef<Outcome>(outcome.Get());
        return other->Begin();
    }
    // A routine already begun elsewhere is only watched by a test, and goes on if this waiter
    // ends.
    look = Until([awaited = outcome] { return !awaited->IsOpen(); });
    waiting.WaitFor(look);
}

// ---------------------------------------------------------------------------------------------------- several at once

Task<> WhenAll(std::vector<Task<>> tasks) {
    // Awaited in the order of the list, so a failure is thrown only when its turn comes, and the
    // tasks after it are not awaited.
    for (const Task<>& task : tasks) co_await task;
}

namespace {
Task<> Watch(Task<> task, size_t place, Completion<size_t> first) {
    try {
        co_await task;
    } catch (const TaskGoneError&) { first.Fail(std::current_exception()); } catch (const std::exception& error) {
        // A task that fails with an ordinary error still counts as finished and offers its place.
        Log::Warning("[Tasks] one of several failed: {0}", error.what());
    }
    first.TryComplete(place);
}
}

Task<size_t> WhenAny(std::vector<Task<>> tasks) {
    Completion<size_t> first;
    // If the second of three tasks is finished first, the result is 1.
    for (size_t place = 0; place < tasks.size(); ++place) Watch(tasks[place], place, first).Detach();
    co_return co_await first;
}

}
