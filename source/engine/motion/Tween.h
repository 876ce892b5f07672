/*  Tweens: values that move to a target over time, along an easing curve. A tween reads its start value when its delay
    is over and ends exactly at the end value. It keeps running while its object is inactive, and stops silently when
    that is destroyed. The returned handle need not be kept.

        MoveLocalTo(panel, shown, 0.5f).With(Ease::OutQuart).Then(this, [this] { … });
        ScaleTo(icon, 1.1f, 0.35f).Repeat(-1, Repeats::ThereAndBack);
        Follow<float>(this, 0, 100, 1.1f, [this](float coins) { Show(coins); });
        Sequence(this).Add(move).Wait(0.2f).Add([this] { Ring(); }).Add(fade);  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/motion/Ease.h"
#include "engine/objects/Object.h"

#include <functional>
#include <memory>

namespace engine {

class SceneObject;

enum class Repeats { FromStart, ThereAndBack };

struct Motion;

class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<Motion> motion)
        : motion_(std::move(motion)) {}

    const Tween& After(float seconds) const;
    const Tween& With(Ease ease) const;
    const Tween& With(Curve curve) const;
    /*  A negative count loops for ever. With ThereAndBack each direction takes the
        duration, and it ends at its start.  */
    const Tween& Repeat(int runs, Repeats kind = Repeats::FromStart) const;
    /*  Runs in unscaled time, so it also moves while the game's time stands still.  */
    const Tween& InRealTime() const;
    /*  Calls back once after the last run. There is no call if the tween is stopped, or if its target or the owner
        of the call is destroyed first.  */
    const Tween& Then(Object* owner, std::function<void()> call) const;

    bool IsRunning() const;
    bool IsPaused() const;
    bool HasEnded() const { return !IsRunning() && !IsPaused(); }
    /*  Stops without calling back; the value stays where it is.  */
    void Stop() const;
    /*  Jumps to the end value and calls back.  */
    void Finish() const;
    /*  Jumps back to the start value and stops.  */
    void Rewind() const;
    void Pause() const;
    void Resume() const;

private:
    friend class Sequence;
    std::shared_ptr<Motion> motion_;
};

/*  Holds all running tweens and advances them once a frame.  */
class Tweens : public EnginePart<Tweens> {
public:
    ~Tweens();
    /*  `begin` reads the start value; `step` gets the eased progress, which may overshoot 0 and 1.  */
    Tween Start(Object* owner, float seconds, std::function<void()> begin, std::function<void(float)> step);
    void Advance();
    static bool Moves(const Object* owner);
    static void StopAllOf(const Object* owner);
    /*  Stops every tween, except those whose owner is spared.  */
    static void StopAll(const std::function<bool(const Object& owner)>& isSpared = {});

private:
    std::vector<std::shared_ptr<Motion>> motions_;
};

// Tweens of a transform.
Tween MoveTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveLocalTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveLocalAxisTo(SceneObject& object, int axis, float place, float seconds);
Tween MoveBy(SceneObject& object, Vector3 way, float seconds);
Tween MoveAlong(SceneObject& object, Spline way, float seconds);
/*  Rotations take the shorter way round.  */
Tween TurnTo(SceneObject& object, Turn turn, float seconds);
Tween TurnLocalTo(SceneObject& object, Turn turn, float seconds);
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds);
inline Tween ScaleTo(SceneObject& object, float scale, float seconds) {
    return ScaleTo(object, Vector3(scale), seconds);
}
/*  A damped oscillation that ends exactly at the start value. With `elastic` 0 it swings to one side only.  */
Tween PunchScale(SceneObject& object, Vector3 strength, float seconds, int swings = 10, float elastic = 1);
Tween PunchPosition(SceneObject& object, Vector3 strength, float seconds, int swings = 10, float elastic = 1);
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds, int swings = 10);
Tween CallAfter(Object* owner, float seconds, std::function<void()> call);

/*  Interpolates, and is exact at both ends, where rounding would miss by a little.  */
template <class T> T Between(const T& from, const T& to, float share) {
    return share == 1 ? to : share == 0 ? from : Mix(from, to, share);
}

/*  Tweens a plain value and hands it to the call at each step. T needs a Mix(from, to, share).  */
template <class T> Tween Follow(Object* owner, T from, T to, float seconds, std::function<void(T)> call) {
    return Tweens::Current().Start(owner, seconds, nullptr,
                                   [from, to, call = std::move(call)](float share) { call(Between(from, to, share)); });
}
/*  Tweens any value that has a getter and a setter, starting from what the getter returns.  */
template <class T>
Tween MoveValue(Object* owner, std::function<T()> read, std::function<void(T)> write, T to, float seconds) {
    const auto from = std::make_shared<T>();
    return Tweens::Current().Start(
        owner, seconds, [from, read = std::move(read)] { *from = read(); },
        [from, to, write = std::move(write)](float share) { write(Between(*from, to, share)); });
}

/*  A timeline of tweens and calls, one after another or placed at times; its calls belong to its owner. It can be added
    to while it runs. GetTween() controls it like a single tween: Stop drops the rest, Finish plays the rest at once,
    Repeat plays all of it again. On the way back of ThereAndBack, values move and no calls are made.  */
class Sequence {
public:
    explicit Sequence(Object* owner);
    Sequence& Add(const Tween& tween);
    Sequence& Add(std::function<void()> call);
    Sequence& Wait(float seconds);
    /*  Places it at a time from the start, in parallel with whatever else runs then.  */
    Sequence& At(float seconds, const Tween& tween);
    Sequence& At(float seconds, std::function<void()> call);
    const Tween& GetTween() const { return tween_; }

private:
    Tween tween_;
};

}
