/*  A point of the gym at which a tutorial's arrow can point.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/ui/overhead/IWorldPositionProvider.h"

namespace Quillfen::Liftora {

class TutorialPointer : public Component, public IWorldPositionProvider {
public:
    Setting<Vector3> pointOffset{this, "pointOffset", Vector3(0)};

private:
    Vector3 CalculatePosition() const override { return GetTransform().Position() + pointOffset(); }
};

}
