/*
 * Sets up the container of one gym: bindings first, then the command sequences that signals start,
 * then the add-ons and the hooks into other services. GameSceneLoaded brings the gym to life,
 * while SwitchToAnotherGym, RestoreLiftora and ReloadGym lead out of it. An error in any of these
 * four ends in an offer to restart, unless the start fails while the game is already reloading.
 */
#include "game/app/wiring/GameModeContext.h"

#include "engine/container/Command.h"
#include "game/app/startup/BootCommands.h"
#include "game/app/startup/GymStartCommands.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/NetworkCommands.h"
#include "game/app/startup/ReloadCommands.h"
#include "game/app/wiring/Features.h"
#include "game/app/wiring/GameContextInstallersHolder.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/framework/SignalWrapper.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/features/career/race/MiniGameReward.h"
#include "game/features/levelup/LevelUpCommands.h"
#include "game/features/news/ShowNewsCommand.h"
#include "game/features/trainers/TryShowIdleTrainerWindowCommand.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/gym/persons/Selections.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/storage/IStorage.h"
#include "game/services/analytics/TelemetryCommands.h"
#include "game/shop/iap/CheckPendingProductCommand.h"
#include "game/ui/windows/WindowSignals.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

using namespace Signals;

GameModeContext::GameModeContext(GameModeRoot& root)
    : root_(&root) {}

void GameModeContext::MapBindings() {
    BindImplicit({"Quillfen.Liftora.Signals"});
    Bind<ICoroutineProvider>().To(*root_);
    Features::BindGym(*this, Get<Game>().IsInMainMode() ? GameMode::MainGame : GameMode::DemoLevel);
    MapStart();
    MapTransitions();
    // In a demo level LevelUpSignal gets no sequence from here.
    if (Get<Game>().IsInMainMode()) MapLevelUp();
    // InstallGym asks this context for Game and, for an add-on with a tutorials folder, for
    // ITutorialsProvider, so it has to follow the bindings above.
    Get<GameContextInstallersHolder>().InstallGym(*this);
    // The result is dropped: the call is made to resolve Selections now, once the add-ons are in.
    Get<Selections>();
    Configure();
}

// clang-format off
void GameModeContext::MapStart() {
    // The order carries the dependencies: objects of the add-ons come before the components, these
    // before the presenters, and the launch after all of them. A step that must be over before the
    // player can act belongs above RemoveSplashAsyncCommand.
    Map<GameSceneLoaded>().OnError({this, &GameModeContext::OnStartError}).EndsWithContext().InSequence<
        InstantiateSceneObjectsFromModulesCommand,
        WaitFrameCommand,
        Optional<InitComponentsCommand>,
        InitStandaloneLogicComponentsCommand,
        WaitFrameCommand,
        InitPresentersCommand,
        WaitFrameCommand,
        LaunchGameCommand,
        Optional<SetupAdditionalAdsParametersCommand>,
        Optional<TryToStartNetworkSessionCommand>,
        TryUnblockSavesCommand,
        WaitForSceneBuildCompletionCommand,
        RemoveSplashAsyncCommand, // the player plays from here on, and is not held up by what follows
        PassConfigTrialCommand,
        Optional<StopAptRecording>,
        Optional<CheckPendingProductCommand>,
        Optional<ShowSpecialOffersCommand>,
        Optional<WaitForInAppWindowClosedCommand>,
        WaitFrameCommand,
        Optional<ShowAdsStartPopUpCommand>,
        WaitFrameCommand,
        Optional<StartNeededTutorialsCommand>,
        Optional<ShowNewsCommand>,
        Optional<TryRestoreMiniGameRewardCommand>,
        Optional<TryShowIdleTrainerWindowCommand>>();

    Map<InitialTutorialsFinished>().EndsWithContext().InSequence<ShowSpecialOffersCommand>();
}

