/*
 * Copies the hint template under the interface's pop-up parent and sets its localised text, or
 * does nothing when the interface or the template is missing.
 */
#include "game/ui/dialogs/HintWindow.h"

#include "engine/interface/widgets/Text.h"
#include "engine/objects/World.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void ShowHintWindow::DisplayHintMessage() {
    const Handle<GUIRoot> gui = GUIRoot::Instance();
    if (!gui || !hintWindow()) return;
    const SceneObject& hint = World::Copy(*hintWindow(), gui->popupsParent().Get());
    if (Text* const text = hint.GetBelow<Text>()) text->text.Set(Words::Key(message()));
}

}
