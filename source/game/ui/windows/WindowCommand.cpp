#include "game/ui/windows/WindowCommand.h"

#include "game/core/state/Game.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

Task<> WindowCommand::PlayerToBeFree() {
    const auto isBusy = [this] { return GUIRoot::Windows().states.inEditMode || game->isInMiniGame; };
    if (!isBusy()) co_return;
    while (isBusy() || GUIRoot::Windows().IsAnyUp()) co_await NextFrame(); // the race's result comes first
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
