/*  A component that shapes the mesh on which people walk: while it acts, the mesh follows it.  */
#pragma once

#include "engine/navigation/Footprint.h"
#include "engine/navigation/NavShape.h"
#include "engine/objects/Component.h"

namespace engine {

class NavMeshSource : public Component {
public:
    /*  In the world.  */
    virtual NavShape GetShape() const = 0;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    /*  A rectangle around the object.  */
    NavShape Around(NavShape::Kind kind, const Footprint& footprint) const;
};

}
