/*  The last step of a gym's start: shows what the trainers have earned, as soon as no lesson, race or other window is
    in the way. The sequence does not wait for that.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class LogicIdleTrainer;
class PlayerActivity;
namespace Signals {
class WindowRequestSignal;
}

class TryShowIdleTrainerWindowCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;

    Inject<LogicIdleTrainer> logicIdleTrainer{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
};

}
