/*
 * Creates and starts the gym's context on waking, and announces its end on destruction.
 */
#include "game/application/GameModeRoot.h"

#include "game/application/GameModeContext.h"

namespace Quillfen::Liftora {

void GameModeRoot::OnWake() { SetContext(Make<GameModeContext>(*this)).Start(); }

void GameModeRoot::OnDestroyed() {
    if (gameModeContextRemoved) gameModeContextRemoved->Dispatch();
}

}
