/*  Something that wants the taps that fall on its object or below it. Of several, the higher priority is asked
    first. Nothing shipped uses it yet.  */
#pragma once

#include "game/core/util/Priority.h"

namespace Quillfen::Liftora {

class ITappable {
public:
    virtual ~ITappable() = default;

    virtual Priority TapPriority() const = 0;
    /*  Whether the tap goes on to the next one.  */
    virtual bool OnTap() = 0;
};

}
