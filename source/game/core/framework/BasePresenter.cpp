/*
 * Brings a presenter's window back through a delayed call, either at once or after the window has
 * hidden.
 */
#include "game/core/framework/BasePresenter.h"

#include "game/core/framework/Debug.h"
#include "game/core/framework/IPresenterView.h"

namespace Quillfen::Liftora {

void BasePresenter::DelayedInvoke(ICoroutineProvider::Action action, float delay) {
    StartRoutine(InvokeLater(std::move(action), delay));
}

void BasePresenter::GoBackToMyView() {
    IPresenterView* const view = GetView();
    if (!view) return Debug::LogError("Can't execute GoBackToMyView(), View() == null, this = {0}", ClassName(*this));
    // Taken off first, so that one request brings the window back once and not at every later
    // hiding.
    view->HideEvent().Remove(this, &BasePresenter::GoBackToMyView);
    // Asks for the view again, as it may be gone when the delay ends.
    const auto show = [this] {
        if (IPresenterView* const stillThere = GetView()) stillThere->ShowIfAnyWindowIsOpen();
    };
    DelayedInvoke({this, show}, 0);
}

void BasePresenter::GoBackToMyViewWhenHidden() {
    if (IPresenterView* const view = GetView()) view->HideEvent().Add(this, &BasePresenter::GoBackToMyView);
}

}
