#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

void BasePresenter::DelayedInvoke(ICoroutineProvider::Action action, float delay) {
    StartRoutine(InvokeLater(std::move(action), delay));
}

}
