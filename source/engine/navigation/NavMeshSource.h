/*  The base of the components that the navigation mesh is built from. While one is active, the mesh follows it.  */
#pragma once

#include "engine/navigation/Footprint.h"
#include "engine/navigation/NavShape.h"
#include "engine/objects/Component.h"

namespace engine {

class NavMeshSource : public Component {
public:
    /*  The shape is in world space.  */
    virtual NavShape GetShape() const = 0;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    /*  A rectangle around the object.  */
    NavShape Around(NavShape::Kind kind, const Footprint& footprint) const;
};

}
