/*
 * Ties C++ classes to the dotted names under which they can be looked up as text, partly here and
 * partly through the lists of other modules. The names are literals: renaming or moving a class
 * leaves its entry as it was, while a change to the text cuts off whatever still uses the old one.
 */
#include "game/app/wiring/GameClasses.h"

#include "engine/sound/SoundBank.h"
#include "engine/statemachine/StateMachine.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/EngineEventsListener.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/app/wiring/ImplicitSignals.h"
#include "game/core/framework/FrameworkClasses.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/util/ToolClasses.h"
#include "game/gym/persons/PersonData.h"
#include "game/gym/world/WorldStandIns.h"
#include "game/player/profile/ProfileStandIns.h"
#include "game/services/ads/AdsStandIns.h"
#include "game/services/network/ConnectionCheck.h"
#include "game/shop/offers/Triggers.h"
#include "game/ui/windows/WindowClasses.h"

namespace Quillfen::Liftora {

void RegisterGameClasses() {
    RegisterSounds();
    RegisterMachineActions();

    // WiringFeature.cpp enters the same three classes under the same names, and the machine
    // actions too, so a change to a name has to be made in both places.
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
