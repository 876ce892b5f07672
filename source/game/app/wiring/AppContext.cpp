/*
 * Builds the context of the program and sets it going. MapBindings binds services first, then maps
 * signals to commands, then lets the add-ons in; Launch prepares texts and reports and dispatches
 * AppStarted. That sequence ends by choosing the usual or the initial one, and a complete reload
 * comes back to the same choice.
 */
#include "game/app/wiring/AppContext.h"

#include "engine/container/Command.h"
#include "engine/files/Folders.h"
#include "engine/files/LogFile.h"
#include "game/app/ProgramCommands.h"
#include "game/app/debug/DebugCommands.h"
#include "game/app/startup/BootCommands.h"
#include "game/app/startup/GymTransitions.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/NetworkCommands.h"
#include "game/app/startup/RefusedFiles.h"
#include "game/app/startup/ReloadCommands.h"
#include "game/app/startup/SaveChoiceCommands.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/Features.h"
#include "game/app/wiring/GameContextInstallersHolder.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/localization/ILocalizationDataProvider.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/services/analytics/TelemetryCommands.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

using namespace Signals;

AppContext::AppContext(AppRoot& root, Addons addons)
    : root_(&root)
    , addons_(std::move(addons)) {}

void AppContext::MapBindings() {
    BindImplicit({""});
    Bind<ICoroutineProvider>("Global").To(*root_).Shared();
    Bind<ICoroutineProvider>().To(*root_); // for the services of this context that ask for no name
    // Must come before ConfigureModuleRouter, which at once asks for LoadingTrouble, a service
    // that the startup feature binds here.
    Features::BindApp(*this);
    ConfigureModuleRouter();
    InstallAddons();
}

void AppContext::Launch() {
    // The loading screen is up, and whatever goes wrong from here on has to be told in the player's words.
    Loc::Instance().Init(Get<ILocalizationDataProvider>(InitialLocalizationDataProvider::Name));
    // The save is read when the provider is called, not now, so a report carries what is stored at
    // that moment. Without a save it gets empty bytes.
    Get<IUserReporting>().saveProvider = [this] {
        return Get<ISaveIoWorker>(SaveOrigin::Local).Read({}).Result().value_or(Bytes());
    };
    Get<IUserReporting>().logProvider = [] { return LogFile::ReadAll(Folders::Persistent()); };
    // Begun before the signal, because ProcessSavesCommand, further down the same start, ties its
    // work to the lifetime of the transition.
    Get<GymTransitions>().TryBegin();
    Get<AppStarted>().Dispatch();
}

void AppContext::ConfigureModuleRouter() {
    // One handler serves all four sequences, so a failed step in any of them is offered for retry
    // in the same way.
    const Delegate<void(StepError)> offerRetry(&Get<LoadingTrouble>(), &LoadingTrouble::OfferRetry);

    // clang-format off
    Map<AppStarted>().OnError(offerRetry).InSequence<
        AskAboutRefusedFiles, // before anybody reads them, or writes anything
        FetchTrustedTimeCommand,
        InitLoggingCommand,
        Optional<StartAndroidPerformanceTuner>,
        CreateOrLoadDeviceIdCommand,
        ActivateSecondaryInitGameObjectsCommand,
        WaitFrameCommand,
        WaitFrameCommand,
        InitAdvertisementsCommand,
        LoadLocallySavedData,
        Optional<StartPreloadingRemoteSave>,
        Optional<InitializeAnalyticsCommand>,
        InitConfigsFetchingCommand,
        Optional<SendTcStringAnalytics>,
        CheckForCorrectStartCommand,
        StartMainSceneLoading,
        SetInitialLocalizationCommand,
        WaitForFetchingRealTimeCommand,
        InitNetworkCommand,
        Optional<InitializeInAppStoreCommand>,
        DecideQualityCommand,
        CheckDebugSettingsCommand,
        SetupGlobalComponentsCommand,
        ApplyFetchedConfigsCommand,
        ChooseStartUpTypeCommand>();

    // Both sequences first finish the scene loading that the sequence before them has started, and
    // differ only in where the save comes from: a choice among the stored ones, or a fresh initial
    // one.
    Map<UsualStartupSequence>().OnError(offerRetry).InSequence<FinishMainSceneLoading, ProcessSavesCommand>();
    Map<InitialStartUpSequence>().OnError(offerRetry).InSequence<FinishMainSceneLoading, PrepareInitialSaveCommand>();

    // The old scene is unloaded and the SaveHolder cleared before loading starts again, so that
    // the new choice does not meet the save of the last game. The identity, the network and the
    // other steps of AppStarted are not repeated.
    Map<ReloadGameCompletely>().OnError(offerRetry).InSequence<
        BeginTransitionCommand,
        Optional<StartAptCompleteReloadRecording>,
        ShowSplashCommand,
        LogOutFromSessionCommand,
        UnloadMainSceneCommand,
        ClearSaveHolderCommand,
        RefillDroppedConfigsCommand,
        SwitchToMainModeCommand,
        StartMainSceneLoading,
        ChooseStartUpTypeCommand>();
    // clang-format on

    Map<RemoveSplash>().To<RemoveSplashCommand>();
    Map<QuitFromApp>().To<QuitCommand>();
    Map<SetGameObjectActiveStateByTag>().To<SetGameObjectActiveStateByTagCommand>();
    Map<ContactSupportRequest>().To<ContactSupportCommand>();
}

void AppContext::InstallAddons() {
    // The add-ons are moved out of the member, which is not to be used afterwards. Binding comes
    // before the Get below, which installs them into this context.
    Bind<GameContextInstallersHolder>().To(Make<GameContextInstallersHolder>(std::move(addons_))).Shared();
    Get<GameContextInstallersHolder>().InstallApplication(*this);
}

}
