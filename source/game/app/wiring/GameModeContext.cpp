#include "game/app/wiring/GameModeContext.h"

#include "game/app/startup/BootCommands.h"
#include "game/app/startup/GymStartCommands.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/NetworkCommands.h"
#include "game/app/startup/ReloadCommands.h"
#include "game/app/startup/StartupStandIns.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/framework/NextDayDetector.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/framework/SignalWrapper.h"
#include "game/core/saves/SaveScheduler.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/SavesStandIns.h"
#include "game/core/saves/WriteSaveCommand.h"
#include "game/features/career/CareerStandIns.h"
#include "game/features/juicebar/JuiceBarStandIns.h"
#include "game/features/levelup/LevelUpCommands.h"
#include "game/features/quests/QuestSignals.h"
#include "game/features/quests/QuestTypesRegistry.h"
#include "game/features/sport/CenterCameraOnSportEquip.h"
#include "game/features/sport/SportStandIns.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialsStandIns.h"
#include "game/gym/equipment/EquipmentStandIns.h"
#include "game/gym/map/GameZone.h"
#include "game/gym/persons/PersonsStandIns.h"
#include "game/gym/rooms/GymSignals.h"
#include "game/gym/rooms/RoomsStandIns.h"
#include "game/gym/world/WorldStandIns.h"
#include "game/player/economy/EconomyStandIns.h"
#include "game/player/profile/ProfileStandIns.h"
#include "game/player/profile/ProgressSignals.h"
#include "game/services/ads/AdsStandIns.h"
#include "game/services/analytics/AnalyticsStandIns.h"
#include "game/services/analytics/TelemetryCommands.h"
#include "game/services/legal/LegalStandIns.h"
#include "game/services/notifications/NotificationsStandIns.h"
#include "game/services/server/ServerStandIns.h"
#include "game/services/social/SocialSignals.h"
#include "game/shop/offers/OffersStandIns.h"
#include "game/ui/input/InteractionHub.h"
#include "game/ui/input/Selector.h"
#include "game/ui/windows/WindowsStandIns.h"

