#include "game/features/trainers/TryShowIdleTrainerWindowCommand.h"

#include "engine/time/Waits.h"
#include "game/core/state/Game.h"
#include "game/features/trainers/LogicIdleTrainer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/windows/WindowCommand.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> TryShowIdleTrainerWindowCommand::ExecuteAsync() {
    if (!logicIdleTrainer->RewardCoins()) co_return;
    Release();
    do co_await GameSeconds(0.3f);
    while (!IsPlayerFree(*game, *logicTutorial));
    windowRequest->Dispatch(WindowTypes::IdleTrainerWindowType());
}

}
