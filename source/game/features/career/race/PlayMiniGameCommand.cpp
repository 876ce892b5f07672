/*
 * Loads the race's scene beside the gym, which is hidden meanwhile, waits for the talent's place
 * and then puts the gym back. ExecuteAsync leads from step to step, and as its waits span frames
 * it asks again after them whether the gym is being left, before it touches the gym. A race that
 * cannot be prepared or paid for goes straight to ReturnToGym. A reload during the race takes
 * another way out, through the hook that RunRace sets. holdsGame_ ties the game's isInMiniGame to
 * the one command that raised it.
 */
#include "game/features/career/race/PlayMiniGameCommand.h"

#include "engine/drawing/Camera.h"
#include "game/core/audio/Music.h"
#include "game/core/state/Game.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/race/MiniGameReward.h"
#include "game/features/career/race/MiniGameView.h"
#include "game/features/tutorials/IPresentationTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/services/analytics/AndroidPerformanceTunerWrapper.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/loading/ISplash.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

Task<> PlayMiniGameCommand::ExecuteAsync() {
    // The event map has spent the energy in this same frame, so no save lacks it yet. It comes back now and is spent at
    // the start line: a race that never begins costs none.
    Careerist& careerist = *options().careerist;
    // With a cost of 5, the 5 come back here and TrySpend takes them again once the scene is
    // ready.
    const int energy = options().event->config.energyCost;
    careerist.Energy().Add(energy);
    careerist.RequestSave();
    // A second race is refused before holdsGame_ is set, so the end of this command leaves the
    // flag of the running race alone.
    if (game->isInMiniGame) co_return;
    game->isInMiniGame = holdsGame_ = true;

    co_await SetSplash(true);
    if (IsGymBeingLeft()) co_return;
    performanceTuner->StartLoadingRunningScene();
    SetGymShown(false);
    co_await ShowProgressOf(World::Current().Load(options().scene));
    if (IsGymBeingLeft()) co_return;
    const Handle<MiniGameView> view = PrepareScene();
    performanceTuner->StopCurrentLoadingOp();
    // The order matters: without a view nothing is spent. Either failure still has to walk back,
    // because the gym is hidden by now.
    if (!view || !careerist.Energy().TrySpend(energy)) co_return co_await ReturnToGym();
    careerist.RequestSave();

    const int place = co_await RunRace(view);
    // Place 0 pays nothing and skips ReturnToGym. On a reload, UnloadAndRestoreGameState shows the
    // gym and releases the game instead.
    if (place < 1) co_return;
    const int xp = options().event->GetXpRewardForPlace(place, options().showTutorial);
    // Recorded before the way back, so that leaving the gym during the unloading does not lose the
    // result.
    const MiniGameResultVO result = rewards->Record(options(), place, xp);
    miniGameComplete->Dispatch({options().careerist, options().scene, options().level, place, 0, xp});
    co_await ReturnToGym();
    if (!IsGymBeingLeft()) rewards->Offer(result, careerist, *options().event); // else the next start does
}

bool PlayMiniGameCommand::IsGymBeingLeft() const { return !game->HasStarted(); }

Task<> PlayMiniGameCommand::SetSplash(bool isShown) {
    // Raised before Show or Hide is called: if the callback came at once and the flag went up
    // after it, the loop would not end.
    isSplashMoving_ = true;
    const Delegate<void()> arrived(this, [this] { isSplashMoving_ = false; });
    if (isShown) splash->UpdateProgress(0);
    isShown ? splash->Show(arrived) : splash->Hide(arrived);
    while (isSplashMoving_) co_await NextFrame();
}

Task<> PlayMiniGameCommand::ShowProgressOf(Shared<SceneWork> work) {
    for (; !work->IsDone(); co_await NextFrame()) splash->UpdateProgress(work->Progress());
    // The loop ends without showing the last step, so the bar is filled here.
    splash->UpdateProgress(1);
}

Handle<MiniGameView> PlayMiniGameCommand::PrepareScene() {
    // Whatever is thrown in here becomes a null view. If it went on to ExecuteAsync, that would
    // end with the gym still hidden behind the splash.
    try {
        const Handle view = World::FindFirst<MiniGameView>();
        view->SetupLevel(options().level, *this);
        view->SetupParticipant(*Found(personaManager->GetView(*options().careerist)), options().autoPlay);
        view->SetupParameters(options().suitabilities);
        if (options().showTutorial) view->StartAfterTutorial();
        return view;
    } catch (...) {
        Log::Exception("[Career] preparing the race " + options().level, std::current_exception());
        return nullptr;
    }
}

Task<int> PlayMiniGameCommand::RunRace(Handle<MiniGameView> view) {
    // Set before the splash lifts, so that a reload from here on first unloads the race and shows
    // the gym.
    game->beforeReloadTask = [self = Handle(this)](std::function<void()> reload) {
        return self->UnloadAndRestoreGameState(std::move(reload));
    };
    if (Music* const music = World::FindFirst<Music>()) view->PlayMusic(*music);
    co_await SetSplash(false);
    co_await GameSeconds(1);
    // The view may have gone during the fade or the second after it. It counts as an interrupted
    // race, and no start is signalled.
    if (!view) co_return 0;
    miniGameStarted->Dispatch();
    co_return co_await view->PlayMiniGame();
}

Task<> PlayMiniGameCommand::ReturnToGym() {
    // Cleared first, or a reload during the way back would unload the same scene a second time.
    game->beforeReloadTask = nullptr;
    if (Music* const music = World::FindFirst<Music>()) music->Stop();
    co_await SetSplash(true);
    performanceTuner->StartUnloadingRunningScene();
    if (!IsGymBeingLeft()) co_await ShowProgressOf(World::Current().Unload(options().scene));
    if (IsGymBeingLeft()) co_return;
    SetGymShown(true);
    performanceTuner->StopCurrentLoadingOp();
    co_await SetSplash(false);
    ReleaseGame();
}

Routine PlayMiniGameCommand::UnloadAndRestoreGameState(std::function<void()> reload) {
    co_await SetSplash(true);
    if (!IsGymBeingLeft()) co_await ShowProgressOf(World::Current().Unload(options().scene));
    // If the gym was left during the unloading, reload is not called.
    if (IsGymBeingLeft()) co_return;
    SetGymShown(true);
    ReleaseGame();
    reload();
}

void PlayMiniGameCommand::SetGymShown(bool isShown) {
    // Taken while the gym is being hidden, before the race's scene brings a camera of its own, so
    // that the same one is switched on again.
    if (!isShown) gymCamera_ = Camera::Main();
    if (gymCamera_) gymCamera_->SetEnabled(isShown);
    IGameCamera::Instance()->states.manualInputForbidden = !isShown;
    OverheadUIManager::Instance()->SetDefaultDisplayMode(isShown);
    HUD& hud = GUIRoot::Hud();
    hud.ModeSelectStrategy().forbidGlobalViewSwitching = !isShown;
    hud.GetObject().SetActive(isShown);
    World::FindFirst<IPresentationTutorial>()->SetOverlayOn(isShown);
    hud.RequestUpdateHUD();
    if (Music* const music = World::FindFirst<Music>()) isShown ? music->ShufflePlay() : music->Stop();
}

void PlayMiniGameCommand::ReleaseGame() {
    // The exchange lets this be called twice: after ReturnToGym has released the game, OnEnd finds
    // nothing more to do.
    if (!std::exchange(holdsGame_, false) || !game) return;
    game->isInMiniGame = false;
    game->beforeReloadTask = nullptr;
}

}
