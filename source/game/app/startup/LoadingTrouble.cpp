/*
 * Handles the talk with the player behind the loading screen: notices, a count of seconds during
 * long waits, and the offer after a failed step. A failure first tries to drop the remote tables
 * and restart; the player is asked only when DropRemote returns false.
 */
#include "game/app/startup/LoadingTrouble.h"

#include "engine/time/Clock.h"
#include "game/app/startup/GymTransitions.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/localization/Loc.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/loading/ISplash.h"

namespace Quillfen::Liftora {

void LoadingTrouble::Tell(std::string_view key) {
    modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("Startup.NoticeHeader"), Loc::Get(key), {},
                                                 Loc::Get("idContinue"));
}

Task<> LoadingTrouble::NameWait(std::string key, std::function<bool()> isOver) {
    constexpr int unnamed = 4; // seconds, in which nearly every answer comes
    const double begin = Clock::Current().RealTime();
    // Starting told at 3 keeps the text away until second 4: at 3.9 s the cast gives 3, which is
    // skipped, and at 4.0 s the text shows 4. After that it changes at most once a second.
    for (int told = unnamed - 1; !isOver(); co_await NextFrame()) {
        const auto seconds = static_cast<int>(Clock::Current().RealTime() - begin);
        if (seconds <= told) continue;
        splash->UpdateProgressText(Loc::Get(key, seconds));
        told = seconds;
    }
}

void LoadingTrouble::OfferRetry(StepError error) {
    if (!RestartWithShippedTables()) Offer(error.command, "idRetry", std::move(error.retry)).Detach();
}

void LoadingTrouble::OfferRestart(StepError error) {
    if (!RestartWithShippedTables()) Offer(error.command, "idRestart", [this] { Restart(); }).Detach();
}

bool LoadingTrouble::RestartWithShippedTables() {
    if (!configFetcher->DropRemote()) return false;
    Restart();
    return true;
}

void LoadingTrouble::Restart() {
    // The transition must end before the signal goes out, or the reload would find one still under
    // way and be dropped.
    transitions->End();
    reloadGameCompletely->Dispatch();
}

Task<> LoadingTrouble::Offer(std::string step, std::string goOnKey, std::function<void()> goOn) {
    performingLoadingStep->Dispatch(LoadingStep::Error);
    const bool goesOn = co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get("Startup.FailedHeader"), Loc::Get("Startup.FailedMessage", ShortName(step)), /*showCancel=*/true,
        Loc::Get(goOnKey), Loc::Get("idQuitGame"));
    if (!goesOn) co_return quitFromApp->Dispatch(/*isCriticalError=*/true);
    splash->ShowProgress(true);
    goOn();
}

}
