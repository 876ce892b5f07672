#include "game/features/trainers/TryShowIdleTrainerWindowCommand.h"

#include "engine/time/Waits.h"
#include "game/core/state/Game.h"
#include "game/features/trainers/LogicIdleTrainer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

Task<> TryShowIdleTrainerWindowCommand::ExecuteAsync() {
    if (!logicIdleTrainer->RewardCoins()) co_return;
    Release();
    do co_await GameSeconds(0.3f);
    while (IsScreenTaken());
    windowRequest->Dispatch(WindowTypes::IdleTrainerWindowType());
}

bool TryShowIdleTrainerWindowCommand::IsScreenTaken() const {
    const WindowManager& windows = GUIRoot::Windows();
    return logicTutorial->IsAnyBlockingTutorialRunning() || windows.CurrentWindow() || windows.IsOpening() ||
           windows.states.inEditMode || game->isInMiniGame;
}

}