void GameModeContext::MapTransitions() {
    // Errors go straight to LoadingTrouble and not through this context, because the sequences
    // below run on past UnloadMainSceneCommand, and the context ends with its scene. That is also
    // why they lack the EndsWithContext of the start sequence.
    const Delegate<void(StepError)> offerRestart(&Get<LoadingTrouble>(), &LoadingTrouble::OfferRestart);

    // The other gym is loaded and checked before the main scene is unloaded, so a failure there
    // comes while the present scene still stands.
    Map<SwitchToAnotherGym>().OnError(offerRestart).InSequence<
        BeginTransitionCommand,
        Optional<StartAptLoadFriendRecording>,
        CloseWindowsCommand,
        WaitFrameCommand,
        WaitFrameCommand,
        ShowSplashCommand,
        LoadAndCheckAnotherGymCommand,
        UnloadMainSceneCommand,
        SwitchToDemoModeCommand,
        StartMainSceneLoading,
        FinishMainSceneLoading>();

    // The mode changes between unloading and loading, because the context of the next scene picks
    // its bindings by IsInMainMode() as soon as it is set up.
    Map<RestoreLiftora>().OnError(offerRestart).InSequence<
        BeginReturnCommand,
        Optional<StartAptLoadFriendRecording>,
        ShowSplashCommand,
        RestoreSaveCommand,
        UnloadMainSceneCommand,
        SwitchToMainModeCommand,
        StartMainSceneLoading,
        FinishMainSceneLoading>();

    // No scene is loaded in this sequence itself. Its last step passes on to RestoreLiftora, whose
    // sequence unloads and loads.
    Map<ReloadGym>().OnError(offerRestart).InSequence<
        BeginTransitionCommand,
        Optional<StartAptLoadFromBackgroundRecording>,
        ReloadLiftoraCommand,
        SignalWrapper<RestoreLiftora>>();

    Map<RemoveSplash>().To<RemoveSplashCommand>();
}

void GameModeContext::MapLevelUp() {
    // Tutorials come last, behind the wait for the in-app window, so that none begins while that
    // window is open.
    Map<LevelUpSignal>().EndsWithContext().InSequence<
        ShowLevelUpWindowCommand,
        WaitFrameCommand,
        TryShowRateUsWindowCommand,
        WaitFrameCommand,
        CheckForAvailableOffersCommand,
        WaitFrameCommand,
        WaitForInAppWindowClosedCommand,
        StartNeededTutorialsCommand>();
}
// clang-format on

void GameModeContext::OnStartError(StepError error) {
    // During a reload the scene goes away beneath the start sequence, so an error from it is no
    // reason to offer a restart.
    const bool isBeingTakenDown = Get<Game>().State() == GameState::Reloading;
    if (!isBeingTakenDown) Get<LoadingTrouble>().OfferRestart(std::move(error));
}

void GameModeContext::Configure() {
    Get<IStorage>().SetOverCapActivator([this] { return Get<ILogicTutorial>().IsAnyBlockingTutorialRunning(); });

    reporting_ = &Get<IUserReporting>();
    // The exchange installs the new provider and keeps the old one, which serves as the source
    // until the game has started and is put back in OnEnd. After the start, a report carries a
    // fresh save of the current state as JSON.
    saveProviderBefore_ = std::exchange(reporting_->saveProvider, [this] {
        if (!Get<Game>().HasStarted()) return saveProviderBefore_(); // the file, which may be what does not load
        const std::string text = Get<ISaveParser>().ToJson(Get<ISaver>().CreateSave().Result().value()).Write();
        return Bytes(text.begin(), text.end());
    });
}

void GameModeContext::OnEnd() {
    // The handle is empty if the context ends before Configure() has run, and then there is
    // nothing to put back. The provider is restored before the base class ends the context, since
    // the installed one draws on its services.
    if (reporting_) reporting_->saveProvider = std::move(saveProviderBefore_);
    Context::OnEnd();
}

}
