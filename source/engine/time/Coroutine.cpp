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

Coroutine* newestCoroutine = nullptr;
size_t coroutineCount = 0;
const std::thread::id mainThread = std::this_thread::get_id();

std::vector<Coroutine*>& EndedCoroutines() {
    static std::vector<Coroutine*> ended;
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
    if (state_ == State::Failed && !wasSeen_)
        Log::Exception(Format("[Tasks] {0}, awaited by nobody,", place.empty() ? "an coroutine" : place), error_);
}

void Outcome::Finish(State state, std::exception_ptr error) {
    if (state_ != State::Open) return;
    const OutcomeRef<Outcome> held(this);
    state_ = state;
    error_ = std::move(error);
    while (!waiting_.empty()) {
        Coroutine& next = *waiting_.front();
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

Coroutine::Coroutine(Outcome& outcome, bool isRoutine)
    : outcome_(outcome)
    , isRoutine_(isRoutine)
    , hasBegun_(!isRoutine)
    , runs_(!isRoutine) {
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
    if (!owner) return;
    if (owner->HasEnded()) return End();
    for (Bond& bond : bonds_) {
        if (bond.Owner() == owner) return;
        if (!bond.Owner()) return bond.Bind(owner);
    }
    throw std::logic_error("an coroutine can end with four objects at most");
}

void Coroutine::EndAllOn(Object& host) {
    for (Tie* tie = host.ties_; tie;) {
        Tie* const next = tie->next_;
        auto* const bond = dynamic_cast<Bond*>(tie);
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
    Resume();
}

void Coroutine::Resume() {
    wait_ = nullptr;
    awaited_ = nullptr;
    part_ = {};
    runs_ = true;
    frame_.resume(); // this may be gone now
    DestroyEnded();
}

void Coroutine::WaitFor(Wait& wait) {
    Waits& waits = Waits::Current();
    runs_ = false;
    if (ends_) return EndedCoroutines().push_back(this);
    wait_ = &wait;
    waits.Add(*this, wait);
}

void Coroutine::WaitFor(Outcome& outcome) {
    runs_ = false;
    if (ends_ || outcome.GetState() == Outcome::State::Dropped) {
        ends_ = true;
        return EndedCoroutines().push_back(this);
    }
    awaited_ = &outcome;
    outcome.Add(*this);
}

void Coroutine::Complete(std::exception_ptr error) {
    ends_ = true;
    for (Bond& bond : bonds_) bond.Cut();
    const Outcome::State state = error ? Outcome::State::Failed : Outcome::State::Done;
    outcome_.Finish(state, std::move(error));
}

void Coroutine::End() {
    if (std::exchange(ends_, true)) return;
    for (Bond& bond : bonds_) bond.Cut();
    if (!runs_) Destroy();
}

void Coroutine::Destroy() {
    const OutcomeRef<Outcome> held(&outcome_);
    if (wait_) Waits::Current().Forget(*this);
    if (awaited_) awaited_->Forget(*this);
    const OutcomeRef<Outcome> part = std::move(part_);
    if (part && part->coroutine) part->coroutine->End();
    frame_.destroy();
    held->Finish(Outcome::State::Dropped);
}

void Coroutine::DestroyEnded() {
    std::vector<Coroutine*>& ended = EndedCoroutines();
    while (!ended.empty()) {
        Coroutine* const next = ended.back();
        ended.pop_back();
        next->Destroy();
    }
}

// --------------------------------------------------------------------------------------------------------- schedule

Waits::~Waits() {
    Coroutine::DestroyEnded();
    for (Coroutine* next = newestCoroutine; next;) {
        if (next->runs_ || next->ends_ || !next->hasBegun_) {
            next = next->next_;
            continue;
        }
        next->End();
        next = newestCoroutine; // more may have ended
    }
    Coroutine::DestroyEnded();
}

void Waits::Post(std::function<void()> call) {
    const std::lock_guard guard(Posted().lock);
    Posted().calls.push_back(std::move(call));
}

bool Waits::IsMainThread() { return std::this_thread::get_id() == mainThread; }
size_t Waits::CountCoroutines() { return coroutineCount; }

void Waits::Add(Coroutine& coroutine, Wait& wait) {
    const Clock& clock = Clock::Current();
    wait.begun = clock.Frame();
    if (wait.kind == Wait::Kind::GameTime) wait.seconds += clock.GameTime();
    if (wait.kind == Wait::Kind::RealTime) wait.seconds += clock.RealTime();
    List& list = wait.kind == Wait::Kind::FrameEnd ? frameEnd_ : coroutine.IsRoutine() ? routines_ : tasks_;
    list.push_back(&coroutine);
}

void Waits::Forget(Coroutine& coroutine) {
    for (List* list : {&routines_, &tasks_, &frameEnd_})
        std::replace(list->begin(), list->end(), &coroutine, static_cast<Coroutine*>(nullptr));
}

void Waits::Run(List& list) {
    const Clock& clock = Clock::Current();
    const auto isOver = [&clock](Wait& wait) {
        switch (wait.kind) {
        case Wait::Kind::Frame: return wait.begun < clock.Frame();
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
    for (size_t at = 0, known = list.size(); at < known; ++at) {
        Coroutine* const coroutine = list[at];
        if (!coroutine || !isOver(*coroutine->wait_)) continue;
        if (list[at] != coroutine) continue; // its own test has ended it
        list[at] = nullptr;
        coroutine->Resume();
    }
    std::erase(list, nullptr);
    Coroutine::DestroyEnded(); // also those that ended in their first step
}

void Waits::Resume() {
    Run(routines_);
    Run(tasks_);
    {
        const std::lock_guard guard(Posted().lock);
        calls_.swap(Posted().calls);
    }
    for (const std::function<void()>& call : calls_) Guard("[Tasks] work from another thread", call);
    calls_.clear();
}

void Waits::ResumeFrameEnd() { Run(frameEnd_); }

// ---------------------------------------------------------------------------------------------------------- routines

Routine::~Routine() {
    constexpr uint32_t promiseAndThis = 2;
    if (!outcome_ || !outcome_->coroutine || outcome_->coroutine->hasBegun_ || outcome_->holders > promiseAndThis)
        return;
    outcome_->coroutine->End();
}

void Routine::Start(Object& host) {
    if (!outcome_ || !outcome_->coroutine || outcome_->coroutine->hasBegun_)
        throw std::logic_error("a routine runs once");
    const OutcomeRef<OutcomeOf<void>> held = outcome_;
    held->coroutine->host_ = &host;
    held->coroutine->EndWith(&host);
    if (held->coroutine) held->coroutine->Begin();
}

void Routine::Stop() {
    if (outcome_ && outcome_->coroutine) outcome_->coroutine->End();
}

void Routine::StopAllOn(Object& host) { Coroutine::EndAllOn(host); }

bool Routine::Runs() const { return HasStarted() && outcome_->GetState() == Outcome::State::Open; }
bool Routine::HasStarted() const { return outcome_ && (!outcome_->coroutine || outcome_->coroutine->hasBegun_); }

void Routine::Awaiter::WaitIn(Coroutine& waiting) {
    Coroutine* const other = outcome->coroutine;
    if (other && !other->hasBegun_) {
        waiting.WaitFor(*outcome);
        if (waiting.ends_) return;
        waiting.part_ = OutcomeRef<Outcome>(outcome.Get());
        return other->Begin();
    }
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
    first.TryComplete(place);
}
}

Task<size_t> WhenAny(std::vector<Task<>> tasks) {
    Completion<size_t> first;
    for (size_t place = 0; place < tasks.size(); ++place) Watch(tasks[place], place, first).Detach();
    co_return co_await first;
}

}