namespace Quillfen::Liftora {

using namespace Signals;

GameModeContext::GameModeContext(GameModeRoot& root)
    : root_(&root) {}

void GameModeContext::MapBindings() {
    BindSignals();
    BindCore();
    BindEconomy();
    BindGym();
    BindQuests();
    BindShopping();
    BindScenarios();
    BindAnalytics();
    BindGameZones();
    MapStart();
    MapTransitions();
    MapPlay();
    if (Get<Game>().IsInMainMode())
        BindMainMode();
    else
        BindDemoMode();
    Get<GameContextInstallersHolder>().InstallGym(*this);
    CoupleSelections();
    Configure();
}

// ------------------------------------------------------------------------------------------------------------ sequences

// clang-format off
void GameModeContext::MapStart() {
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
}

void GameModeContext::MapTransitions() {
    const Delegate<void(StepError)> offerRestart(&Get<LoadingTrouble>(), &LoadingTrouble::OfferRestart);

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

    Map<RestoreLiftora>().OnError(offerRestart).InSequence<
        BeginReturnCommand,
        Optional<StartAptLoadFriendRecording>,
        ShowSplashCommand,
        RestoreSaveCommand,
        UnloadMainSceneCommand,
        SwitchToMainModeCommand,
        StartMainSceneLoading,
        FinishMainSceneLoading>();

    Map<ReloadGym>().OnError(offerRestart).InSequence<
        BeginTransitionCommand,
        Optional<StartAptLoadFromBackgroundRecording>,
        ReloadLiftoraCommand,
        SignalWrapper<RestoreLiftora>>();

    Map<RemoveSplash>().To<RemoveSplashCommand>();
}
// clang-format on

void GameModeContext::MapPlay() {
    Map<SaveReady>().To<WriteSaveCommand>();
    Map<ResetAccount>().To<ResetAccountCommand>();
    Map<SwitchGlobalViewSignal>().To<SetHudGlobalViewModeCommand>();
    Map<SendLevelUpAnalytics>().To<CollectLevelUpAnalyticsDataCommand>();
    Map<InitialTutorialsFinished>().EndsWithContext().InSequence<ShowSpecialOffersCommand>();

    Map<TryToBuyDecorOrEquipSignal>().EndsWithContext().InSequence<TryToBuyItemCommand>();
    Map<TryToBuySportEquipSignal>().EndsWithContext().InSequence<CenterCameraOnSportEquip, TryToBuyItemCommand>();
    Map<TryToBuySportResourceSignal>().To<TryToBuySportResourceCommand>();
    Map<TryToSkipSportResourceSignal>().To<TryToSkipSportResourceCommand>();
    Map<TryToBuyInGameOffer>().To<TryToBuySpecialOfferCommand>();
    Map<TryToBuyInAppItem>().To<TryToBuyInAppItemCommand>();
    Map<TryToBuyInAppItemSilently>().To<TryToBuyInAppItemSilentlyCommand>();
    Map<InAppTransactionSuccessful>().To<OpenIapSuccessfullWindowIfItDoesntExist>();
    Map<PurchaseFailed>().To<PurchaseFailedCommand>();
}

void GameModeContext::OnStartError(StepError error) {
    const bool isBeingTakenDown = Get<Game>().State() == GameState::Reloading;
    if (!isBeingTakenDown) Get<LoadingTrouble>().OfferRestart(std::move(error));
}

// ------------------------------------------------------------------------------------------------------- in either mode

void GameModeContext::BindSignals() {
    BindImplicit({"Quillfen.Liftora.Core.Wiring", "Quillfen.Liftora.Data.Leaderboards",
                  "Quillfen.Liftora.View.UI.GlobalView.Zones", "Quillfen.Liftora.Signals", "Quillfen.Liftora.Estate",
                  "Quillfen.Liftora.Quests", "Quillfen.Liftora.DailyQuests", "Quillfen.Liftora.IAP",
                  "Quillfen.Liftora.Shop.Items"});
    BindEach<GameStarted, GameModeContextRemoved, NewDayStarted, InitialTutorialsFinished>();
    BindEach<SaveRequested, TransactionalSaveRequested>();
    BindEach<LevelUpSignal, AccountValueChanged, LootboxOpened, UserSpentSomething, UserGainedSomething>();
    BindEach<SelectableSelectionChanged, UsesExerciseSignal, TrainerChangedNameSignal, RepairStepSignal>();
    BindEach<ItemBought, SpecialOfferStateChanged>();
    BindEach<RefreshMessages, FixHelpRequested, FixHelpProvided, FixHelpRequestShared>();
}

void GameModeContext::BindCore() {
    Bind<ICoroutineProvider>().To(*root_);
    Bind<SignalScheduler>("Game").To<GameSignalsScheduler>();
    BindEach<NextDayDetector, Selector, InteractionHub>();
    Bind<LogicGuard, IPersistentsProvider>();
    Bind<ISaver>().To<Saver>();
    Bind<ISocialConflictSolver>().To<ManualSocialConflictSolver>().PerRequest();

    Bind<IModalDialog>().To<ModalDialog>();
    Bind<IWindowPrefabProvider>().To<WindowPrefabProvider>();
    Bind<IUnlockImageProvider>().To<UnlockImageProvider>();

    Bind<INewsProvider>().To<NewsProvider>();
    BindEach<Messaging, FacebookBonusListener, LogicAdvertisements>();
}

void GameModeContext::BindEconomy() {
    Bind<IWallet>().To<Wallet>();
    Bind<ICachedWallet>().To<CachedWallet>();
    Bind<IAccountFactory>().To<InjectingAccountFactory>();
    Bind<IRewarder>().To<Rewarder>();
    Bind<IRewardDataFactory>().To<RewardDataFactory>();
    Bind<IVisualRewarder>().To<VisualRewarder>();
    Bind<ILootboxGenerator>().To<LootboxGenerator>();
}

void GameModeContext::BindGym() {
    Bind<IRoomFactory>().To<RoomFactory>();
    Bind<IRoomActivator>().To<RoomActivator>().PerRequest();
    Bind<RoomActivator>().PerRequest();
    Bind<EquipmentRegistry, IEquipmentSubscription>();
    BindEach<RoomCapacity, ExerciseEquipSelector, GlobalViewData>();

    Bind<IOfflineTrainingProvider>().To<OfflineTrainerFactory>().PerRequest();
    Bind<IWorldPositionGetter>().To<WorldPositionGetter>();
    Bind<ILookAtPositionGetter>().To<LookAtPositionGetter>();
    Bind<ISpawnPositionGetter>().To<SpawnPositionGetter>();
    BindEach<WorldPositionGetterFactory, LookAtPositionGetterFactory, SpawnPositionGetterFactory>();
    BindEach<PersonFactory, LogicTrainers, LogicJuiceBar, LogicSportAgency, LogicSportsmen>();
}

namespace {
template <class Logic, class Data> void BindSignalsOfQuest(Context& gym) {
    gym.BindEach<QuestCompleted<Logic, Data>, QuestClaimed<Logic, Data>, QuestSeen<Logic, Data>,
                 QuestTimeRunOut<Logic, Data>>();
}
}

void GameModeContext::BindQuests() {
    BindEach<LogicQuests, LogicRankAchievements>();
    BindEach<VisitorQuestsManager, DailyQuestManager, JuiceQuestManager, DailyBonusLogic>();
    Bind<IQuestTypesRegistry>().To<SimpleQuestTypesRegistry>().PerRequest();
    Bind<IDailyQuestGenerator>().To<DailyQuestGenerator>().PerRequest();
    Bind<IDailyQuestsTimeOutProvider>().To<DailyQuestsTimeOutProvider>().PerRequest();
    BindEach<RewardModifiersFactory<VisitorQuestLogic>, RewardModifiersFactory<JuiceQuestLogic>,
             RewardModifiersFactory<DailyQuest>>();

    BindSignalsOfQuest<VisitorQuestLogic, VisitorQuestData>(*this);
    BindSignalsOfQuest<DailyQuest, DailyQuestData>(*this);
    BindSignalsOfQuest<JuiceQuestLogic, JuiceQuestData>(*this);
    BindSignalsOfQuest<SingleSportLaneQuest, SportLaneQuestData>(*this);
    Bind<DailyQuestReplaced>();
}

void GameModeContext::BindShopping() {
    Bind<ShoppingProvider>();
    Bind<ICashier>().To<Cashier>();
    Bind<InAppPurchasesProcessor, IShopPurchaseProtocol<InAppItem>>();
    Bind<IInAppModifierProvider>().To<InAppModifierProvider>();
    Bind<ISkipStrategy>().To<DefaultSkipStrategy>();
    Bind<ISkipAllFeature>().To<SkipAllFeature>();
}

void GameModeContext::BindScenarios() {
    BindEach<LogicTutorial, CutScenesDirector>();
    Bind<ITutorialsProvider, ICutScenesProvider>().To<ResourcesScenarioProvider>();
    Bind<IScenarioRunner>().To<ScenarioRunner>();
}

void GameModeContext::BindAnalytics() { BindEach<SpendingEventsRouter, SocialEventsRouter, LootboxEventsRouter>(); }

void GameModeContext::BindGameZones() {
    Bind<ZoneInfoProvider>(GameZone::JuiceBar).To<JuiceBarZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::Gym).To<GymZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::SportAgency).To<SportAgencyZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::ProSportClub).To<SportClubZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::Storage).To<StorageZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::Hq).To<HqZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::FootballStadium).To<FootballStadiumZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::TennisStadium).To<TennisStadiumZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::BeachVolleyball).To<BeachVolleyballZoneInfoProvider>();
    Bind<ZoneInfoProvider>(GameZone::MailBox).To<MailBoxZoneInfoProvider>();
}

