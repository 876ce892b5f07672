/*  The tutorials as the services that outlive a gym see them.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class ITutorialStateProvider {
public:
    virtual ~ITutorialStateProvider() = default;
    /*  While such a tutorial runs, nobody else opens a window of their own accord.  */
    virtual bool IsAnyBlockingTutorialRunning() const = 0;
};

}
