#include "engine/motion/Tween.h"

#include "engine/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
constexpr double tweenTolerance = 1e-6;

template <class Call> void GuardTween(const Motion& motion, Call&& call) {
    Guard([&motion] { return "[Motion] a tween of " + (motion.owner ? ClassName(*motion.owner) : "something gone"); },
          call);
}
}

// ------------------------------------------------------------------------------------------------------------- running

void Motion::Show(float at) {
    const float share = ease == Ease::Curve ? curve.At(at) : at <= 0 ? 0 : Eased(ease, at);
    GuardTween(*this, [&] {
        if (step) step(share);
        if (afterStep) afterStep(share);
    });
}

void Motion::Advance(double seconds) {
    if (wait > 0) {
        wait -= seconds;
        if (wait > tweenTolerance) return;
        seconds = std::max(-wait, 0.0);
        wait = 0;
    }
    if (!std::exchange(hasBegun, true) && begin) GuardTween(*this, begin);
    if (drive) {
        if (drive(seconds)) Finish();
        return;
    }
    time += seconds;
    const double run = repeats == Repeats::ThereAndBack ? 2.0 * duration : duration;
    const bool isOnce = ease == Ease::Once || ease == Ease::Clamp;
    while (time + tweenTolerance >= run) {
        if (runs == 1 || isOnce || run <= 0) return Finish();
        if (runs > 0) --runs;
        time = std::max(0.0, time - run);
    }
    const double way = time / duration;
    Show(static_cast<float>(way <= 1 ? way : 2 - way));
}

void Motion::Finish() {
    if (!std::exchange(hasBegun, true) && begin) GuardTween(*this, begin);
    state = State::Ended;
    const bool endsAtBeginning =
        repeats == Repeats::ThereAndBack || ease == Ease::Shake || ease == Ease::Punch || ease == Ease::PingPong;
    GuardTween(*this, [&] {
        const float share = endsAtBeginning ? 0 : ease == Ease::Curve ? curve.At(1) : 1;
        if (step) step(share);
        if (afterStep) afterStep(share);
    });
    for (size_t at = 0; at < ends.size(); ++at)
        if (owner) GuardTween(*this, ends[at]); // an end may destroy the owner
}

Tween Tweens::Start(Object* owner, float seconds, std::function<void()> begin, std::function<void(float)> step) {
    const auto motion = std::make_shared<Motion>();
    motion->owner = owner;
    motion->duration = seconds;
    motion->begin = std::move(begin);
    motion->step = std::move(step);
    motion->startedIn = Clock::Current().Frame();
    motions_.push_back(motion);
    return Tween(motion);
}

void Tweens::Advance() {
    const Clock& clock = Clock::Current();
    for (size_t at = 0, known = motions_.size(); at < known; ++at) {
        Motion& motion = *motions_[at];
        if (motion.state != Motion::State::Running || !motion.owner) continue;
        const std::shared_ptr<Motion> held = motions_[at]; // its calls may start others
        const double seconds = motion.isReal ? clock.UnscaledFrameTime() : clock.FrameTime();
        motion.Advance(motion.startedIn == clock.Frame() ? 0 : seconds);
    }
    std::erase_if(motions_, [](const std::shared_ptr<Motion>& motion) {
        return motion->state == Motion::State::Ended || !motion->owner;
    });
}

bool Tweens::Moves(const Object* owner) {
    const auto& all = Current().motions_;
    return owner && std::any_of(all.begin(), all.end(), [owner](const auto& motion) {
               return motion->state == Motion::State::Running && motion->owner == owner;
           });
}

void Tweens::StopAllOf(const Object* owner) {
    for (const std::shared_ptr<Motion>& motion : Current().motions_)
        if (owner && motion->owner == owner) motion->state = Motion::State::Ended;
}

void Tweens::StopAll(const std::function<bool(const Object&)>& isSpared) {
    for (const std::shared_ptr<Motion>& motion : Current().motions_)
        if (!(isSpared && motion->owner && isSpared(*motion->owner))) motion->state = Motion::State::Ended;
}

// -------------------------------------------------------------------------------------------------------------- handle

