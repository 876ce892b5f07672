/*
 * Plays the motions listed for an object, each in a style looked up by name in the current look.
 * OnEnabled starts those that start themselves and keeps their tweens, so that OnDisabled can end
 * them. Play can also be called for a single place in the list.
 */
#include "engine/interface/Motions.h"

#include "engine/interface/Confetti.h"
#include "engine/interface/Fades.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"

namespace engine {

namespace {
/*  Moves an object along a way that begins at its final place, which a new object gets only when all of the frame's
    code has run.  */
Tween MoveFromLaidOut(SceneObject& object, const Vector3& way, float seconds) {
    // Both calls share this start: begin fills it in, step reads it, and it outlives this
    // function.
    const auto from = std::make_shared<Vector3>();
    const auto begin = [&object, from] {
        if (Rectangle* const rectangle = object.GetRectangle()) rectangle->LayOutNow();
        *from = object.transform.LocalPosition();
    };
    const auto step = [&object, from, way](float share) { object.transform.SetLocalPosition(*from + way * share); };
    return Tweens::Current().Start(&object, seconds, begin, step);
}
}

void Motions::OnEnabled() {
    InterfaceLook* const look = InterfaceLook::Current();
    for (size_t place = 0; look && place < motions().size(); ++place) {
        const MotionStyle& style = look->Motion(motions()[place].name);
        if (style.StartsItself()) (style.loops ? loops_ : once_).push_back(Play(place));
    }
}

void Motions::OnDisabled() {
    // Loops have no end to go to, so they return to their start, while the others jump to their
    // end.
    for (const Tween& loop : loops_) loop.Rewind();
    for (const Tween& tween : once_) tween.Finish();
    loops_.clear();
    once_.clear();
}

Tween Motions::Play(size_t place) {
    InterfaceLook* const look = InterfaceLook::Current();
    if (!look || place >= motions().size()) return {};
    const auto& [name, end, after] = motions()[place];
    const MotionStyle& style = look->Motion(name);
    SceneObject& object = GetObject();
    Transform& transform = object.transform;
    Tween tween;
    // The first case that fits wins, so an end given with the motion hides most of what its style
    // says.
    if (end.IsNumber()) {
        tween = FadeTo(object, end.Float(), style.time);
    } else if (style.appearsAfter) {
        tween = FadeIn(object, style.time);
    } else if (style.pieces > 0) {
        tween = ThrowConfetti(object, style);
    } else if (end.IsList()) {
        // The second number counts downwards: [10, 20] goes 10 to the right and 20 down.
        tween = MoveFromLaidOut(object, {end[0].Float(), -end[1].Float(), 0}, style.time);
    } else if (style.scale.IsList()) {
        // Set at once and not when the tween begins, so the object has its first size during a
        // delay.
        transform.SetLocalScale(style.scale[0].Float());
        tween = ScaleTo(object, style.scale[1].Float(), style.time);
    } else if (style.scale.IsNumber()) {
        const float scale = style.scale.Float();
        tween = style.loops ? ScaleTo(object, scale, style.time) : PunchScale(object, Vector3(scale), style.time);
    } else if (style.up != 0) {
        tween = MoveFromLaidOut(object, {0, style.up, 0}, style.time);
    } else if (style.spin != 0) {
        tween = TurnLocalTo(object, TurnOf({0, 0, -style.spin}), style.time);
    } else {
        // Leaves before an empty tween is repeated or delayed.
        return tween;
    }
    if (style.loops) tween.Repeat(-1, style.spin != 0 ? Repeats::FromStart : Repeats::ThereAndBack);
    // Both delays add up: 0.5 and 1 second make 1.5.
    return tween.After(after + style.appearsAfter.value_or(0)).With(style.ease.ease);
}

}
