/*  Leads from its object to a point on another ground, and back: a door, a gate. Its ends lie close together, as the two
    sides of a wall do.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/records/RecordType.h"
#include "engine/walking/WalkingPart.h"

namespace engine {

struct PassageEnd {
    Vector3 to{0};      /* seen from the object */
    bool waits = false; /* walkers stop there until code lets them on */
    static void Describe(RecordType& record) {
        record.Field("to", &PassageEnd::to);
        record.Field("wait", &PassageEnd::waits);
    }
};

class Passage : public WalkingPart {
public:
    Setting<PassageEnd> link{this, "link"};

    WalkingShape GetShape() const override;
};

}