const Tween& Tween::After(float seconds) const {
    motion_->wait = seconds;
    return *this;
}
const Tween& Tween::With(Ease ease) const {
    motion_->ease = ease;
    return *this;
}
const Tween& Tween::With(Curve curve) const {
    motion_->curve = std::move(curve);
    return With(Ease::Curve);
}
const Tween& Tween::Repeat(int runs, Repeats kind) const {
    motion_->runs = runs;
    motion_->repeats = kind;
    return *this;
}
const Tween& Tween::InRealTime() const {
    motion_->isReal = true;
    return *this;
}
const Tween& Tween::EachStep(std::function<void(float)> call) const {
    motion_->afterStep = std::move(call);
    return *this;
}
const Tween& Tween::Then(std::function<void()> call) const {
    motion_->ends.push_back(std::move(call));
    return *this;
}

void Tween::Stop() const {
    if (motion_) motion_->state = Motion::State::Ended;
}
void Tween::Finish() const {
    if (!HasEnded()) motion_->Finish();
}
void Tween::Rewind() const {
    if (HasEnded()) return;
    if (motion_->hasBegun) motion_->Show(0);
    Stop();
}
void Tween::Pause() const {
    if (IsRunning()) motion_->state = Motion::State::Paused;
}
void Tween::Resume() const {
    if (IsPaused()) motion_->state = Motion::State::Running;
}

// ---------------------------------------------------------------------------------------------------------- what moves

namespace {
template <class Read, class Write, class T>
Tween MoveObject(SceneObject& object, Read read, Write write, T to, float seconds) {
    const auto from = std::make_shared<T>();
    return Tweens::Current().Start(
        &object, seconds, [from, read, at = &object.transform] { *from = read(*at); },
        [from, to, write, at = &object.transform](float share) { write(*at, Between(*from, to, share)); });
}

/*  Swings about the place where it began; the share of a punch runs once through all its swings.  */
template <class Read, class Write>
Tween Swing(SceneObject& object, Read read, Write write, std::function<Vector3(float)> away, float seconds) {
    const auto from = std::make_shared<Vector3>();
    return Tweens::Current()
        .Start(
            &object, seconds, [from, read, at = &object.transform] { *from = read(*at); },
            [from, write, away, at = &object.transform](float share) {
                write(*at, share >= 1 || share <= 0 ? *from : *from + away(share));
            })
        .With(Ease::Linear);
}

std::function<Vector3(float)> Punched(Vector3 strength, int swings, float elastic) {
    return [=](float time) {
        const float swing = std::sin(time * static_cast<float>(swings) * 3.14159265f);
        return strength * ((swing < 0 ? swing * elastic : swing) * (1 - time));
    };
}
const auto readPosition = [](Transform& at) { return at.LocalPosition(); };
const auto writePosition = [](Transform& at, Vector3 value) { at.SetLocalPosition(value); };
const auto readScale = [](Transform& at) { return at.LocalScale(); };
const auto writeScale = [](Transform& at, Vector3 value) { at.SetLocalScale(value); };
}

Tween MoveTo(SceneObject& object, Vector3 position, float seconds) {
    return MoveObject(
        object, [](Transform& at) { return at.Position(); },
        [](Transform& at, Vector3 value) { at.SetPosition(value); }, position, seconds);
}
Tween MoveLocalTo(SceneObject& object, Vector3 position, float seconds) {
    return MoveObject(object, readPosition, writePosition, position, seconds);
}
Tween MoveLocalAxisTo(SceneObject& object, int axis, float place, float seconds) {
    return MoveObject(
        object, [axis](Transform& at) { return at.LocalPosition()[axis]; },
        [axis](Transform& at, float value) {
            Vector3 position = at.LocalPosition();
            position[axis] = value;
            at.SetLocalPosition(position);
        },
        place, seconds);
}
Tween MoveBy(SceneObject& object, Vector3 way, float seconds) {
    const auto from = std::make_shared<Vector3>();
    return Tweens::Current().Start(
        &object, seconds, [from, at = &object.transform] { *from = at->LocalPosition(); },
        [from, way, at = &object.transform](float share) { at->SetLocalPosition(*from + way * share); });
}
Tween MoveAlong(SceneObject& object, Spline way, float seconds) {
    return Tweens::Current().Start(
        &object, seconds, nullptr,
        [way = std::move(way), at = &object.transform](float share) { at->SetPosition(way.At(share)); });
}
Tween TurnTo(SceneObject& object, Turn turn, float seconds) {
    return MoveObject(
        object, [](Transform& at) { return at.GetTurn(); }, [](Transform& at, Turn value) { at.SetTurn(value); }, turn,
        seconds);
}
Tween TurnLocalTo(SceneObject& object, Turn turn, float seconds) {
    return MoveObject(
        object, [](Transform& at) { return at.LocalTurn(); }, [](Transform& at, Turn value) { at.SetLocalTurn(value); },
        turn, seconds);
}
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds) {
    return MoveObject(object, readScale, writeScale, scale, seconds);
}

