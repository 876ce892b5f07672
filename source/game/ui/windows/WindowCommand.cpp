#include "game/ui/windows/WindowCommand.h"

#include "game/core/state/Game.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

bool IsAnyWindowUp() { return !GUIRoot::Instance() || GUIRoot::Windows().IsAnyUp(); }

bool IsPlayerFree(const Game& game, const ILogicTutorial& tutorials) {
    return !IsAnyWindowUp() && !GUIRoot::Windows().states.inEditMode && !game.isInMiniGame &&
           !tutorials.IsAnyBlockingTutorialRunning();
}

Task<> WindowCommand::PlayerToBeFree() {
    const auto isBusy = [this] {
        if (!GUIRoot::Instance()) return true;
        const WindowManager& windows = GUIRoot::Windows();
        const bool isPainting = GUIRoot::Hud().Mode() == HUDMode::Customize;
        return windows.states.inEditMode || isPainting || windows.IsClosingPrevented() || game->isInMiniGame;
    };
    if (!isBusy()) co_return;
    while (isBusy() || IsAnyWindowUp()) co_await NextFrame(); // the race's result comes first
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
    while (awaited_ && IsAnyWindowUp()) co_await NextFrame();
    windowClosed->RemoveListener(this, &WindowCommand::OnWindowClosed);
}

void WindowCommand::OnWindowClosed(WindowType type) {
    if (type == awaited_) awaited_ = WindowType();
}

}
