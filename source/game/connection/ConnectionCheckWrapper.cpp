/*
 * Requests the connection check window, but only while a view is set and its object is inactive in
 * the scene.
 */
#include "game/connection/ConnectionCheckWrapper.h"

#include "engine/objects/SceneObject.h"
#include "game/windows/WindowSignals.h"
#include "game/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void ConnectionCheckWrapper::OpenConnectionWindow() {
    if (view_ && !view_->GetObject().IsActiveInScene()) windowRequest->Dispatch(WindowTypes::CheckConnectionWindow());
}

}
