/*
 * Offers the wiring classes as a feature: a constant record with one function that registers them
 * and one that binds into a gym.
 */
#include "engine/statemachine/StateMachine.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/EngineEventsListener.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/app/wiring/SimpleQuestTypesRegistry.h"
#include "game/core/framework/Feature.h"
#include "game/features/quests/IQuestTypesRegistry.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    RegisterMachineActions();
    Register<AppRoot>("Quillfen.Liftora.Wiring.AppRoot");
    Register<GameModeRoot>("Quillfen.Liftora.Wiring.GameModeRoot");
    Register<EngineEventsListener>("Quillfen.Liftora.Wiring.EngineEventsListener");
}

// The mode has no name because the binding is the same in both.
void BindGym(Context& gym, GameMode) { gym.Bind<IQuestTypesRegistry>().To<SimpleQuestTypesRegistry>().PerRequest(); }
}

// Without extern a const object at namespace scope has internal linkage, and no other source file
// could refer to it.
extern const Feature wiringFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
