/*
 * Ends at once if there are no earnings to show; otherwise lets the sequence go on and asks for
 * the window when the player is free.
 */
#include "game/features/trainers/TryShowIdleTrainerWindowCommand.h"

#include "engine/time/Waits.h"
#include "game/features/trainers/LogicIdleTrainer.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> TryShowIdleTrainerWindowCommand::ExecuteAsync() {
    if (!logicIdleTrainer->RewardCoins()) co_return;
    Release();
    // Waits at least once, even if the player is free already.
    do co_await GameSeconds(0.3f);
    while (!playerActivity->IsFreeForWindow());
    windowRequest->Dispatch(WindowTypes::IdleTrainerWindowType());
}

}
