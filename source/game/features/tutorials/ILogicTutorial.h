/*  The tutorials as other features see them.  */
#pragma once

#include "game/features/tutorials/ITutorialRunningProvider.h"
#include "game/features/tutorials/ITutorialStateProvider.h"

#include <string_view>

namespace Quillfen::Liftora {

class ILogicTutorial : public ITutorialStateProvider, public ITutorialRunningProvider {
public:
    /*  Starts the needed tutorial of the highest priority, unless a blocking one runs.  */
    virtual void StartNeededSequences() = 0;
    /*  One is waiting for its turn. Ask once the save is loaded.  */
    virtual bool IsAnyTutorialNeeded() = 0;
    virtual bool IsAnyBlockingTutorialNeeded() = 0;
    /*  A blocking tutorial runs, and none with that mark, which would lead the player there.  */
    template <class Mark> bool IsOtherTutorialRunning() const {
        return IsAnyBlockingTutorialRunning() && !IsTutorialRunning<Mark>();
    }
    /*  Takes the name of the sequence's class. A sequence that has just been completed counts as finished at once.  */
    virtual bool IsRunningOrFinished(std::string_view sequence) const = 0;

    /*  Set by features that hold their own scenes back while another one plays; the tutorials do not read it.  */
    bool ForceBlockTutorialsStart() const { return forceBlockTutorialsStart_; }
    /*  Nothing shipped uses it yet.  */
    void SetForceBlockTutorialsStart(bool value) { forceBlockTutorialsStart_ = value; }

private:
    bool forceBlockTutorialsStart_ = false;
};

// Marks of the tutorials that lead the player to what a blocking tutorial otherwise keeps him from.
class IExpandTutorial {};
class ITrainersTutorial {};
class ISportAgencyTutorial {};
class IWheelOfFortuneTutorial {};
/*  The dynamic bank offers its tutorial item while one of these runs.  */
class IDynamicBankTutorial {};

}
