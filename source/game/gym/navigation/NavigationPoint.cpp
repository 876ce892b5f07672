/*
 * Moves an object to a pose by two independent tweens, one for the place and one for the turn, in
 * a routine that lasts until both have ended.
 */
#include "game/gym/navigation/NavigationPoint.h"

#include "engine/motion/Tween.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Waits.h"

namespace Quillfen::Liftora {

namespace {
/*  A glide that is stopped halfway must not drag the object on.  */
struct GlideTweens {
    Tween move, turn;
    ~GlideTweens() {
        move.Stop();
        turn.Stop();
    }
};

// The point comes by value because the caller passes a temporary, which the routine outlives. The
// object is only referred to and must outlive the glide.
Routine Glide(SceneObject& object, NavigationPoint to) {
    GlideTweens tweens;
    Transform& transform = object.transform;
    if (to.movementTransitionTime == 0) transform.SetPosition(to.position);
    if (to.movementTransitionTime > 0 && transform.Position() != to.position)
        tweens.move = MoveTo(object, to.position, to.movementTransitionTime).With(Ease::InOutSine);
    if (to.rotationTransitionTime == 0) transform.SetTurn(to.rotation);
    if (to.rotationTransitionTime > 0 && AngleBetween(transform.GetTurn(), to.rotation) > 0)
        tweens.turn = TurnTo(object, to.rotation, to.rotationTransitionTime).With(Ease::InOutSine);
    while (tweens.move.IsRunning() || tweens.turn.IsRunning()) co_await NextFrame();
}
}

Routine NavigationPoint::InterpolateTo(SceneObject& object, std::optional<float> movementTime,
                                       std::optional<float> rotationTime) const {
    // A given 0 counts as a time and sets the value at once; only a missing one falls back to the
    // point's own.
    return Glide(object, {position, rotation, movementTime.value_or(movementTransitionTime),
                          rotationTime.value_or(rotationTransitionTime)});
}

}
