/*
 * Creates tweens, keeps them in one list and advances them. Start makes a Motion and returns a
 * handle that shares it; the handle's setters write straight into that Motion, so options chained
 * onto the creating call are in place before its first advance. The transform functions hand Start
 * a step that writes the value and, where the start matters, a begin that stores it. A Sequence is
 * itself such a tween, and its Motion advances the entries in place of Tweens.
 */
#include "engine/motion/Tween.h"

#include "engine/motion/Motion.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

// Callbacks may hold handles to their own motion, a cycle that would keep it alive; Release breaks
// it.
Tweens::~Tweens() {
    for (const std::shared_ptr<Motion>& motion : std::exchange(motions_, {})) motion->Release();
}

Tween Tweens::Start(Object* owner, float seconds, std::function<void()> begin, std::function<void(float)> step) {
    const auto motion = std::make_shared<Motion>();
    motion->owner = owner;
    motion->duration = seconds;
    motion->begin = std::move(begin);
    motion->step = std::move(step);
    // Advance gives a motion no time in the frame it was started, so its first step does not
    // include time from before it existed.
    motion->startFrame = Clock::Current().Frame();
    motions_.push_back(motion);
    return Tween(motion);
}

void Tweens::Advance() {
    const Clock& clock = Clock::Current();
    // The size is taken once, so tweens started by callbacks wait for the next pass. Access is by
    // index because those starts may move the list's storage.
    for (size_t at = 0, known = motions_.size(); at < known; ++at) {
        Motion& motion = *motions_[at];
        if (motion.state != Motion::State::Running || motion.isInSequence || !motion.owner) continue;
        const double seconds = motion.isReal ? clock.UnscaledFrameTime() : clock.FrameTime();
        motion.Advance(motion.startFrame == clock.Frame() ? 0 : seconds);
    }
    const auto isSpent = [](const std::shared_ptr<Motion>& motion) {
        return motion->IsOver() && !motion->isInSequence;
    };
    // Releasing a sequence also releases its entries and clears their isInSequence, so entries
    // that this loop has already passed are still erased below.
    for (size_t at = 0; at < motions_.size(); ++at)
        if (isSpent(motions_[at])) motions_[at]->Release();
    std::erase_if(motions_, isSpent);
}

// Counts tweens still in their delay and sequence entries whose turn has not come, but not paused
// ones.
bool Tweens::Moves(const Object* owner) {
    const auto& all = Current().motions_;
    return owner && std::any_of(all.begin(), all.end(), [owner](const auto& motion) {
               return motion->state == Motion::State::Running && motion->owner == owner;
           });
}

// Stop calls nothing back and leaves the list alone, so the loop can go straight through it; the
// next Advance removes what has ended.
void Tweens::StopAllOf(const Object* owner) {
    for (const std::shared_ptr<Motion>& motion : Current().motions_)
        if (owner && motion->owner == owner) motion->Stop();
}

// A spared owner's tween still stops if it sits in a sequence that is not spared, because Stop
// goes on to the entries.
void Tweens::StopAll(const std::function<bool(const Object&)>& isSpared) {
    for (const std::shared_ptr<Motion>& motion : Current().motions_)
        if (!(isSpared && motion->owner && isSpared(*motion->owner))) motion->Stop();
}

// -------------------------------------------------------------------------------------------------------------- handle

const Tween& Tween::After(float seconds) const {
    // The handle must hold a motion, here and in the other setters. Set delay and repeats before
    // adding a tween to a sequence, which works out its length at that moment.
    motion_->delay = seconds;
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
    // A count of 0 still plays one run, because runs are counted when they end.
    motion_->runs = runs;
    motion_->repeats = kind;
    return *this;
}
const Tween& Tween::InRealTime() const {
    // Has no effect on an entry of a sequence, which gets its time from the sequence.
    motion_->isReal = true;
    return *this;
}
const Tween& Tween::Then(Object* owner, std::function<void()> call) const {
    // End calls are made in the order they were added; one added after the end has passed is not
    // made.
    motion_->ends.push_back({owner, std::move(call)});
    return *this;
}

bool Tween::IsRunning() const { return motion_ && motion_->state == Motion::State::Running && motion_->owner; }
bool Tween::IsPaused() const { return motion_ && motion_->state == Motion::State::Paused && motion_->owner; }

