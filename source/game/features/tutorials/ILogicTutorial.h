/*  The tutorials as other features see them.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class ILogicTutorial {
public:
    virtual ~ILogicTutorial() = default;

    virtual void StartNeededSequences() = 0;
    /*  While one runs, nobody else opens a window of their own accord.  */
    virtual bool IsAnyBlockingTutorialRunning() const = 0;
};

}