Tween PunchScale(SceneObject& object, Vector3 strength, float seconds, int swings, float elastic) {
    return Swing(object, readScale, writeScale, Punched(strength, swings, elastic), seconds);
}
Tween PunchPosition(SceneObject& object, Vector3 strength, float seconds, int swings, float elastic) {
    return Swing(object, readPosition, writePosition, Punched(strength, swings, elastic), seconds);
}
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds, int swings) {
    // Three rhythms that do not meet look like chance, and look the same every time.
    const auto away = [=](float time) {
        const float turn = time * static_cast<float>(swings) * 3.14159265f;
        return strength * Vector3(std::sin(turn), std::sin(turn * 1.37f + 2), std::sin(turn * 0.73f + 4)) * (1 - time);
    };
    return Swing(object, readPosition, writePosition, away, seconds);
}
Tween CallAfter(Object* owner, float seconds, std::function<void()> call) {
    return Tweens::Current().Start(owner, 0, nullptr, nullptr).After(seconds).Then(std::move(call));
}

// ------------------------------------------------------------------------------------------------------------ sequence

Sequence::Sequence(Object* owner)
    : tween_(Tweens::Current().Start(owner, 0, nullptr, nullptr)) {
    tween_.motion_->drive = [plan = plan_](double seconds) { return plan->Advance(seconds); };
}

bool Sequence::Plan::Advance(double seconds) {
    const double before = time;
    time += seconds;
    for (size_t at = 0; at < parts.size(); ++at) {
        const Part& part = parts[at];
        if (time + tweenTolerance < part.at) continue;
        if (const std::function<void()> call = std::exchange(parts[at].call, nullptr))
            Guard("[Motion] a call of a sequence", call);
        const std::shared_ptr<Motion> motion = parts[at].motion;
        if (motion && motion->state == Motion::State::Running && motion->owner)
            motion->Advance(time - std::max(before, parts[at].at));
    }
    return time + tweenTolerance >= end;
}

Sequence& Sequence::Place(double at, Part part, double length) {
    part.at = at;
    plan_->parts.push_back(std::move(part));
    plan_->end = std::max(plan_->end, at + length);
    return *this;
}

namespace {
double LengthOf(const Motion& motion) {
    return motion.wait + motion.duration * std::max(1, motion.runs) * (motion.repeats == Repeats::ThereAndBack ? 2 : 1);
}
}

Sequence& Sequence::At(float seconds, const Tween& tween) {
    const std::shared_ptr<Motion> motion = tween.motion_;
    Tweens::Current().Release(motion);
    return Place(seconds, {0, motion, nullptr}, LengthOf(*motion));
}
Sequence& Sequence::At(float seconds, std::function<void()> call) {
    return Place(seconds, {0, nullptr, std::move(call)}, 0);
}
Sequence& Sequence::Add(const Tween& tween) { return At(static_cast<float>(plan_->end), tween); }
Sequence& Sequence::Add(std::function<void()> call) { return At(static_cast<float>(plan_->end), std::move(call)); }
Sequence& Sequence::Wait(float seconds) {
    plan_->end += seconds;
    return *this;
}

}
