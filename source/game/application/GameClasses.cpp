/*
 * Fills the name table in one call: sounds and machine actions, the classes of this folder, the
 * implicit signals, the lists of other modules and a few single classes. A class with a list in
 * its own module is added there, and the function here has to call that list for the class to be
 * known.
 */
#include "game/application/GameClasses.h"

#include "engine/machines/StateMachine.h"
#include "engine/sound/SoundBank.h"
#include "game/ads/AdsStandIns.h"
#include "game/application/AppRoot.h"
#include "game/application/EngineEventsListener.h"
#include "game/application/GameModeRoot.h"
#include "game/application/ImplicitSignals.h"
#include "game/connection/ConnectionCheck.h"
#include "game/framework/FrameworkClasses.h"
#include "game/offers/Triggers.h"
#include "game/persons/PersonData.h"
#include "game/profile/ProfileStandIns.h"
#include "game/texts/LocalizationDataProviders.h"
#include "game/tools/ToolClasses.h"
#include "game/windows/WindowClasses.h"
#include "game/world/WorldStandIns.h"

namespace Quillfen::Liftora {

void RegisterGameClasses() {
    RegisterSounds();
    RegisterMachineActions();

    // The text says "Wiring" although the headers lie in game/application. It is a key of its own
    // and need not follow the folders.
    Register<AppRoot>("Quillfen.Liftora.Wiring.AppRoot");
    Register<GameModeRoot>("Quillfen.Liftora.Wiring.GameModeRoot");
    Register<EngineEventsListener>("Quillfen.Liftora.Wiring.EngineEventsListener");
    RegisterImplicitSignals();

    RegisterFrameworkClasses();
    RegisterConnectionClasses();
    RegisterTextsClasses();
    RegisterToolClasses();
    RegisterWindowClasses();
    RegisterPersonData();
    RegisterTriggers();

    // Stand-ins; their features bring lists of their own.
    Register<Advertisements>("Quillfen.Liftora.Advertisement.Advertisements");
    Register<CameraController>("Quillfen.Liftora.View.CameraController");
    Register<PresentationPlayerProfileBase>("Quillfen.Liftora.PlayerProfile.PresentationPlayerProfileBase");
}

}
