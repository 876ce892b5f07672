/*
 * Runs the entries of the table as tweens on the component's own object. A Channel turns an
 * entry's mode into reading and writing one property, so the rest of the code needs few cases.
 * Calls from outside pass through Has, which first gives new entries their record in
 * runtimeInfos_, at the same index as in the table. The shorter RunTween overloads fill in target
 * and time and meet in the longest, which cancels the old run before it starts another. Complete
 * then tells the listeners, at the end of a run or after a cancel that asks for it.
 */
#include "game/ui/effects/TweenTransform.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Group.h"
#include "engine/objects/Operation.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
using Mode = TweenTransform::Mode;

/*  The part of a transform that a mode moves, as three numbers of which one or all count.  */
class Channel {
public:
    // Splits a mode into its kind and its axis by its place in the enum. ScaleLocalY is 10: 10 % 4
    // - 1 gives axis 1, and 10 - 2 gives 8, ScaleLocal. From RotateLocal on the modes have no axes
    // and stay whole. New modes must keep the groups of four intact.
    Channel(SceneObject& object, Mode mode)
        : object_(object)
        , axis_(mode < Mode::RotateLocal ? static_cast<int>(mode) % 4 - 1 : -1)
        , whole_(static_cast<Mode>(static_cast<int>(mode) - (axis_ + 1))) {}

    int Axis() const { return axis_; } /* -1: all */
    bool IsPlace() const { return whole_ == Mode::Move || whole_ == Mode::MoveLocal; }
    bool IsTurn() const { return whole_ == Mode::Rotate || whole_ == Mode::RotateLocal; }
    // An image opacity needs just a rectangle, as Write adds the group itself; a canvas group has
    // to exist already.
    bool IsThere() const {
        if (whole_ == Mode::AlphaUI_Image) return object_.GetRectangle();
        return whole_ != Mode::AlphaUI_CanvasGroup || object_.Get<Group>();
    }

    Vector3 Read() const {
        const Transform& transform = object_.transform;
        switch (whole_) {
        case Mode::Move: return transform.Position();
        case Mode::MoveLocal: return transform.LocalPosition();
        case Mode::Rotate: return transform.Angles();
        case Mode::RotateLocal: return transform.LocalAngles();
        case Mode::ScaleLocal: return transform.LocalScale();
        case Mode::AlphaUI_Image: return Vector3(object_.Get<Group>() ? object_.Get<Group>()->ownOpacity() : 1);
        default: return Vector3(object_.Get<Group>() ? object_.Get<Group>()->opacity() : 1);
        }
    }

    // With one axis, the other two are read afresh at each write, so a MoveX and a MoveY can run
    // side by side without undoing each other.
    void Write(const Vector3& value) const {
        Vector3 all = axis_ < 0 ? value : Read();
        if (axis_ >= 0) all[axis_] = value[axis_];
        Transform& transform = object_.transform;
        switch (whole_) {
        case Mode::Move: return transform.SetPosition(all);
        case Mode::MoveLocal: return transform.SetLocalPosition(all);
        case Mode::Rotate: return transform.SetAngles(all);
        case Mode::RotateLocal: return transform.SetLocalAngles(all);
        case Mode::ScaleLocal: return transform.SetLocalScale(all);
        default:
            // ResetToOriginalTransform comes here without asking IsThere, so an opacity with
            // nothing to carry it has to be turned away here as well.
            if (!IsThere()) return;
            Group& group = object_.GetOrAdd<Group>();
            (whole_ == Mode::AlphaUI_Image ? group.ownOpacity : group.opacity).Set(all.x);
        }
    }

private:
    SceneObject& object_;
    // Must stay declared before whole_, whose initialiser reads it: members are set up in the
    // order of their declaration.
    int axis_;
    Mode whole_;
};

/*  Each angle takes the shorter way.  */
Vector3 NearestAngles(const Vector3& from, const Vector3& to) {
    // The result may leave the circle on purpose: from 350 to 10 it is 370, so a plain mix goes 20
    // degrees on and not 340 back.
    return from + Vector3(AngleDifference(from.x, to.x), AngleDifference(from.y, to.y), AngleDifference(from.z, to.z));
}

