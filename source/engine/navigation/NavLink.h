/*  Leads from its object to a point on another ground, and back: a door, a gate. Its ends lie close together, as the two
    sides of a wall do.  */
#pragma once

#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/Setting.h"
#include "engine/records/RecordType.h"

namespace engine {

struct NavLinkEnd {
    Vector3 to{0};      /* seen from the object */
    bool waits = false; /* walkers stop there until code lets them on */
    static void Describe(RecordType& record) {
        record.Field("to", &NavLinkEnd::to);
        record.Field("wait", &NavLinkEnd::waits);
    }
};

class NavLink : public NavMeshSource {
public:
    Setting<NavLinkEnd> link{this, "link"};

    NavShape GetShape() const override;
};

}
