#include "game/ui/windows/WindowCommand.h"

#include "game/ui/windows/PlayerActivity.h"

namespace Quillfen::Liftora {

Task<> WindowCommand::PlayerToBeFree() {
    if (playerActivity->CanBeInterrupted()) co_return;
    // The race's result comes first.
    while (!playerActivity->CanBeInterrupted() || PlayerActivity::IsAnyWindowUp()) co_await NextFrame();
}

Task<> WindowCommand::Show(WindowType type) {
    co_await PlayerToBeFree();
    windowRequest->Dispatch(type);
    co_await Closed(type);
}

/*  The end of a window that has failed to open is never announced.  */
Task<> WindowCommand::Closed(WindowType type) {
    awaited_ = type;
    windowClosed->AddListener(this, &WindowCommand::OnWindowClosed);
    while (awaited_ && PlayerActivity::IsAnyWindowUp()) co_await NextFrame();
    windowClosed->RemoveListener(this, &WindowCommand::OnWindowClosed);
}

void WindowCommand::OnWindowClosed(WindowType type) {
    if (type == awaited_) awaited_ = WindowType();
}

}
