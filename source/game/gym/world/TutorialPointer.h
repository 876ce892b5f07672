/*  A point of the gym at which a tutorial's arrow can point.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Tells an icon over the gym where it belongs.  */
class IWorldPositionProvider {
public:
    virtual ~IWorldPositionProvider() = default;
    virtual Vector3 GetWorldPosition() const = 0;

    bool allowUpdate = false; /* the icon follows it */
};

class TutorialPointer : public Component, public IWorldPositionProvider {
public:
    Setting<Vector3> pointOffset{this, "pointOffset", Vector3(0)};

    Vector3 GetWorldPosition() const override { return GetTransform().Position() + pointOffset(); }
};

}
