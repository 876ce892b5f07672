#include "game/app/wiring/AppContext.h"

#include "engine/Facts.h"
#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "game/app/ProgramCommands.h"
#include "game/app/startup/BootCommands.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/NetworkCommands.h"
#include "game/app/startup/ReloadCommands.h"
#include "game/app/startup/SaveChoiceCommands.h"
#include "game/app/startup/StartupStandIns.h"
#include "game/app/wiring/AppRoot.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/ConfigurableProvider.h"
#include "game/core/config/Constraints.h"
#include "game/core/config/FeaturesTester.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/SavesStandIns.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/AppSettingsData.h"
#include "game/core/state/IDateTime.h"
#include "game/features/tutorials/TutorialsStandIns.h"
#include "game/gym/equipment/EquipmentStandIns.h"
#include "game/gym/rooms/GymSignals.h"
#include "game/player/profile/ProgressSignals.h"
#include "game/services/ads/AdsStandIns.h"
#include "game/services/analytics/AnalyticsStandIns.h"
#include "game/services/analytics/TelemetryCommands.h"
#include "game/services/legal/LegalStandIns.h"
#include "game/services/server/ServerStandIns.h"
#include "game/services/social/SocialSignals.h"
#include "game/shop/offers/OffersStandIns.h"
#include "game/ui/input/TouchSignals.h"
#include "game/ui/loading/OverlayUi.h"
#include "game/ui/loading/SplashWithTips.h"
#include "platform/analytics/LoggedAnalytics.h"
#include "platform/configuration/FolderConfiguration.h"
#include "platform/time/DeviceTrustedTime.h"

