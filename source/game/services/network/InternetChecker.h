/*  Asks the reachability checker of the gym's scene, for the regular check and for the window's "try again":

        if (co_await internetChecker->StartChecking()) Hide();  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Task.h"
#include "game/Common.h"

namespace platform {
class ReachabilityChecker;
}

namespace Quillfen::Liftora {

class InternetChecker : public Object {
public:
    /*  Finds the scene's checker; tells whether there is one.  */
    bool Init();
    /*  Seconds between two regular checks.  */
    float CheckPeriod() const;
    /*  Whether the internet can be reached now. The log says what was found.  */
    Task<bool> StartChecking();

private:
    Handle<ReachabilityChecker> verifier_;
};

}
