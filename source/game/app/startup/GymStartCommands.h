/*  The steps that bring a gym to life once its scene is there. GameModeContext has their order.  */
#pragma once

#include "engine/container/Context.h"
#include "game/app/wiring/GameContextInstallersHolder.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/ui/windows/WindowCommand.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

class FacebookBonusListener;
class Game;
class GymTransitions;
class ILogicPlayerProfile;
class InAppPurchasesProcessor;
class IOffersProvider;
class IPlayerProfileManager;
class IRoomManager;
class ISaver;
class ISaveScheduler;
class ISplash;
class IWallet;
class LocallySavedData;
class LogicAdvertisements;
class LogicGuard;
class ILogicTutorial;
class LootboxEventsRouter;
class RefusedFiles;
class SaveHolder;
class ShoppingProvider;
class SocialEventsRouter;
class SpendingEventsRouter;
class StartupWatch;

class InstantiateSceneObjectsFromModulesCommand : public Command {
    Inject<GameContextInstallersHolder> installersHolder{this};
    void Execute() override { installersHolder->InstallSceneObjects(); }
};

/*  The routers work as soon as they are there, and nobody else asks for them.  */
class InitComponentsCommand : public Command {
    Inject<SocialEventsRouter> socialEventsRouter{this};
    Inject<LootboxEventsRouter> lootboxEventsRouter{this};
    Inject<SpendingEventsRouter> spendingEventsRouter{this};
    void Execute() override {}
};

/*  Starts the logic that has no presenter. Components are saved in the order in which they start, so the first ones are
    named here in theirs; a later feature starts its own in Feature::prepareLogic.  */
class InitStandaloneLogicComponentsCommand : public Command {
    Inject<Context> binder{this};
    Inject<Game> game{this};
    Inject<LogicGuard> logicGuard{this};
    Inject<FacebookBonusListener> facebookBonusListener{this};
    Inject<GameContextInstallersHolder> installersHolder{this};
    Inject<ISaveScheduler> saveScheduler{this}; /* like the routers */
    void Execute() override;
};

class InitPresentersCommand : public Command {
    void Execute() override;
};

/*  Waits for the save, loads it into all logic that has started, and lets the game begin.  */
class LaunchGameCommand : public AsyncCommand {
    Inject<SaveHolder> saveHolder{this};
    Inject<ISaver> saver{this};
    Inject<ShoppingProvider> shop{this};
    Inject<Game> game{this};
    Inject<LogicGuard> logicGuard{this};
    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Task<> ExecuteAsync() override;
};

class SetupAdditionalAdsParametersCommand : public Command {
    Inject<Game> game{this};
    Inject<IAnalytics> analytics{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    void Execute() override;
};

/*  It runs only now, because a gym that has not loaded whole must never be written over the player's.  */
class TryUnblockSavesCommand : public Command {
    Inject<Game> game{this};
    Inject<RefusedFiles> refusedFiles{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    void Execute() override;
};

class WaitForSceneBuildCompletionCommand : public AsyncCommand {
    Inject<IRoomManager> roomManager{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Task<> ExecuteAsync() override;
    bool AreRoomsReady() const;
};

/*  Shows the gym, and reports how long the player had to wait for it.  */
class RemoveSplashAsyncCommand : public Command {
    Inject<ISplash> splash{this};
    Inject<GymTransitions> transitions{this};
    Inject<StartupWatch> startupWatch{this};
    Inject<IPlayerProfileManager> profileManager{this};
    Inject<IAnalytics> analytics{this};
    Inject<Game> game{this};
    void Execute() override;
    void SendLoadingAnalytics();
};

class ShowSpecialOffersCommand : public WindowCommand {
    Inject<IOffersProvider> specialOffers{this};
    Task<> ExecuteAsync() override;
};

class WaitForInAppWindowClosedCommand : public WindowCommand {
    Task<> ExecuteAsync() override;
};

/*  Says once, from the level on at which they begin, that there will be videos; but not to whom none will come.  */
class ShowAdsStartPopUpCommand : public WindowCommand {
    Inject<LogicAdvertisements> advertisements{this};
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Task<> ExecuteAsync() override;
};

class StartNeededTutorialsCommand : public Command {
    Inject<ILogicTutorial> logicTutorial{this};
    void Execute() override;
};

}
