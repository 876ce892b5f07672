/*  The tutorials as other features see them.  */
#pragma once

#include "game/Common.h"

#include <string_view>

namespace Quillfen::Liftora {

class ILogicTutorial {
public:
    virtual ~ILogicTutorial() = default;

    virtual bool TutorialsEnabled() const = 0;
    virtual void StartNeededSequences() = 0;
    /*  While one runs, nobody else opens a window of their own accord.  */
    virtual bool IsAnyBlockingTutorialRunning() const = 0;
    /*  By the name of the sequence's class.  */
    virtual bool IsRunningOrFinished(std::string_view sequence) const = 0;
    /*  It leads the player into the headquarters.  */
    virtual bool IsTrainersSequenceRunning() const { return false; }
};

}
