/*
 * Registers the race's components and the view model of its result under the full names by which
 * they are looked up, and offers that as a feature.
 */
#include "game/core/framework/Feature.h"
#include "game/features/career/race/MiniGameResultWindow.h"
#include "game/features/career/race/MiniGameView.h"
#include "game/features/career/race/Race.h"
#include "game/gym/persons/body/CharacterBodyController.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    const std::string space = "Quillfen.Liftora.Modules.Career.MiniGames.";
    // Its name lies outside the space that the others share.
    Register<CharacterBodyController>("Quillfen.Liftora.Persons.View.CharacterBodyController");
    Register<Race>(space + "Race");
    Register<MiniGameView>(space + "MiniGameView");
    Register<MiniGameLevel>(space + "MiniGameLevel");
    Register<BotOverheadIndicator>(space + "BotOverheadIndicator");
    Register<MiniGameResultWindow>(space + "MiniGameResultWindow");
    Register<MiniGameResultViewModel>(space + "MiniGameResultViewModel");
}
}

// A const at namespace scope is private to its file unless it is declared extern.
extern const Feature raceFeature{.registerClasses = RegisterClasses};

}
