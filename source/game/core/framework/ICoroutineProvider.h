/*  Runs things every frame, and things that wait. There are two: the gym's ends with the gym, and the one that is
    injected by the name "Global" never ends. Work on the latter that leads into a gym must look whether its target is
    still there.

        coroutiner->PerformOnUpdate({this, &LogicQuests::Update});
        coroutiner->DelayedInvoke({this, &Hud::Refresh}, 0);        // in the next frame  */
#pragma once

#include "engine/objects/Delegate.h"
#include "engine/time/Routine.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ICoroutineProvider {
public:
    using Action = Delegate<void()>;
    virtual ~ICoroutineProvider() = default;

    /*  The first step runs inside the call.  */
    virtual StartedRoutine StartCoroutine(Routine routine) = 0;
    /*  A new routine, not started, that starts another one after so many seconds of game time.  */
    virtual Routine StartDelayedCoroutine(Routine routine, float delay) = 0; /* Nothing shipped uses it yet. */
    virtual void StopCoroutine(Routine routine) = 0;                         /* Nothing shipped uses it yet. */

    /*  An action that is given twice runs twice a frame.  */
    virtual void PerformOnUpdate(Action action) = 0;
    virtual void PerformOnLateUpdate(Action action) = 0;
    /*  Takes an equal action off, once from each of the two.  */
    virtual void StopAction(const Action& action) = 0;

    /*  Calls it after so many seconds of game time, never within this call.  */
    virtual void DelayedInvoke(Action action, float delay) = 0;
};

/*  The routine behind every DelayedInvoke.  */
Routine InvokeLater(ICoroutineProvider::Action action, float delay);

}
