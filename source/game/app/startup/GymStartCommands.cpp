/*
 * Takes a gym from bare logic to play. Logic components are prepared first, because the save is
 * then loaded into them; after that the game state switches and GameStarted goes out. Separate
 * steps enable saving, wait for the rooms, remove the splash and show the opening windows. The
 * injected Game is the shared guide: its mode decides whether purchases, advertising and offers
 * take part, and its load reason names the loading report.
 */
#include "game/app/startup/GymStartCommands.h"

#include "game/app/startup/GymTransitions.h"
#include "game/app/startup/LoadingBudget.h"
#include "game/app/startup/RefusedFiles.h"
#include "game/app/wiring/Features.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/framework/PresenterSpawner.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/friends/FacebookBonusListener.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/EconomyEventsRouters.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/services/legal/IUserLegal.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/ui/loading/ISplash.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
// The comma fold runs left to right, so components are prepared in the order of the template
// arguments. The cast is needed because services are asked for by interface; one that is not a
// LogicComponent makes it throw std::bad_cast.
template <class... Components> void Prepare(Context& gym) {
    (dynamic_cast<LogicComponent&>(gym.Get<Components>()).Prepare(), ...);
}

const char* LoadingEventOf(LoadReason reason) {
    switch (reason) {
    case LoadReason::Friend: return "Visit FriendGym";
    case LoadReason::AfterFriend: return "Return from Friend Loading Duration";
    default: return "Total Loading Duration";
    }
}
}

void InitStandaloneLogicComponentsCommand::Execute() {
    logicGuard->Init();
    facebookBonusListener->Initialize();
    // The order of this list is also the order of saving, so moving a name changes more than the
    // start.
    if (game->IsInMainMode())
        Prepare<InAppPurchasesProcessor, SpecialOffersProvider, INewsProvider, ShoppingProvider, IWallet, IUserLegal,
                IStorage, IRewarder>(*binder);
    installersHolder->PrepareLogic(*binder);
    // This runs in every mode, unlike the list above; the mode is handed on so that features can
    // differ by it.
    Features::PrepareLogic(*binder, game->Mode());
}

void InitPresentersCommand::Execute() { World::FindFirst<PresenterSpawner>()->AddPresenters(); }

Task<> LaunchGameCommand::ExecuteAsync() {
    GUIRoot::HideWindows();
    const SaveData save = co_await saveHolder->RetreiveAsync().EndWith(this); // a gym that is given up takes none
    performingLoadingStep->Dispatch(LoadingStep::Launching);
    // Loading is awaited before the shops, the state switch and the start signals, so that none of
    // them works on logic still without its save.
    co_await saver->LoadFromSave(save);
    game->isFirstSession = save.IsInitial();
    shop->PrepareShops();
    CameraController::Instance()->SetEnabled(true);

    switchGameState->Dispatch(GameState::Game);
    GameStartedData started{.isInitialSave = save.IsInitial()};
    // Without a loaded result there is no header to read, and lastSaveDate keeps its default.
    if (save.Result()) started.lastSaveDate = save.Result()->header.saveTimestamp;
    logicGuard->OnGameStarted(started);
    if (game->IsInMainMode()) logicGuard->ReportIdle();
    // Replaces the startup budget that CheckForCorrectStartCommand has set.
    LoadingBudget::UseInGame();
    // Sent last, so that listeners find the save loaded, the shops prepared, the camera enabled
    // and the state switched.
    gameStarted->Dispatch(save.IsInitial());
}

void SetupAdditionalAdsParametersCommand::Execute() {
    const Handle<Advertisements> advertisements = Advertisements::Instance();
    if (!advertisements || !game->IsInMainMode()) return;
    // Counted once, so that analytics and advertisements get the same number.
    const int purchases = purchasesProcessor->PurchaseCount();
    analytics->SetInAppsCount(purchases);
    advertisements->SetupAdData(playerProfile->AdverticementsData());
    advertisements->SetupCurLevel(playerProfile->Level());
    advertisements->SetupWallet(&*wallet);
    advertisements->SetupInAppsCount(purchases);
}

