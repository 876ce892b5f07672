/*
 * Notes the kind and options of a window that can be reopened, and asks GUIRoot for it again
 * later.
 */
#include "game/ui/windows/WayBack.h"

#include "engine/Engine.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowCommand.h"

namespace Quillfen::Liftora {

WayBack WayBack::FromHere() {
    WayBack wayBack;
    const UIBaseView* const window = GUIRoot::Windows().WindowUnderDialogs();
    // The cast also yields null when no window is there. The result then keeps its empty type, and
    // Go does nothing with it.
    if (const auto* const reopenable = dynamic_cast<const IReopenable*>(window)) {
        wayBack.type_ = window->GetWindowType();
        wayBack.options_ = reopenable->OptionsNow();
    }
    return wayBack;
}

void WayBack::Go() const {
    if (!type_ || IsAnyWindowUp() || Engine::Current().IsLeaving()) return;
    GUIRoot::Instance()->ShowWindowWithOptions(type_, options_);
}

}
