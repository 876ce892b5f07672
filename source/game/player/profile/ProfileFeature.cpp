/*
 * Registers the profile's classes, then binds its signals and its logic into the app and gym
 * contexts through the three functions handed over in profileFeature.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/player/profile/EconomyEventsRouters.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/LogicPlayerProfileGame.h"
#include "game/player/profile/PresentationPlayerProfile.h"
#include "game/player/profile/ProfileSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    SaveInjector::Register<ProfileSaveModel>();
    Register<PresentationPlayerProfileGame>("Quillfen.Liftora.PlayerProfile.PresentationPlayerProfileGame");
    Register<PresentationPlayerProfileDemo>("Quillfen.Liftora.PlayerProfile.PresentationPlayerProfileDemo");
    RegisterImplicit<LevelLoaded, ExperienceChanged, FitPointsUpdated>("Quillfen.Liftora.Signals");
}

// Bound for the whole app and not per gym, unlike the signals in BindGym.
void BindApp(Context& app) { app.Bind<SendLevelUpAnalytics>().Shared(); }

void BindGym(Context& gym, GameMode mode) {
    gym.BindEach<SpendingEventsRouter, LootboxEventsRouter>();
    gym.BindEach<LevelUpSignal, UserSpentSomething, UserGainedSomething>();
    if (mode == GameMode::MainGame) {
        // Both interfaces lead to the same class, and the mode alone decides which. Any mode but
        // MainGame gets the demo logic.
        gym.Bind<IPlayerProfileManager, ILogicPlayerProfile>().To<LogicPlayerProfileGame>();
    } else {
        gym.Bind<IPlayerProfileManager, ILogicPlayerProfile>().To<LogicPlayerProfileDemo>();
    }
}
}

// A const at namespace level is visible only in its own source file unless it is declared extern,
// and this one is meant to be found from outside.
extern const Feature profileFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