// A quaternion and its negative are the same turn. Flipping one when the dot product is negative
// takes the shorter arc, and normalising restores the unit length that a straight mix loses.
Turn MixStraight(const Turn& from, const Turn& to, float share) {
    return glm::normalize(from * (1 - share) + (glm::dot(from, to) < 0 ? -to : to) * share);
}
}

void TweenTransform::Entry::Describe(RecordType& record) {
    record.Field("mode", &Entry::mode);
    record.Field("rotationMode", &Entry::rotationMode);
    record.Field("targetTransform", &Entry::targetTransform);
    record.Field("time", &Entry::time);
    record.Field("loopType", &Entry::loopType);
    record.Field("easeType", &Entry::easeType);
    record.Field("delay", &Entry::delay);
    record.Field("repeat", &Entry::repeat);
    record.Field("autoRun", &Entry::autoRun);
    record.Field("pauseOnDisable", &Entry::pauseOnDisable);
    record.Field("callOnCompleteWhenCanceled", &Entry::callOnCompleteWhenCanceled);
    record.Field("onComplete", &Entry::onComplete);
}

// Only adds records for entries that have none, so originals stored earlier survive a later call.
void TweenTransform::Prepare() {
    while (runtimeInfos_.size() < tweens().size()) {
        const Channel channel(GetObject(), tweens()[runtimeInfos_.size()].mode);
        const auto rectangle = GetObject().GetRectangle();
        if (rectangle && channel.IsPlace()) rectangle->LayOutNow(); // a new widget has no place yet
        runtimeInfos_.push_back({.original = channel.Read()});
    }
}

// Once this is true, the index is good for both tweens() and runtimeInfos_.
bool TweenTransform::Has(int tweenIndex) {
    Prepare();
    return tweenIndex >= 0 && tweenIndex < std::ssize(tweens());
}

void TweenTransform::OnEnabled() {
    for (int at = 0; Has(at); ++at) {
        if (tweens()[at].pauseOnDisable)
            runtimeInfos_[at].tween.Resume();
        else if (tweens()[at].autoRun && runtimeInfos_[at].tween.HasEnded())
            RunTween(at);
    }
}

void TweenTransform::OnDisabled() {
    for (int at = 0; Has(at); ++at) {
        // An entry that has already ended stays where it ended. One in mid-run is reset through
        // CancelTween, so switching the object off can still call back if
        // callOnCompleteWhenCanceled is set.
        if (tweens()[at].pauseOnDisable)
            runtimeInfos_[at].tween.Pause();
        else if (!runtimeInfos_[at].tween.HasEnded())
            ResetToOriginalTransform(at);
    }
}

// ------------------------------------------------------------------------------------------------------------- running

void TweenTransform::RunTween(int tweenIndex, Delegate<void()> callback) {
    if (Has(tweenIndex)) RunTween(tweenIndex, tweens()[tweenIndex].targetTransform, std::move(callback));
}

void TweenTransform::RunTween(int tweenIndex, Vector3 customTransform, Delegate<void()> callback) {
    if (Has(tweenIndex)) RunTween(tweenIndex, customTransform, tweens()[tweenIndex].time, std::move(callback));
}

void TweenTransform::RunTween(int tweenIndex, Vector3 customTransform, float customTime, Delegate<void()> callback) {
    // Refused before the cancel, so a call with no time leaves a current run going.
    if (!Has(tweenIndex) || customTime <= 0) return;
    CancelTween(tweenIndex);
    const Entry& entry = tweens()[tweenIndex];
    if (!Channel(GetObject(), entry.mode).IsThere()) return;
    const Ease loop = entry.loopType.ease;
    // Prepare can move the records when it adds some, so this reference is taken only after the
    // cancel and its callbacks.
    TweenRuntimeInfo& run = runtimeInfos_[tweenIndex];
    run.tween.Stop(); // who heard of the cancel may have started it again
    run.callback = std::move(callback);
    // A repeat of 0 means one run, and so does "once" whatever the number; otherwise 3 stays 3 and
    // -1 is passed on. The closing function keeps the index and not the record, which may have
    // moved by then.
    run.tween = Animate(entry, customTransform, customTime)
                    .After(entry.delay)
                    .With(entry.easeType.ease)
                    .Repeat(entry.repeat == 0 || loop == Ease::Once ? 1 : entry.repeat,
                            loop == Ease::PingPong ? Repeats::ThereAndBack : Repeats::FromStart)
                    .Then(this, [this, tweenIndex] { Complete(tweenIndex); });
}

