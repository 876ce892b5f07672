/*
 * Fades by moving the opacity of the object's Group, which is added where it is missing.
 */
#include "engine/interface/Fades.h"

#include "engine/interface/widgets/Group.h"

namespace engine {

Tween FadeTo(SceneObject& object, float opacity, float seconds) {
    Group& group = object.GetOrAdd<Group>();
    // Otherwise two movements would set the same opacity by turns.
    Tweens::StopAllOf(&group);
    return MoveValue<float>(
        &group, [&group] { return group.opacity(); }, [&group](float share) { group.opacity.Set(share); }, opacity,
        seconds);
}

Tween FadeIn(SceneObject& object, float seconds) {
    // Set before the object is switched on, so that it does not flash up at its old opacity.
    object.GetOrAdd<Group>().opacity.Set(0);
    object.SetActive(true);
    return FadeTo(object, 1, seconds);
}

Tween FadeOut(SceneObject& object, float seconds) {
    object.GetOrAdd<Group>().opacity.Set(1);
    return FadeTo(object, 0, seconds).Then(&object, [&object] { object.SetActive(false); });
}

}
