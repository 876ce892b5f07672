#include "game/ui/windows/WindowCommand.h"

#include "game/core/state/Game.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

Task<> WindowCommand::PlayerToBeFree() {
    while (GUIRoot::Windows().states.inEditMode || game->isInMiniGame) co_await NextFrame();
}

Task<> WindowCommand::Show(WindowType type) {
    co_await PlayerToBeFree();
    const Task<> closed = Closed(type);
    windowRequest->Dispatch(type);
    co_await closed;
}

Task<> WindowCommand::Closed(WindowType type) {
    awaited_ = type;
    closed_.Reset();
    windowClosed->AddListener(this, &WindowCommand::OnWindowClosed);
    return closed_.GetTask();
}

void WindowCommand::OnWindowClosed(WindowType type) {
    if (type != awaited_) return;
    windowClosed->RemoveListener(this, &WindowCommand::OnWindowClosed);
    closed_.Complete();
}

}
