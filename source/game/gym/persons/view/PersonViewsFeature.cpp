/*
 * Makes the view classes of the gym's people known to the engine under fixed names, and binds the
 * destination converters into a gym's context whatever its mode. Nothing runs by itself: the
 * framework reaches both functions through the Feature record at the end.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/persons/view/CharacterActor.h"
#include "game/gym/persons/view/DestinationConverters.h"
#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/gym/persons/view/PresentationCharacterManagerGame.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationCharacterManagerGame>("Quillfen.Liftora.Persons.View.PresentationCharacterManagerGame");
    Register<PresentationCharacterManagerDemo>("Quillfen.Liftora.Persons.View.PresentationCharacterManagerDemo");
    Register<CharacterActor>("Quillfen.Liftora.Persons.View.CharacterActor");
    Register<HUDPersonPanel>("Quillfen.Liftora.View.UI.HUD.PersonPanel.HUDPersonPanel");
}

void BindGym(Context& gym, GameMode) { gym.Bind<DestinationConverters>(); }
}

extern const Feature personViewsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