void TryUnblockSavesCommand::Execute() {
    // In demo mode the initial block on saving stays, and no save is requested.
    if (game->IsInDemoMode()) return;
    refusedFiles->GiveUp();
    locallySavedData->EnableAutoSave();
    changeSaveBehaviour->Dispatch(SaveBehaviour::SaveEnabled, SaveBlockingContext::Initial);
    // The request follows the unblocking, since one made before it would meet the block still in
    // place.
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

Task<> WaitForSceneBuildCompletionCommand::ExecuteAsync() {
    constexpr double patience = 30; // of game time, which holds while the window is hidden
    performingLoadingStep->Dispatch(LoadingStep::BuildingRooms);
    const double end = Clock::Current().GameTime() + patience;
    // Readiness is checked before the clock, so a gym that is already built costs no frame, and
    // one that gets ready late but before the check still passes. Started at 100, the wait fails
    // on the first unready check after 130.
    while (!AreRoomsReady()) {
        if (Clock::Current().GameTime() > end) throw std::runtime_error("a room does not get ready");
        co_await NextFrame();
    }
}

bool WaitForSceneBuildCompletionCommand::AreRoomsReady() const {
    // A room without a view has nothing to build and counts as ready; with no rooms at all the
    // answer is also true.
    return std::ranges::all_of(roomManager->AllRooms(), [this](const Handle<Room>& room) {
        const Handle<IRoomView> view = roomManager->GetView(room->Type());
        return !view || view->IsReady();
    });
}

void RemoveSplashAsyncCommand::Execute() {
    splash->Hide();
    startupWatch->Stop();
    // The report is guarded so that a failure in it does not keep the transition below from
    // arriving.
    Guard("[Analytics] the report of the loading", [this] { SendLoadingAnalytics(); });
    transitions->Arrive();
}

void RemoveSplashAsyncCommand::SendLoadingAnalytics() {
    // The reason picks both the event name and the level's key, so visits to friends stay apart
    // from loads of the player's own gym.
    const LoadReason reason = game->GetLoadReason();
    analytics->GameEvent(LoadingEventOf(reason),
                         {{"Duration", startupWatch->ElapsedMilliseconds() / 1000},
                          {reason == LoadReason::Friend ? "Friend level" : "Level", profileManager->Level()}});
}

Task<> ShowSpecialOffersCommand::ExecuteAsync() {
    // The window root is tested as well, because without it there is nowhere to show the offers.
    if (LocalDebugData::NoPromoMode || !game->IsInMainMode() || !specialOffers->AnyAvailable() || !GUIRoot::Instance())
        co_return;
    specialOffers->FetchPendingOffers(); // the window shows all that there are
    co_await Show(WindowTypes::SpecialOffersWt());
}

/*  A player who has not bought in the end is back at the offer, and wants to be done with that first.  */
Task<> WaitForInAppWindowClosedCommand::ExecuteAsync() {
    // Any other current window ends the step at once. Once the wait has begun, it lasts until no
    // window is up, not just until the purchase window closes.
    if (GUIRoot::Instance()->GetCurrentType() != WindowTypes::InApp()) co_return;
    while (PlayerActivity::IsAnyWindowUp()) co_await NextFrame();
}

Task<> ShowAdsStartPopUpCommand::ExecuteAsync() {
    if (!game->IsInMainMode() || !advertisements->CanShowInterstitials()) co_return;
    const int startLevel = DataTables::Instance().interstitialAdsConfig.globalSettings.startLevel;
    // The start level itself is enough: with 5 configured, level 4 returns here and level 5 goes
    // on.
    if (playerProfile->Level() < startLevel || playerProfile->AlreadyShowAds()) co_return;
    co_await Show(WindowTypes::AdsStartPopUp());
    // Marked and saved only after the window has been awaited, so a game that ends while it is up
    // will show it again.
    playerProfile->SetAlreadyShowAds();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void StartNeededTutorialsCommand::Execute() { logicTutorial->StartNeededSequences(); }

}
