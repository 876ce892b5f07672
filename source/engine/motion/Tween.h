/*  Movement over time. A tween begins where its target is when its delay is over, sets the value at each step and ends
    exactly at the end value. It goes on while its object is switched off, and dies without a word with it.

        MoveLocalTo(panel, shown, 0.5f).With(Ease::OutQuart).Then([this] { … });       // an end belongs to the target
        ScaleTo(icon, 1.1f, 0.35f).Repeat(-1, Repeats::ThereAndBack);
        Follow<float>(this, 0, 100, 1.1f, [this](float coins) { Show(coins); });
        Sequence(this).Add(move).Wait(0.2f).Add([this] { Ring(); }).Add(fade);

    The handle may be forgotten.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/motion/Ease.h"
#include "engine/objects/Object.h"

#include <functional>
#include <memory>

namespace engine {

class SceneObject;

enum class Repeats { FromStart, ThereAndBack };

/*  One running movement; game code has the handle below.  */
struct Motion {
    enum class State : uint8_t { Running, Paused, Ended };

    Handle<Object> owner;
    std::function<void()> begin;     /* reads where the target is */
    std::function<void(float)> step; /* a share of the way, which may lie beyond 0 and 1 */
    std::function<void(float)> afterStep;
    std::vector<std::function<void()>> ends;
    std::function<bool(double seconds)> drive; /* a sequence runs its parts itself; true at its end */
    Curve curve;
    double wait = 0; /* seconds of delay that are left */
    double time = 0; /* of the present run */
    float duration = 0;
    int runs = 1; /* negative: endless */
    Repeats repeats = Repeats::FromStart;
    Ease ease = Ease::OutQuad;
    State state = State::Running;
    bool isReal = false;
    bool hasBegun = false;
    int64_t startedIn = 0;

    void Advance(double seconds);
    void Show(float time);
    void Finish();
};

class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<Motion> motion)
        : motion_(std::move(motion)) {}

    const Tween& After(float seconds) const;
    const Tween& With(Ease ease) const;
    const Tween& With(Curve curve) const;
    /*  Negative is without end. There and back, each way lasts the duration, so it ends at its beginning.  */
    const Tween& Repeat(int runs, Repeats kind = Repeats::FromStart) const;
    /*  By the real clock, whatever the time scale.  */
    const Tween& InRealTime() const;
    const Tween& EachStep(std::function<void(float share)> call) const;
    /*  Once, after the last run; never when it is stopped or its object has gone.  */
    const Tween& Then(std::function<void()> call) const;

    bool IsRunning() const { return motion_ && motion_->state == Motion::State::Running && motion_->owner; }
    bool IsPaused() const { return motion_ && motion_->state == Motion::State::Paused && motion_->owner; }
    bool HasEnded() const { return !IsRunning() && !IsPaused(); }
    /*  The value stays where it is.  */
    void Stop() const;
    /*  Sets the end value and calls the end.  */
    void Finish() const;
    /*  Back to where it began, and stopped.  */
    void Rewind() const;
    void Pause() const;
    void Resume() const;

private:
    friend class Sequence;
    std::shared_ptr<Motion> motion_;
};

/*  The step of the frame, and everything that moves.  */
class Tweens : public EnginePart<Tweens> {
public:
    Tween Start(Object* owner, float seconds, std::function<void()> begin, std::function<void(float)> step);
    void Advance();
    /*  A sequence takes it over.  */
    void Release(const std::shared_ptr<Motion>& motion) { std::erase(motions_, motion); }
    static bool Moves(const Object* owner);
    static void StopAllOf(const Object* owner);
    /*  Or all but those of owners that are to be spared.  */
    static void StopAll(const std::function<bool(const Object& owner)>& isSpared = {});

private:
    std::vector<std::shared_ptr<Motion>> motions_;
};

// What moves.
Tween MoveTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveLocalTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveLocalAxisTo(SceneObject& object, int axis, float place, float seconds);
Tween MoveBy(SceneObject& object, Vector3 way, float seconds);
Tween MoveAlong(SceneObject& object, Spline way, float seconds);
/*  Turns take the shorter way.  */
Tween TurnTo(SceneObject& object, Turn turn, float seconds);
Tween TurnLocalTo(SceneObject& object, Turn turn, float seconds);
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds);
inline Tween ScaleTo(SceneObject& object, float scale, float seconds) {
    return ScaleTo(object, Vector3(scale), seconds);
}
/*  Away and back, weaker with each swing; ends exactly where it began. Elastic 0 swings to one side only.  */
Tween PunchScale(SceneObject& object, Vector3 strength, float seconds, int swings = 10, float elastic = 1);
Tween PunchPosition(SceneObject& object, Vector3 strength, float seconds, int swings = 10, float elastic = 1);
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds, int swings = 10);
Tween CallAfter(Object* owner, float seconds, std::function<void()> call);

/*  Exact at both ends, where rounding would miss by a little.  */
template <class T> T Between(const T& from, const T& to, float share) {
    return share == 1 ? to : share == 0 ? from : Mix(from, to, share);
}

/*  A bare value, handed to code at each step. T needs a Mix(from, to, share).  */
template <class T> Tween Follow(Object* owner, T from, T to, float seconds, std::function<void(T)> call) {
    return Tweens::Current().Start(owner, seconds, nullptr,
                                   [from, to, call = std::move(call)](float share) { call(Between(from, to, share)); });
}
/*  Any value that can be read and set, from where it is.  */
template <class T>
Tween MoveValue(Object* owner, std::function<T()> read, std::function<void(T)> write, T to, float seconds) {
    const auto from = std::make_shared<T>();
    return Tweens::Current().Start(
        owner, seconds, [from, read = std::move(read)] { *from = read(); },
        [from, to, write = std::move(write)](float share) { write(Between(*from, to, share)); });
}

/*  Movements and calls one after another, or placed at times. Stopping it ends all of it without calls.  */
class Sequence {
public:
    explicit Sequence(Object* owner);
    Sequence& Add(const Tween& tween);
    Sequence& Add(std::function<void()> call);
    Sequence& Wait(float seconds);
    /*  At a time from the beginning, beside whatever else runs then.  */
    Sequence& At(float seconds, const Tween& tween);
    Sequence& At(float seconds, std::function<void()> call);
    const Tween& GetTween() const { return tween_; }

private:
    struct Part {
        double at;
        std::shared_ptr<Motion> motion;
        std::function<void()> call; /* in place of a motion */
    };
    struct Plan {
        std::vector<Part> parts;
        double time = 0;
        double end = 0;
        bool Advance(double seconds);
    };
    Sequence& Place(double at, Part part, double length);

    std::shared_ptr<Plan> plan_ = std::make_shared<Plan>();
    Tween tween_;
};

}
