/*  A table of movements of its own object, as its template gives them. Code runs them by their place:

        skipButton.Get<TweenTransform>()->RunTween(0, {this, &SkipPanel::OnGrown});

    Each entry keeps how the object stood when it woke, and puts that back when the object is switched off in mid-run. A
    place beyond the table does nothing. An entry that takes no time, or lacks what it would move, never calls back.  */
#pragma once

#include "engine/interface/MotionStyle.h"
#include "engine/interface/binding/Binding.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class TweenTransform : public Component {
public:
    /*  The four kinds that have axes stand in fours: the whole, then x, y and z.  */
    // clang-format off
    enum class Mode {
        Move, MoveX, MoveY, MoveZ,
        Rotate, RotateX, RotateY, RotateZ,
        ScaleLocal, ScaleLocalX, ScaleLocalY, ScaleLocalZ,
        MoveLocal, MoveLocalX, MoveLocalY, MoveLocalZ,
        RotateLocal, AlphaUI_Image, AlphaUI_CanvasGroup,
    };
    // clang-format on
    enum class RotationMode {
        EulerAnglesClosest,
        EulerAnglesLongest, /* one angle goes straight from number to number, of three each takes its shorter way */
        QuaternionLerp,
        QuaternionSlerp,
    };

    struct Entry {
        Mode mode = Mode::Move;
        RotationMode rotationMode = RotationMode::EulerAnglesClosest;
        Vector3 targetTransform{0}; /* an opacity stands in x */
        float time = 0, delay = 0;
        EaseName easeType;
        EaseName loopType{Ease::None}; /* "ping-pong" goes there and back, "once" never repeats */
        int repeat = 0;                /* runs; below 0 without end */
        bool autoRun = false;          /* whenever the object is switched on */
        bool pauseOnDisable = false;
        bool callOnCompleteWhenCanceled = false;
        std::vector<WiredCall> onComplete; /* [{"target": "@Panel", "operation": "Hide"}] */
        static void Describe(RecordType& record);
        void Remap(const Copies& copies) { engine::Remap(onComplete, copies); }
    };

    Setting<std::vector<Entry>> tweens{this, "tweens"};
    NamedEvent<int> onComplete{this, "onComplete"}; /* of any entry, with its place; before the run's callback */

    void RunTween(int tweenIndex, Delegate<void()> callback = {});
    /*  Runs the entry to another target. A turn takes it only on the closest way; on the others it keeps to its
        entry's.  */
    void RunTween(int tweenIndex, Vector3 customTransform, Delegate<void()> callback);
    void RunTween(int tweenIndex, Vector3 customTransform, float customTime, Delegate<void()> callback);
    void CancelTween(int tweenIndex);
    void ResetToOriginalTransform(int tweenIndex);
    void RememberCurrentTransform(int tweenIndex); /* Nothing shipped uses it yet. */

private:
    struct TweenRuntimeInfo {
        Vector3 original{0};
        Tween tween;
        Delegate<void()> callback;
    };

    void OnWake() override { Prepare(); }
    void OnEnabled() override;
    void OnDisabled() override;

    void Prepare();
    /*  Prepares the entries first, if nobody has yet.  */
    bool Has(int tweenIndex);
    Tween Animate(const Entry& entry, Vector3 target, float time);
    Tween AnimateTurn(const Entry& entry, Vector3 target, float time);
    void Complete(int tweenIndex);

    std::vector<TweenRuntimeInfo> runtimeInfos_;
};

}
