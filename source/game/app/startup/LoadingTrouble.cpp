#include "game/app/startup/LoadingTrouble.h"

#include "game/app/startup/GymTransitions.h"
#include "game/core/localization/Loc.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/loading/ISplash.h"

namespace Quillfen::Liftora {

void LoadingTrouble::Tell(std::string_view key) {
    modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("Startup.NoticeHeader"), Loc::Get(key), {},
                                                 Loc::Get("idContinue"));
}

void LoadingTrouble::OfferRetry(StepError error) { Offer(error.command, "idRetry", std::move(error.retry)).Detach(); }

void LoadingTrouble::OfferRestart(StepError error) {
    Offer(error.command, "idRestart", [this] {
        transitions->End();
        reloadGameCompletely->Dispatch();
    }).Detach();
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
