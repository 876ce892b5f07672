/*  An off-mesh link: it joins two grounds in both directions, as a door or a gate does. Its ends must lie close
    together.  */
#pragma once

#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/Setting.h"
#include "engine/records/RecordType.h"

namespace engine {

struct NavLinkEnd {
    Vector3 to{0};      /* seen from the object */
    bool waits = false; /* agents stop there until code lets them on */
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
