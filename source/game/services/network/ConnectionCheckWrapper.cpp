/*
 * Asks for the window by signal; a call before the view has registered is dropped, not kept for
 * later.
 */
#include "game/services/network/ConnectionCheckWrapper.h"

#include "engine/objects/SceneObject.h"
#include "game/core/state/Game.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void ConnectionCheckWrapper::OpenConnectionWindow() {
    if (!view_ || view_->GetObject().IsActiveInScene() || game->isInMiniGame) return;
    windowRequest->Dispatch(WindowTypes::CheckConnectionWindow());
}

}
