/*  A component that shapes the mesh on which people walk: while it acts, the mesh follows it.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/WalkingShape.h"

namespace engine {

class WalkingPart : public Component {
public:
    /*  In the world.  */
    virtual WalkingShape GetShape() const = 0;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    /*  A rectangle around the object.  */
    WalkingShape Around(WalkingShape::Kind kind, const Footprint& footprint) const;
};

}
