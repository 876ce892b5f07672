/*
 * Sets the object behind its target along an eased yaw and at an eased height, then turns it to
 * face the target if asked.
 */
#include "game/ui/effects/FollowSmooth.h"

#include "engine/time/Clock.h"

namespace Quillfen::Liftora {

void FollowSmooth::OnLateUpdate() {
    if (!target()) return;
    Transform& own = GetTransform();
    const Transform& followed = target()->transform;
    // The clamp stops a long frame from overshooting: at damping 3, 0.02 s gives 0.06, but 0.5 s
    // gives 1, not 1.5.
    const auto share = [](float damping) { return std::clamp(Clock::Current().FrameTime() * damping, 0.0f, 1.0f); };

    const float yaw = own.Yaw() + AngleDifference(own.Yaw(), followed.Yaw()) * share(rotationDamping());
    Vector3 place = followed.Position() - TurnOf({0, yaw, 0}) * Vector3(0, 0, distance());
    place.y = Mix(own.Position().y, followed.Position().y + height(), share(heightDamping()));
    own.SetPosition(place + additionalOffset());
    if (useLookAt()) own.SetTurn(LookAlong(followed.Position() - own.Position()));
}

}
