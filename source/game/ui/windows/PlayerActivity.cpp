/*
 * Combines flags of the game, the windows, the HUD and the tutorials into yes-or-no answers,
 * worked out anew on each call.
 */
#include "game/ui/windows/PlayerActivity.h"

#include "game/core/state/Game.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/IScenarioRunner.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

bool PlayerActivity::IsAnyWindowUp() { return !GUIRoot::Instance() || GUIRoot::Windows().IsAnyUp(); }

bool PlayerActivity::HasHandsFull() const {
    return game->isInMiniGame || !GUIRoot::Instance() || GUIRoot::Windows().states.inEditMode;
}

bool PlayerActivity::CanBeInterrupted() const {
    // HasHandsFull has to come first: it is true without a GUIRoot, and the short circuit then
    // keeps Hud() and Windows() from being reached, where they would throw.
    return !HasHandsFull() && GUIRoot::Hud().Mode() != HUDMode::Customize && !GUIRoot::Windows().IsClosingPrevented();
}

bool PlayerActivity::IsFreeForWindow() const {
    return !IsAnyWindowUp() && !HasHandsFull() && !logicTutorial->IsAnyBlockingTutorialRunning();
}

// Differs from IsFreeForWindow in its last test: a running cut scene stands in the way here, a
// blocking tutorial does not.
bool PlayerActivity::IsFreeForLesson() const {
    return !IsAnyWindowUp() && !HasHandsFull() && !scenarioRunner->IsAnyCutSceneRunning();
}

}
