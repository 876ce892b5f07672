/*
 * Matches a tutorial's mode setting to the game mode, and reads the player's level from the
 * profile.
 */
#include "game/features/tutorials/TutorialSequence.h"

#include "game/core/state/Game.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

bool TutorialSequence::IsAvailableOn(GameMode gameMode) const {
    // Any game mode but MainGame counts as the demo level.
    const TutorMode fitting = gameMode == GameMode::MainGame ? TutorMode::MainGame : TutorMode::DemoLevel;
    return mode() == TutorMode::All || mode() == fitting;
}

int TutorialSequence::Level() const { return playerProfile->Level(); }

}