/*  The player has a guest or a persona selected, never both.  */
void GameModeContext::CoupleSelections() {
    Get<ILogicPersonManager>().characterSelectionEvent.Add(this, [this](int, bool isSelected, bool) {
        if (isSelected) Get<Selector>().Deselect<PersonaSelectionType>();
    });
    Get<SelectableSelectionChanged>().AddListener(this, [this](const Handle<ISelectable>&, bool isSelected) {
        if (isSelected) Get<ILogicPersonManager>().SelectCharacterRequest(Constants::InvalidId);
    });
}

void GameModeContext::Configure() {
    Get<IStorage>().SetOverCapActivator([this] { return Get<LogicTutorial>().IsAnyBlockingTutorialRunning(); });

    reporting_ = &Get<IUserReporting>();
    saveProviderBefore_ = std::exchange(reporting_->saveProvider, [this] {
        const std::string text = Get<ISaveParser>().ToJson(Get<ISaver>().CreateSave().Result().value()).Write();
        return Bytes(text.begin(), text.end());
    });
}

void GameModeContext::OnEnd() {
    if (reporting_) reporting_->saveProvider = std::move(saveProviderBefore_);
    Context::OnEnd();
}

// ------------------------------------------------------------------------------------------------------------- by mode

void GameModeContext::BindMainMode() {
    Bind<ISaveScheduler>().To<SaveScheduler>();
    Bind<ISportShopOpener>().To<OpenSportShopWhenEquipmentSelected>();
    BindEach<SportLaneQuestLogic, SportsmanTrainingLogic, LogicNotifications, OffersReadySignal>();
    Bind<SpecialOffersProvider, IOffersProvider>();
    Bind<IPersonManager, ILogicPersonManager, IQueueManager>().To<LogicPersonManagerGame>();
    Bind<IPlayerProfileManager, ILogicPlayerProfile>().To<LogicPlayerProfileGame>();
    Bind<IEquipmentManager, IShopPurchaseProtocol<EstateShopItem>>().To<EquipmentManagerGame>();
    Bind<IRoomManager>().To<LogicRoomManagerGame>();
    Bind<IUserLegal>().To<UserLegal>();
    Bind<IStorage>().To<Storage>();

    // clang-format off
    Map<LevelUpSignal>().EndsWithContext().InSequence<
        ShowLevelUpWindowCommand,
        WaitFrameCommand,
        TryShowRateUsWindowCommand,
        WaitFrameCommand,
        CheckForAvailableOffersCommand,
        WaitFrameCommand,
        WaitForInAppWindowClosedCommand,
        StartNeededTutorialsCommand>();
    // clang-format on
    Map<ExerciseSkipRequested>().To<SkipExerciseCommand>();
}

void GameModeContext::BindDemoMode() {
    Bind<ISaveScheduler>().To<DemoModeSaveScheduler>();
    Bind<ISportShopOpener>().To<NonFunctionalSportShopOpener>();
    Bind<IOffersProvider>().To<SpecialOffersEmptyStub>();
    Bind<IPersonManager, ILogicPersonManager, IQueueManager>().To<LogicPersonManagerDemo>();
    Bind<IPlayerProfileManager, ILogicPlayerProfile>().To<LogicPlayerProfileDemo>();
    Bind<IEquipmentManager>().To<EquipmentManagerDemo>();
    Bind<IRoomManager>().To<LogicRoomManagerDemo>();
    Bind<IUserLegal>().To<UserLegalStub>();
    Bind<IStorage>().To<StorageStub>();
}

}
