/*  A transition leads to a running gym: the start of the program, a reload, a visit to a friend, the way home. Only one
    runs at a time, because each takes away the gym that another would need. It lasts until the loading screen goes:
    before that, the save that was chosen may not be on the device yet.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/app/startup/StartupWatch.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

class GymTransitions : public Object {
public:
    bool IsUnderway() const { return isUnderway_; }
    /*  False while another one is under way.  */
    bool TryBegin();
    /*  The same, but if the gym of another one is running behind the loading screen already, waits for that to go.  */
    Task<bool> BeginWhenFree();
    /*  The loading screen has gone.  */
    void Arrive() { Finish(/*hasArrived=*/true); }
    /*  The transition is given up.  */
    void End() { Finish(/*hasArrived=*/false); }

    /*  Ends when the next transition begins. Work that must not reach into that one ends with it.  */
    Object* Lifetime() const { return lifetime_.get(); }

private:
    void OnInjected() override;
    void Finish(bool hasArrived);

    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<StartupWatch> startupWatch{this};
    bool isUnderway_ = false;
    std::optional<Completion<bool>> arrival_; /* from the launch of the gym until the loading screen goes */
    Owned<Object> lifetime_;
};

}
