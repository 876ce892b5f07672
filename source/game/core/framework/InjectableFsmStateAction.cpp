/*
 * Finds the scene object "Game Context" by name at each entry and injects the action from its
 * context; if object, view or context is missing, it throws.
 */
#include "game/core/framework/InjectableFsmStateAction.h"

#include "engine/container/ContextView.h"
#include "engine/objects/World.h"

namespace Quillfen::Liftora {

void InjectableFsmStateAction::OnEnter() {
    const auto root = World::Find("Game Context");
    const auto view = root ? root->Get<ContextView>() : nullptr;
    if (!view || !view->GetContext()) throw std::runtime_error("Can not find Game Context for performing bindings");
    view->GetContext()->Inject(*this);
}

}
