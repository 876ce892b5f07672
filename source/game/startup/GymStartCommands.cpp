/*
 * Holds the steps that bring a gym into play: preparing logic, spawning presenters, loading the
 * save, waiting for the rooms, removing the splash and showing the first windows. Each command
 * does one step and passes its results on through shared objects such as the game, the saver and
 * the analytics. The asynchronous ones end only when their save, rooms or window are done, so
 * whoever awaits them is held up until then. Several do less or nothing outside the main mode.
 */
#include "game/startup/GymStartCommands.h"

#include "game/ads/AdsStandIns.h"
#include "game/configuration/DataTables.h"
#include "game/economy/EconomyStandIns.h"
#include "game/framework/LogicGuard.h"
#include "game/framework/PresenterSpawner.h"
#include "game/legal/IUserLegal.h"
#include "game/offers/OffersStandIns.h"
#include "game/profile/IPlayerProfileManager.h"
#include "game/rooms/IRoomManager.h"
#include "game/rooms/Room.h"
#include "game/saves/LocallySavedData.h"
#include "game/saves/SaveHolder.h"
#include "game/saves/Saver.h"
#include "game/server/ServerStandIns.h"
#include "game/shop/ShopStandIns.h"
#include "game/startup/GymRoads.h"
#include "game/startup/LoadingBudget.h"
#include "game/tutorials/TutorialsStandIns.h"
#include "game/windows/GUIRoot.h"
#include "game/windows/ISplash.h"
#include "game/world/WorldStandIns.h"

