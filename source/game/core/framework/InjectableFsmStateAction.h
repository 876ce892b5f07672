/*  A step of a state machine that uses the services of the gym: its injected members are filled each time its state is
    entered. Whoever extends OnEnter calls this one first.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/statemachine/StateMachine.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class InjectableFsmStateAction : public MachineAction {
protected:
    void OnEnter() override;
};

}
