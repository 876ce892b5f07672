/*
 * Runs coroutines on the main thread and passes their ends on to whoever awaits them. An Operation
 * suspends through WaitFor, which enters it in a list of Waits or among the waiters of an Outcome;
 * later Waits::Run or Outcome::Finish calls its Resume. Complete and Destroy both lead to Finish,
 * so returning, failing and being ended early all reach the waiters. A frame can't be destroyed
 * while it runs, so one that is ended meanwhile goes into EndedOperations at its next wait, and
 * DestroyEnded empties that list once the frame is suspended.
 */
#include "engine/time/Operation.h"

#include "engine/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Task.h"

#include <mutex>
#include <thread>

namespace engine {

namespace {
constexpr double tolerance = 1e-6; // sums of frame times miss the round figure by less

Waits* currentWaits = nullptr;
// Head of a list linked through next_ and previous_, newest first. It has no lock, so operations
// are made and destroyed on one thread.
Operation* newestOperation = nullptr;
size_t operationCount = 0;
// Set during static initialisation, so the thread that loads the program counts as the main one.
const std::thread::id mainThread = std::this_thread::get_id();

std::vector<Operation*>& EndedOperations() {
    static std::vector<Operation*> ended;
    return ended;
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
    // ThrowIfFailed sets wasSeen_, so only an error that was never read is logged here, when the
    // outcome goes.
    if (state_ == State::Failed && !wasSeen_)
        Log::Exception(Format("[Tasks] {0}, awaited by nobody,", place.empty() ? "an operation" : place), error_);
}

void Outcome::Finish(State state, std::exception_ptr error) {
    if (state_ != State::Open) return;
    // A waiter that goes on may let go of the last other reference to this outcome while the loop
    // still needs it.
    const OutcomeRef<Outcome> held(this);
    state_ = state;
    error_ = std::move(error);
    // Each waiter leaves the list before it goes on, and the list is read afresh each time,
    // because a resumed waiter can end others that stand in it. A dropped outcome ends its waiters
    // instead of resuming them.
    while (!waiting_.empty()) {
        Operation& next = *waiting_.front();
        waiting_.erase(waiting_.begin());
        if (state == State::Dropped)
            next.End();
        else
            next.Resume();
    }
}

void Outcome::ThrowIfFailed() {
    wasSeen_ = true;
    if (state_ == State::Failed) std::rethrow_exception(error_);
    if (state_ != State::Done) throw std::logic_error("there is no result yet");
}

// -------------------------------------------------------------------------------------------------------- operations

Operation::Operation(Outcome& outcome, bool isRoutine)
    : outcome_(outcome)
    , isRoutine_(isRoutine)
    , hasBegun_(!isRoutine)
    , runs_(!isRoutine) {
    outcome.operation = this;
    for (Bond& bond : bonds_) bond.operation = this;
    next_ = newestOperation;
    if (next_) next_->previous_ = this;
    newestOperation = this;
    ++operationCount;
}

Operation::~Operation() {
    (previous_ ? previous_->next_ : newestOperation) = next_;
    if (next_) next_->previous_ = previous_;
    --operationCount;
    outcome_.operation = nullptr;
}

// Null is ignored, an owner that has already ended ends the operation at once, and an owner bound
// twice takes one bond. After the call the operation may therefore be gone.
void Operation::EndWith(Object* owner) {
    if (!owner) return;
    if (owner->HasEnded()) return End();
    for (Bond& bond : bonds_) {
        if (bond.Owner() == owner) return;
        if (!bond.Owner()) return bond.Bind(owner);
    }
    throw std::logic_error("an operation can end with four objects at most");
}

void Operation::EndAllOn(Object& host) {
    for (Tie* tie = host.ties_; tie;) {
        Tie* const next = tie->next_;
        auto* const bond = dynamic_cast<Bond*>(tie);
        // The host also carries other ties, and bonds of operations that merely end with it but
        // were started elsewhere; those stay.
        if (!bond || bond->operation->host_ != &host) {
            tie = next;
            continue;
        }
        bond->operation->End();
        tie = host.ties_; // more may have ended
    }
}

void Operation::Begin() {
    hasBegun_ = true;
    Resume();
}

void Operation::Resume() {
    wait_ = nullptr;
    awaited_ = nullptr;
    part_ = {};
    runs_ = true;
    frame_.resume(); // this may be gone now
    DestroyEnded();
}

// Current comes first because it can throw, and then nothing has changed yet. An operation that
// was ended while it ran is queued for destruction here instead of waiting.
void Operation::WaitFor(Wait& wait) {
    Waits& waits = Waits::Current();
    runs_ = false;
    if (ends_) return EndedOperations().push_back(this);
    wait_ = &wait;
    waits.Add(*this, wait);
}

void Operation::WaitFor(Outcome& outcome) {
    runs_ = false;
    // Waiting for a dropped outcome would never finish, so the waiting operation ends as well.
    if (ends_ || outcome.GetState() == Outcome::State::Dropped) {
        ends_ = true;
        return EndedOperations().push_back(this);
    }
    awaited_ = &outcome;
    outcome.Add(*this);
}

// Cuts the bonds before the waiters go on, so that an owner that ends during Finish no longer
// reaches this operation.
void Operation::Complete(std::exception_ptr error) {
    ends_ = true;
    for (Bond& bond : bonds_) bond.Cut();
    const Outcome::State state = error ? Outcome::State::Failed : Outcome::State::Done;
    outcome_.Finish(state, std::move(error));
}

// A second call does nothing. A suspended operation is destroyed inside the call; a running one
// goes on to its next wait, or completes normally if it returns before that.
void Operation::End() {
    if (std::exchange(ends_, true)) return;
    for (Bond& bond : bonds_) bond.Cut();
    if (!runs_) Destroy();
}

void Operation::Destroy() {
    // The operation disappears with its frame, so the outcome is held on the stack and no member
    // may be touched after destroy(). Waits and the awaited outcome forget it first, since they
    // keep plain pointers.
    const OutcomeRef<Outcome> held(&outcome_);
    if (wait_) Waits::Current().Forget(*this);
    if (awaited_) awaited_->Forget(*this);
    const OutcomeRef<Outcome> part = std::move(part_);
    if (part && part->operation) part->operation->End();
    frame_.destroy();
    held->Finish(Outcome::State::Dropped);
}

void Operation::DestroyEnded() {
    std::vector<Operation*>& ended = EndedOperations();
    // Taken off the list before Destroy, which can end further operations and add to the list.
    while (!ended.empty()) {
        Operation* const next = ended.back();
        ended.pop_back();
        next->Destroy();
    }
}

// --------------------------------------------------------------------------------------------------------- schedule

Waits::Waits() { currentWaits = this; }

Waits::~Waits() {
    Operation::DestroyEnded();
    // Ends what is suspended while currentWaits is still set, because Destroy needs it to take an
    // operation off its list.
    for (Operation* next = newestOperation; next;) {
        if (next->runs_ || next->ends_ || !next->hasBegun_) {
            next = next->next_;
            continue;
        }
        next->End();
        next = newestOperation; // more may have ended
    }
    Operation::DestroyEnded();
    if (currentWaits == this) currentWaits = nullptr;
}

Waits& Waits::Current() {
    if (!currentWaits) throw std::logic_error("no frames run, so nothing can wait");
    return *currentWaits;
}

void Waits::Post(std::function<void()> call) {
    const std::lock_guard guard(Posted().lock);
    Posted().calls.push_back(std::move(call));
}

bool Waits::IsMainThread() { return std::this_thread::get_id() == mainThread; }
size_t Waits::CountOperations() { return operationCount; }

void Waits::Add(Operation& operation, Wait& wait) {
    const Clock& clock = Clock::Current();
    wait.begun = clock.Frame();
    // Turns a duration into a moment: 0.5 seconds asked for at game time 10 become 10.5.
    if (wait.kind == Wait::Kind::GameTime) wait.seconds += clock.GameTime();
    if (wait.kind == Wait::Kind::RealTime) wait.seconds += clock.RealTime();
    List& list = wait.kind == Wait::Kind::FrameEnd ? frameEnd_ : operation.IsRoutine() ? routines_ : tasks_;
    list.push_back(&operation);
}

// Leaves an empty place instead of erasing, so that the indexes of a Run in progress stay right.
void Waits::Forget(Operation& operation) {
    for (List* list : {&routines_, &tasks_, &frameEnd_})
        std::replace(list->begin(), list->end(), &operation, static_cast<Operation*>(nullptr));
}

void Waits::Run(List& list) {
    const Clock& clock = Clock::Current();
    const auto isOver = [&clock](Wait& wait) {
        switch (wait.kind) {
        case Wait::Kind::Frame: return wait.begun < clock.Frame();
        // With a wait until 10.5, a clock that has summed up to 10.4999999 counts as there;
        // without the tolerance it would take one more frame.
        case Wait::Kind::GameTime: return wait.begun < clock.Frame() && clock.GameTime() + tolerance >= wait.seconds;
        case Wait::Kind::RealTime: return wait.begun < clock.Frame() && clock.RealTime() + tolerance >= wait.seconds;
        case Wait::Kind::FrameEnd: return true;
        case Wait::Kind::Test: break;
        }
        if (wait.begun >= clock.Frame()) return false;
        try {
            return wait.test();
        } catch (...) {
            wait.fault = std::current_exception(); // reaches the code that waits
            return true;
        }
    };
    // Resumed code may append to this list, so the loop goes by index and stops at the old size.
    // What is added meanwhile has its turn in the next run, which keeps a loop over EndOfFrame
    // from spinning here.
    for (size_t at = 0, known = list.size(); at < known; ++at) {
        Operation* const operation = list[at];
        if (!operation || !isOver(*operation->wait_)) continue;
        if (list[at] != operation) continue; // its own test has ended it
        // Cleared before resuming, since the operation may be gone afterwards or stand at the end
        // of the list with a new wait.
        list[at] = nullptr;
        operation->Resume();
    }
    std::erase(list, nullptr);
    Operation::DestroyEnded(); // also those that ended in their first step
}

void Waits::Resume() {
    Run(routines_);
    Run(tasks_);
    {
        // The lock is held for the swap alone, so a call may itself post; that one runs in the
        // next frame.
        const std::lock_guard guard(Posted().lock);
        calls_.swap(Posted().calls);
    }
    for (const std::function<void()>& call : calls_) Guard("[Tasks] work from another thread", call);
    calls_.clear();
}

void Waits::ResumeFrameEnd() { Run(frameEnd_); }

// ---------------------------------------------------------------------------------------------------------- routines

Routine::~Routine() {
    // An unstarted routine is ended with its last handle. With two copies there are three holders,
    // so the first copy to go leaves it alone.
    constexpr uint32_t promiseAndThis = 2;
    if (!outcome_ || !outcome_->operation || outcome_->operation->hasBegun_ || outcome_->holders > promiseAndThis)
        return;
    outcome_->operation->End();
}

void Routine::Start(Object& host) {
    if (!outcome_ || !outcome_->operation || outcome_->operation->hasBegun_)
        throw std::logic_error("a routine runs once");
    const OutcomeRef<OutcomeOf<void>> held = outcome_;
    held->operation->host_ = &host;
    held->operation->EndWith(&host);
    // EndWith has already destroyed the operation if the host had ended.
    if (held->operation) held->operation->Begin();
}

void Routine::Stop() {
    if (outcome_ && outcome_->operation) outcome_->operation->End();
}

void Routine::StopAllOn(Object& host) { Operation::EndAllOn(host); }

bool Routine::Runs() const { return HasStarted() && outcome_->GetState() == Outcome::State::Open; }
bool Routine::HasStarted() const { return outcome_ && (!outcome_->operation || outcome_->operation->hasBegun_); }

void Routine::Awaiter::WaitIn(Operation& waiting) {
    Operation* const other = outcome->operation;
    if (other && !other->hasBegun_) {
        // The waiter is entered before the routine begins, because that may finish in its first
        // step. As part_, the routine is ended along with the waiter. Begin comes last: the waiter
        // may be gone when it returns.
        waiting.WaitFor(*outcome);
        if (waiting.ends_) return;
        waiting.part_ = OutcomeRef<Outcome>(outcome.Get());
        return other->Begin();
    }
    // Merely looks at a routine that runs on its own, so ending the waiter doesn't end that
    // routine.
    look = Until([awaited = outcome] { return awaited->GetState() != Outcome::State::Open; });
    waiting.WaitFor(look);
}

// ---------------------------------------------------------------------------------------------------- several at once

Task<> WhenAll(std::vector<Task<>> tasks) {
    for (const Task<>& task : tasks) co_await task;
}

namespace {
Task<> Watch(Task<> task, size_t place, Completion<size_t> first) {
    try {
        co_await task;
    } catch (const std::exception& error) { Log::Warning("[Tasks] one of several failed: {0}", error.what()); }
    // A logged failure also counts as finishing; after the first place is given, later ones change
    // nothing.
    first.TryComplete(place);
}
}

Task<size_t> WhenAny(std::vector<Task<>> tasks) {
    Completion<size_t> first;
    for (size_t place = 0; place < tasks.size(); ++place) Watch(tasks[place], place, first).Detach();
    co_return co_await first;
}

}