namespace Quillfen::Liftora {

using namespace Signals;

AppContext::AppContext(AppRoot& root, Addons addons)
    : root_(&root)
    , addons_(std::move(addons)) {}

void AppContext::MapBindings() {
    BindSignals();
    BindCore();
    BindPlatformSpecificStuff();
    BindRemoteConfiguration();
    BindSaves();
    BindServer();
    BindFeatures();
    ConfigureModuleRouter();
    InstallAddons();
}

void AppContext::Launch() {
    // The loading screen is up, and whatever goes wrong from here on has to be told in the player's words.
    Loc::Instance().Init(Get<ILocalizationDataProvider>(InitialLocalizationDataProvider::Name));
    Get<IUserReporting>().saveProvider = [this] {
        return New<ISaveIoWorker>(SaveOrigin::Local)->Read({}).Result().value_or(Bytes());
    };
    Get<GymTransitions>().TryBegin();
    Get<AppStarted>().Dispatch();
}

// ------------------------------------------------------------------------------------------------------------ sequences

void AppContext::ConfigureModuleRouter() {
    const Delegate<void(StepError)> offerRetry(&Get<LoadingTrouble>(), &LoadingTrouble::OfferRetry);

    // clang-format off
    Map<AppStarted>().OnError(offerRetry).InSequence<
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

    Map<UsualStartupSequence>().OnError(offerRetry).InSequence<FinishMainSceneLoading, ProcessSavesCommand>();
    Map<InitialStartUpSequence>().OnError(offerRetry).InSequence<FinishMainSceneLoading, PrepareInitialSaveCommand>();

    Map<ReloadGameCompletely>().OnError(offerRetry).InSequence<
        BeginTransitionCommand,
        Optional<StartAptCompleteReloadRecording>,
        ShowSplashCommand,
        LogOutFromSessionCommand,
        UnloadMainSceneCommand,
        ClearSaveHolderCommand,
        SwitchToMainModeCommand,
        StartMainSceneLoading,
        ChooseStartUpTypeCommand>();
    // clang-format on

    Map<RemoveSplash>().To<RemoveSplashCommand>();
    Map<QuitFromApp>().To<QuitCommand>();
    Map<SetGameObjectActiveStateByTag>().To<SetGameObjectActiveStateByTagCommand>();
    Map<ContactSupportRequest>().To<ContactSupportCommand>();
    Map<InjectShufflableSignal>().To<InjectShufflableCommand>();
    Map<RemoveShufflableSignal>().To<RemoveShufflableCommand>();
}

// ------------------------------------------------------------------------------------------------------------- services

void AppContext::BindSignals() {
    BindImplicit({""});
    BindEachShared<ApplicationPausedSignal, ApplicationFocusSignal, QuitFromApp, ContactSupportRequest>();
    BindEachShared<GameSceneLoaded, LogicComponentStartedSignal, SwitchGameState, PerformingLoadingStep>();
    BindEachShared<ReloadGameCompletely, ReloadGym, SwitchToAnotherGym, RestoreLiftora, ChangeSaveBehaviour>();
    BindEachShared<TimerElapsed, DisableTimeAntiCheat, SendLevelUpAnalytics, SelectPersonSignal>();
    BindEachShared<UserTouchedScreen, UserTappedOnScreen, CancelButtonPressed>();
    BindEachShared<SwitchGlobalViewSignal, ChangeHudVisibilitySignal>();
    BindEachShared<NetworkStatusChanged, ReportNetworkStatus, NewsUpdated>();
    BindEachShared<SocialNetworkStateChanged, SocialFriendsUpdated, FriendsExpired, FollowerChanged, GymLiked>();
    BindEachShared<IapStoreInitComplete, PurchaseFailed, InAppTransactionFailed, InAppTransactionSuccessful>();
    BindEachShared<AddOverheadButtonToSkipAll, RemoveOverheadButtonFromSkipAll>();
    BindEachShared<InjectShufflableSignal, RemoveShufflableSignal, ShufflableListChangedSignal>();
}

void AppContext::BindCore() {
    BindEachShared<Game, GymOwner, ResettableDeviceId>();
    BindEachShared<StartupWatch, StartupType, MainSceneLoader, GymTransitions, LoadingTrouble>();
    Bind<IDateTime>().To<RealDateTime>().Shared();
    Bind<ICoroutineProvider>("Global").To(*root_).Shared();
    Bind<ICoroutineProvider>().To(*root_); // for the services of this context that ask for no name
    Bind<SignalScheduler>("Global").Shared();

    Bind<ISplash>().To<SplashWithTips>().Shared();
    Bind<IConflictView>().To<OverlayConflictView>().Shared();
    Bind<IModalConfirmWindow>().To<OverlayConfirmWindow>().Shared();

    const Handle initialTexts = World::FindFirst<InitialLocalizationDataProvider>();
    Bind<ILocalizationDataProvider>(InitialLocalizationDataProvider::Name).To(*initialTexts).Shared();
    Bind<ILocalizationDataProvider>(DataTablesLocalizationDataProvider::Name)
        .To<DataTablesLocalizationDataProvider>()
        .PerRequest()
        .Shared();
}

void AppContext::BindPlatformSpecificStuff() {
    Bind<Platform, IStoreOpener, ISocialNetworksProvider, IOfferWallKeyProvider>().Shared();
    Bind<IIapStore, IOnlineServices>().To<LocalStore>().Shared();
    Bind<ITrustedTime>().To<DeviceTrustedTime>().Shared();
    Bind<IAdsMediation>().To<HouseAds>().Shared();
    Bind<IAnalyticsService>().To<LoggedAnalytics>().Shared();
    Bind<IAnalytics>().To<AnalyticsManager>().Shared();
    Bind<IUserReporting>().To<UserReporting>().Shared();
    BindEachShared<AndroidPerformanceTunerWrapper, DeviceId>();
}

void AppContext::BindRemoteConfiguration() {
    Bind<DataTables>().To(DataTables::Instance()).Shared();
    Bind<IAbTester>().To<FeaturesTester>().Shared();
    Bind<Constraints>().Shared();

    Bind<IConfigurableProvider>().To<ConfigurableProvider>();
    BindEach<ConfigFetcher, ConfigTypeFiller>();
    const AppSettingsData* const settings = FindSettings<AppSettingsData>();
    if (settings ? settings->useRemoteConfig : !Facts::Current().isDebugBuild)
        Bind<IRemoteConfiguration>().To(Make<FolderConfiguration>(Folders::Persistent() / "configuration"));
}

void AppContext::BindSaves() {
    BindEachShared<LocallySavedData, SaveHolder, SavePipeline, SaveInMemory>();
    Bind<ILocalDataSaver>().To<PersistentLocalDataSaver>().Shared();
    Bind<ISaveIoWorker>(SaveOrigin::Local).To<LocalSaveWorker>().PerRequest().Shared();
    Bind<ReplyingServerSaveWorker, ISaveIoWorker>(SaveOrigin::Remote).Shared();
    Bind<ISaveIoWorker>(SaveOrigin::Friend).To<FriendSaveIoWorker>().PerRequest().Shared();
    Bind<ISavePacker>().To<SavePacker>().PerRequest().Shared();
    Bind<ISaveConverter>().To<SaveConverter>().PerRequest().Shared();
    Bind<ISaveParser>().To<SaveParser>().Shared();
    Bind<ISaveInjector>().To<SaveInjector>().Shared();

    Bind<IAutoConflictSolver>().To<AutoConflictSolver>().PerRequest();
    Bind<IManualConflictSolver>().To<ManualConflictSolver>().PerRequest();
    Bind<ISocialConflictSolver>().To<ManualSocialConflictSolver>().PerRequest();
}

void AppContext::BindServer() {
    Bind<IServerApi>().To<ServerApi>().Shared();
    Bind<XNetworkCore, INetworkStatusChecker>().Shared();
    Bind<ISocialManager>().To<SocialManager>().Shared();
    Bind<IFriendsManager>().To<NetworkFriendsManager>().Shared();
    BindEachShared<Session, LocalNetworkData, LocalNewsProvider, AvatarLoader>();
}

void AppContext::BindFeatures() {
    Bind<Equipment, IEquipmentInfo>().PerRequest().Shared();
    Bind<TutorialStateProvider, ITutorialStateProvider, ITutorialRunningProvider>().Shared();
    Bind<IShufflableOfferListProvider>().To<ShufflableOfferListProvider>().Shared();
    BindEachShared<TutorialSharedState, OfferWallRewarder, LegalDataProvider, SkipAllIAutoCollectFeature>();
}

void AppContext::InstallAddons() {
    Bind<GameContextInstallersHolder>().To(Make<GameContextInstallersHolder>(std::move(addons_))).Shared();
    Get<GameContextInstallersHolder>().InstallApplication(*this);
}

}
