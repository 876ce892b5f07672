/*
 * Polls two keys on each update and acts on the frame in which one goes down. The component
 * switches itself off at its start outside debug builds.
 */
#include "game/app/debug/KeyListener.h"

#include "engine/Facts.h"
#include "engine/files/Resources.h"
#include "engine/interface/widgets/Field.h"
#include "engine/pointer/Keyboard.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void KeyListener::OnStart() { SetEnabled(Facts::Current().isDebugBuild); }

void KeyListener::OnUpdate() {
    // While a text field is being edited, the letters belong to it.
    if (Field::Edited()) return;
    if (Keyboard::Current().WentDown(Key{'o'})) initialTutorialsFinished->Dispatch();
    if (Keyboard::Current().WentDown(Key{'c'})) TogglePanel();
}

/*  A friend's gym has nothing that it could change.  */
void KeyListener::TogglePanel() {
    if (!game->HasStarted() || !game->IsInMainMode()) return;
    // The panel is made on the first press and kept; later presses only flip whether it is active.
    if (panel_) return panel_->SetActive(!panel_->IsActive());
    panel_ = &World::Copy(*Found(Resources::Load<SceneObject>("DbgView")), GUIRoot::Instance()->popupsParent().Get());
}

}
