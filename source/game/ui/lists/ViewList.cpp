/*
 * Rewinds the scroll area around a list; content without one is left alone.
 */
#include "game/ui/lists/ViewList.h"

#include "engine/interface/widgets/Scroll.h"

namespace Quillfen::Liftora {

void ScrollToStart(const SceneObject& content) {
    const auto scroll = content.GetAbove<Scroll>();
    if (!scroll) return;
    scroll->Stop();
    scroll->SetScrolled({0, 1});
}

}
