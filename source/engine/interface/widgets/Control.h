/*  What the widgets share that a player can use.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"

namespace engine {

class Control : public Widget {
public:
    /*  By the player: it is enabled, and no group around it refuses touches. Code can use it all the same.  */
    virtual bool CanBeUsed() const;
    bool CatchesTouch() const override { return true; }
};

}
