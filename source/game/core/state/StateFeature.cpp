/*
 * Tells the framework, through the three functions gathered in stateFeature, what lives in which
 * context. The app's context gets the game, the gym's owner, the clock and the signals about the
 * program as a whole. A gym's context gets three signals, the same in each mode, as BindGym
 * ignores its GameMode.
 */
#include "game/core/framework/Feature.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/core/state/GymOwner.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<AppStarted>("Quillfen.Liftora.Signals"); }

void BindApp(Context& app) {
    app.BindEachShared<Game, GymOwner, DebugSettings>();
    // Users name IDateTime, so another clock can be bound here without touching them.
    app.Bind<IDateTime>().To<RealDateTime>().Shared();
    app.BindEachShared<ApplicationPausedSignal, ApplicationFocusSignal, QuitFromApp, ContactSupportRequest>();
    app.BindEachShared<GameSceneLoaded, LogicComponentStartedSignal, SwitchGameState, PerformingLoadingStep>();
    app.BindEachShared<ReloadGameCompletely, ReloadGym, SwitchToAnotherGym, RestoreLiftora>();
    app.BindEachShared<TimerElapsed, DisableTimeAntiCheat>();
}

void BindGym(Context& gym, GameMode) { gym.BindEach<GameStarted, GameModeContextRemoved, NewDayStarted>(); }
}

extern const Feature stateFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