namespace Quillfen::Liftora {

namespace {
// The fold runs from left to right, so the order of the types is the order of preparation. A
// component that is not a LogicComponent throws std::bad_cast here.
template <class... Components> void Prepare(Context& gym) {
    (dynamic_cast<LogicComponent&>(gym.Get<Components>()).Prepare(), ...);
}

const char* LoadingEventOf(LoadReason reason) {
    switch (reason) {
    case LoadReason::Friend: return "Visit FriendGym";
    case LoadReason::AfterFriend: return "Return from Friend Loading Duration";
    case LoadReason::Pause: return "Return from Pause Loading Duration";
    default: return "Total Loading Duration";
    }
}
}

void InitStandaloneLogicComponentsCommand::Execute() {
    logicGuard->Init();
    facebookBonusListener->Initialize();
    // In other modes these shared components are not prepared here, while the add-ons below still
    // are.
    if (game->IsInMainMode())
        Prepare<InAppPurchasesProcessor, SpecialOffersProvider, INewsProvider, ShoppingProvider, IWallet, IUserLegal,
                IStorage, IRewarder>(*binder);
    // Comes after the shared components, so in the main mode an add-on finds them prepared.
    installersHolder->PrepareLogic(*binder);
}

void InitPresentersCommand::Execute() { Handle(World::FindFirst<PresenterSpawner>())->AddPresenters(); }

Task<> LaunchGameCommand::ExecuteAsync() {
    GUIRoot::HideWindows();
    const SaveData save = co_await saveHolder->RetreiveAsync().EndWith(this); // a gym that is given up takes none
    performingLoadingStep->Dispatch(LoadingStep::Launching);
    // Everything below builds on the loaded state: the shops are prepared from here on, and logic
    // hears of the start only after both.
    co_await saver->LoadFromSave(save);
    game->isFirstSession = save.IsInitial();
    shop->PrepareShops();
    CameraController::Instance()->SetEnabled(true);

    switchGameState->Dispatch(GameState::Game);
    GameStartedData started{.isInitialSave = save.IsInitial()};
    // Without a result there is no header to read, and the date keeps its default.
    if (save.Result()) started.lastSaveDate = save.Result()->header.saveTimestamp;
    // Logic components learn of the start before the listeners of gameStarted do, so those find
    // the logic already started.
    logicGuard->OnGameStarted(started);
    LoadingBudget::UseInGame();
    gameStarted->Dispatch(save.IsInitial());
}

void SetupAdditionalAdsParametersCommand::Execute() {
    const Handle<Advertisements> advertisements = Advertisements::Instance();
    // There may be no advertisements object at all, and other modes set up nothing for it.
    if (!advertisements || !game->IsInMainMode()) return;
    const int purchases = purchasesProcessor->PurchaseCount();
    analytics->SetInAppsCount(purchases);
    advertisements->SetupAdData(playerProfile->AdverticementsData());
    advertisements->SetupCurLevel(playerProfile->Level());
    advertisements->SetupWallet(&*wallet);
    advertisements->SetupInAppsCount(purchases);
}

void TryUnblockSavesCommand::Execute() {
    // In demo mode none of this happens, so the initial block is not lifted here.
    if (game->IsInDemoMode()) return;
    locallySavedData->EnableAutoSave();
    changeSaveBehaviour->Dispatch(SaveBehaviour::SaveEnabled, SaveBlockingContext::Initial);
    // Asked for last, after the initial block has been lifted, so that it does not stop this save.
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

Task<> WaitForSceneBuildCompletionCommand::ExecuteAsync() {
    constexpr double patience = 30; // of game time, which holds while the window is hidden
    performingLoadingStep->Dispatch(LoadingStep::BuildingRooms);
    const double end = Clock::Current().GameTime() + patience;
    // The rooms are asked before the time is: one that gets ready just past the limit still
    // counts. Starting at game time 100, the step throws on the first frame after 130 with a room
    // unready.
    while (!AreRoomsReady()) {
        if (Clock::Current().GameTime() > end) throw std::runtime_error("a room does not get ready");
        co_await NextFrame();
    }
}

bool WaitForSceneBuildCompletionCommand::AreRoomsReady() const {
    return std::ranges::all_of(roomManager->AllRooms(), [this](const Handle<Room>& room) {
        const Handle<IRoomView> view = roomManager->GetView(room->Type());
        // A room without a view has nothing to build and counts as ready; with no rooms at all the
        // answer is yes.
        return !view || view->IsReady();
    });
}

void RemoveSplashAsyncCommand::Execute() {
    // Failing here leaves the splash up and the watch running, and sends no report.
    if (roads->IsUnderway()) return Fail(); // this gym is being left before it was seen
    splash->Hide();
    // Stopped before the report is made, so the duration does not include the reporting.
    startupWatch->Stop();
    Guard("[Analytics] the report of the loading", [this] { SendLoadingAnalytics(); });
}

void RemoveSplashAsyncCommand::SendLoadingAnalytics() {
    const LoadReason reason = game->GetLoadReason();
    // A visit files the level under another key, which keeps a friend's level apart from the
    // player's own.
    analytics->GameEvent(LoadingEventOf(reason),
                         {{"Duration", startupWatch->ElapsedMilliseconds() / 1000},
                          {reason == LoadReason::Friend ? "Friend level" : "Level", profileManager->Level()}});
}

Task<> ShowSpecialOffersCommand::ExecuteAsync() {
    if (!game->IsInMainMode() || !specialOffers->AnyAvailable() || !GUIRoot::Instance()) co_return;
    specialOffers->FetchPendingOffers(); // the window shows all that there are
    // The wait is set up before the window is asked for, so that its closing cannot slip by in
    // between.
    const Task<> closed = AnyClosed();
    windowRequest->Dispatch(WindowTypes::SpecialOffersWt());
    co_await closed;
}

Task<> WaitForInAppWindowClosedCommand::ExecuteAsync() {
    // If another window or none is in front, the step ends at once.
    if (GUIRoot::Instance()->GetCurrentType() == WindowTypes::InApp()) co_await Closed(WindowTypes::InApp());
}

Task<> ShowAdsStartPopUpCommand::ExecuteAsync() {
    const int startLevel = DataTables::Instance().interstitialAdsConfig.globalSettings.startLevel;
    // The level has to match exactly: with a start level of 5, a player who arrives here at 6 does
    // not get the pop-up.
    if (playerProfile->Level() != startLevel || playerProfile->AlreadyShowAds()) co_return;
    co_await Show(WindowTypes::AdsStartPopUp());
    // Marked after the pop-up and saved on this frame. If the step is given up earlier the pop-up
    // can come again; once saved, it does not.
    playerProfile->SetAlreadyShowAds();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void StartNeededTutorialsCommand::Execute() { logicTutorial->StartNeededSequences(); }

}
