#include "game/services/network/ConnectionCheckWrapper.h"

#include "engine/objects/SceneObject.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void ConnectionCheckWrapper::OpenConnectionWindow() {
    if (view_ && !view_->GetObject().IsActiveInScene()) windowRequest->Dispatch(WindowTypes::CheckConnectionWindow());
}

}
