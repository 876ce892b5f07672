/*  What the tutorials remember from one gym to the next.  */
#pragma once

#include "game/features/tutorials/ILogicTutorial.h"

namespace Quillfen::Liftora {

/*  Answers for the manager of the gym that is loaded; all is false while there is none.  */
class TutorialStateProvider : public Object, public ITutorialStateProvider, public ITutorialRunningProvider {
public:
    bool IsAnyBlockingTutorialRunning() const override {
        return logicTutorial && logicTutorial->IsAnyBlockingTutorialRunning();
    }
    bool IsAnyRunning(Filter filter) const override { return logicTutorial && logicTutorial->IsAnyRunning(filter); }
    bool AreAllFinished(Filter filter) const override { return logicTutorial && logicTutorial->AreAllFinished(filter); }

    Handle<ILogicTutorial> logicTutorial;
};

/*  A tutorial in one gym asks for a tutorial in the next. It is not saved.  */
class TutorialSharedState : public Object {
public:
    void Reset() { zidaGymTutorialNeeded = false; }

    bool zidaGymTutorialNeeded = false;
};

}
