#include "game/ui/windows/WindowCommand.h"

namespace Quillfen::Liftora {

Task<> WindowCommand::Show(WindowType type) {
    const Task<> closed = Closed(type);
    windowRequest->Dispatch(type);
    return closed;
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