Tween TweenTransform::Animate(const Entry& entry, Vector3 target, float time) {
    const Channel channel(GetObject(), entry.mode);
    if (channel.IsTurn()) return AnimateTurn(entry, target, time);
    // Both functions hold their own copy of the channel, since the local one is gone when the
    // tween calls them.
    return MoveValue<Vector3>(
        this, [channel] { return channel.Read(); }, [channel](Vector3 value) { channel.Write(value); }, target, time);
}

Tween TweenTransform::AnimateTurn(const Entry& entry, Vector3 target, float time) {
    const Channel channel(GetObject(), entry.mode);
    // One angle alone cannot be mixed as a quaternion, so with either quaternion way it runs like
    // the closest one, and takes a custom target too.
    const bool isPlain = entry.rotationMode == RotationMode::EulerAnglesClosest ||
                         (channel.Axis() >= 0 && entry.rotationMode != RotationMode::EulerAnglesLongest);
    if (!isPlain) target = entry.targetTransform;
    // Shared because the first function given to Start fills it and the second reads it; separate
    // copies would leave the second with zeros.
    const auto from = std::make_shared<Vector3>();
    const auto anglesAt = [from, target, way = entry.rotationMode, isOneAngle = channel.Axis() >= 0](float share) {
        const bool isLongest = way == RotationMode::EulerAnglesLongest;
        // From 350 to 10, the longest way counts down through 340 degrees, and the others go up to
        // 370.
        if (isOneAngle) return Mix(*from, isLongest ? target : NearestAngles(*from, target), share);
        // The share is held between 0 and 1 here; the other ways take it as the ease gives it.
        if (isLongest) return Mix(*from, NearestAngles(*from, target), std::clamp(share, 0.0f, 1.0f));
        if (way == RotationMode::QuaternionLerp) return AnglesOf(MixStraight(TurnOf(*from), TurnOf(target), share));
        // The closest way for all three angles ends here too, together with QuaternionSlerp.
        return AnglesOf(Mix(TurnOf(*from), TurnOf(target), share));
    };
    return Tweens::Current().Start(
        this, time, [from, channel] { *from = channel.Read(); },
        [anglesAt, channel](float share) { channel.Write(anglesAt(share)); });
}

void TweenTransform::Complete(int tweenIndex) {
    // Taken out before anyone is told, so a listener that runs this entry again can store a new
    // callback without this call using it up or wiping it.
    const Delegate<void()> callback = std::exchange(runtimeInfos_[tweenIndex].callback, {});
    // Loops over a copy, as an operation may change the table. A call without a target is passed
    // over silently.
    for (const WiredCall& call : std::vector(tweens()[tweenIndex].onComplete)) {
        const Operation* const operation = call.target ? Operation::FindOn(*call.target, call.operation) : nullptr;
        if (operation)
            (*operation)(Value::List{call.with});
        else if (call.target)
            Debug::LogWarning("[Interface] {0} has no operation {1}", call.target->Path(), call.operation);
    }
    onComplete(tweenIndex);
    if (callback) callback();
}

void TweenTransform::CancelTween(int tweenIndex) {
    if (!Has(tweenIndex) || runtimeInfos_[tweenIndex].tween.HasEnded()) return;
    // Stopped before Complete, so listeners find the run over and may start it again.
    runtimeInfos_[tweenIndex].tween.Stop();
    if (tweens()[tweenIndex].callOnCompleteWhenCanceled)
        Complete(tweenIndex);
    else
        runtimeInfos_[tweenIndex].callback = {};
}

void TweenTransform::ResetToOriginalTransform(int tweenIndex) {
    if (!Has(tweenIndex)) return;
    // Without the cancel, a run still going would write over the restored value.
    CancelTween(tweenIndex);
    Channel(GetObject(), tweens()[tweenIndex].mode).Write(runtimeInfos_[tweenIndex].original);
}

void TweenTransform::RememberCurrentTransform(int tweenIndex) {
    // In mid-run this stores the point reached so far, and later resets return there.
    if (Has(tweenIndex)) runtimeInfos_[tweenIndex].original = Channel(GetObject(), tweens()[tweenIndex].mode).Read();
}

}