void Tween::Stop() const {
    if (motion_) motion_->Stop();
}
void Tween::Finish() const {
    if (!HasEnded()) motion_->Finish();
}
void Tween::Rewind() const {
    if (HasEnded()) return;
    Motion& motion = *motion_; // a step may replace this handle
    // Before the delay is over no start value has been read, so this leaves the value alone.
    motion.ShowStart();
    motion.Stop();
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
    // Shared by both callbacks: begin fills it when the delay is over, and step reads it from then
    // on. The object is also the motion's owner, so the raw transform pointer is no longer used
    // once it is gone.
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
        // Each swing is half a sine wave, fading as time passes. With 10 swings, time 0.05 gives
        // 0.95 of the strength; time 0.15 gives -0.85 times `elastic`.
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
            // Reads the position anew at each step and changes one axis, so tweens on the other
            // axes can run alongside.
            Vector3 position = at.LocalPosition();
            position[axis] = value;
            at.SetLocalPosition(position);
        },
        place, seconds);
}
Tween MoveBy(SceneObject& object, Vector3 way, float seconds) {
    const auto from = std::make_shared<Vector3>();
    // The target follows from where the object is when the delay ends, not from where it was at
    // the call.
    return Tweens::Current().Start(
        &object, seconds, [from, at = &object.transform] { *from = at->LocalPosition(); },
        [from, way, at = &object.transform](float share) { at->SetLocalPosition(*from + way * share); });
}
Tween MoveAlong(SceneObject& object, Spline way, float seconds) {
    // No start is read: the first step puts the object at the start of the path, wherever it was.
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
        // The offsets 2 and 4 put y and z at about 0.91 and -0.76 of their strength as it begins;
        // Swing returns the exact start place for shares 0 and 1.
        return strength * Vector3(std::sin(turn), std::sin(turn * 1.37f + 2), std::sin(turn * 0.73f + 4)) * (1 - time);
    };
    return Swing(object, readPosition, writePosition, away, seconds);
}
Tween CallAfter(Object* owner, float seconds, std::function<void()> call) {
    // A tween of no length ends in the first advance after its delay, which makes the end call.
    // Even with 0 seconds the call comes from Tweens::Advance, not from here.
    return Tweens::Current().Start(owner, 0, nullptr, nullptr).After(seconds).Then(owner, std::move(call));
}

// ------------------------------------------------------------------------------------------------------------ sequence

Sequence::Sequence(Object* owner)
    : tween_(Tweens::Current().Start(owner, 0, nullptr, nullptr)) {
    // The duration is 0 until something is added, so a sequence left empty ends at its first
    // advance and takes nothing more.
    tween_.motion_->isSequence = true;
}

Sequence& Sequence::At(float seconds, const Tween& tween) {
    if (!tween.motion_) return *this;
    Motion& sequence = *tween_.motion_;
    if (sequence.IsOver()) {
        // Otherwise the tween would run on its own, outside the order it was meant for.
        tween.Stop();
        return *this;
    }
    tween.motion_->isInSequence = true;
    sequence.entries.push_back({seconds, tween.motion_, nullptr});
    // Adding at 0.5 a tween with delay 0.2 and one run of 0.6 makes the sequence last at least
    // 1.3. An endless tween counts as one run and is finished when the sequence ends.
    sequence.duration = std::max(sequence.duration, seconds + tween.motion_->TotalSeconds());
    return *this;
}

Sequence& Sequence::At(float seconds, std::function<void()> call) {
    Motion& sequence = *tween_.motion_;
    if (sequence.IsOver()) return *this;
    sequence.entries.push_back({seconds, nullptr, std::move(call)});
    // A call takes no time: a tween added after it starts at the same moment, and the stable sort
    // in PlayEntries keeps the call first.
    sequence.duration = std::max<double>(sequence.duration, seconds);
    return *this;
}

// Starts when everything so far is over, which may be later than the end of the entry added last.
Sequence& Sequence::Add(const Tween& tween) { return At(static_cast<float>(tween_.motion_->duration), tween); }

Sequence& Sequence::Add(std::function<void()> call) {
    return At(static_cast<float>(tween_.motion_->duration), std::move(call));
}

Sequence& Sequence::Wait(float seconds) {
    // Adds no entry, so a wait at the end just puts off the end calls.
    tween_.motion_->duration += seconds;
    return *this;
}

}
