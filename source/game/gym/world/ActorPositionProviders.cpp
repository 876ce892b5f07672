/*
 * Computes where overhead icons hang, either from a tracked actor or from the height of a
 * character's collider.
 */
#include "game/gym/world/ActorPositionProviders.h"

#include "engine/pointer/Collider.h"

namespace Quillfen::Liftora {

ActorPositionWorldPositionProvider::ActorPositionWorldPositionProvider(const IWorldActor& actor, const Options& options)
    : trackedActor_(&actor)
    , options_(options)
    , lastPosition_(actor.Position()) {}

bool ActorPositionWorldPositionProvider::IsProviderEnabled() const {
    return options_.alwaysEnabled ||
           (trackedActor_ && trackedActor_->GetDisplayMode() == DisplayMode::ShowActorAndOverheadUI);
}

Vector3 ActorPositionWorldPositionProvider::CalculatePosition() const {
    // The stored position is without the shift, which is added on return and so cannot pile up
    // over calls.
    if (trackedActor_) {
        const auto* const chained =
            options_.chainActorsProvider ? trackedActor_->DefaultWorldPositionProvider() : nullptr;
        // An actor without a provider of its own falls back to its plain position.
        lastPosition_ = chained ? chained->GetWorldPosition() : trackedActor_->Position();
    }
    return lastPosition_ + options_.shift;
}

float CharacterOverheadWorldPositionProvider::ColliderHeight() const {
    const auto collider = GetObject().GetBelow<Collider>(Among::All);
    return collider ? collider->Bounds().most.y - GetTransform().Position().y : 0;
}

Vector3 CharacterOverheadWorldPositionProvider::CalculatePosition() const {
    // With feet at 0.1, a collider top at 1.9 and a headroom of 0.3, the icon hangs at 0.1 + 0.3 +
    // 1.8 = 2.2.
    return GetTransform().Position() + Vector3(0, headroom() + (fixedOffset() ? heightAtWake_ : ColliderHeight()), 0);
}

}
