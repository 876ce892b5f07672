/*
 * Starts the gym's context when the scene object wakes, and signals its removal on destruction.
 */
#include "game/app/wiring/GameModeRoot.h"

#include "game/app/wiring/GameModeContext.h"

namespace Quillfen::Liftora {

void GameModeRoot::OnWake() { SetContext(Make<GameModeContext>(*this)).Start(); }

void GameModeRoot::OnDestroyed() {
    if (gameModeContextRemoved) gameModeContextRemoved->Dispatch();
}

}
