#include "game/features/tutorials/view/LessonArrow.h"

#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

bool IsBehindAWindow(const SceneObject& object) {
    const UIBaseView* const window = GUIRoot::Windows().TopWindow();
    return window && window->isModal() && !object.IsBelow(window->GetObject());
}

}
