/*  Where the overhead icons of actors hang.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/gym/world/IActor.h"
#include "game/ui/overhead/IWorldPositionProvider.h"

namespace Quillfen::Liftora {

/*  Gives the place of an icon that follows an actor without being carried by it.  */
class ActorPositionWorldPositionProvider : public Object, public IWorldPositionProvider {
public:
    struct Options {
        Vector3 shift{0};
        bool chainActorsProvider = false; /* from where the actor's own icons hang, not from its feet */
        bool alwaysEnabled = false;       /* whatever the actor's display mode is */
    };
    ActorPositionWorldPositionProvider(const IWorldActor& actor, const Options& options);
    bool IsProviderEnabled() const override;

private:
    Vector3 CalculatePosition() const override;

    Handle<const IWorldActor> trackedActor_;
    Options options_;
    mutable Vector3 lastPosition_; /* stays when the actor has gone */
};

/*  The icons hang over the top of a character's collider.  */
class CharacterOverheadWorldPositionProvider : public Component, public IWorldPositionProvider {
    void OnWake() override { heightAtWake_ = ColliderHeight(); }
    Vector3 CalculatePosition() const override;
    float ColliderHeight() const;

    Setting<bool> fixedOffset{this, "fixedOffset"}; /* the height is measured once */
    Setting<float> headroom{this, "headroom"};      /* metres, for hair, raised arms and jumps */
    float heightAtWake_ = 0;
};

}
