/*
 * Holds what windows do without knowing the class of their view model or options. Attach links the
 * view model's signals to hiding, FinishInit does the checks that have to wait a frame, and the
 * two option methods are fallbacks for windows that do not override them.
 */
#include "game/ui/windows/Window.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void Window::ShowWithOptions(const AnyOptions&) {
    Debug::LogError("Window {0} can not parse any options, use Window<T> instead", GetObject().Name());
}

// WindowManager asks SupportsUpdate before it calls this, so the exception meets only a caller
// that skips the question.
void Window::UpdateWithOptions(const AnyOptions&) {
    if (!SupportsUpdate()) throw std::logic_error("This window does not support updates.");
}

void Window::Attach(WindowViewModel* viewModel, std::string_view className) {
    attached_ = viewModel;
    if (viewModel) {
        viewModel->close.Add(this, &Window::OnReadyToClose);
        viewModel->hide.Add(this, &Window::Hide);
    } else if (ViewModelRequired()) {
        Debug::LogError("can not find ViewModel of type {0} for  window {1}", className, GetObject().Name());
    }
}

void Window::OnReadyToClose() {
    // Called while the window is not yet hidden. The view model's hide signal goes straight to
    // Hide and passes this callback by.
    if (OnClosedByUserClick_Callback) OnClosedByUserClick_Callback();
    Hide();
}

Routine Window::FinishInit() {
    co_await NextFrame();
    CheckLayout();
    if (attached_) attached_->CheckNetwork();
}

void Window::LogWrongOptions(std::string_view wanted, const IWindowOptions* given) const {
    // Options may be null, which is logged as "none"; otherwise typeid gives the class of the
    // object itself, not the interface.
    Debug::LogError("Error while opening window {0}: options must have type {1} but have {2}", GetWindowType().Name(),
                    wanted, given ? DottedName(typeid(*given)) : "none");
}

}
