/*
 * Settles which gym an account goes with when it is already tied to another one. The other gym's
 * save is parsed first, and one that is damaged or comes from a newer build ends the matter before
 * the server is asked for anything. Then the choice falls, the game server carries it out, and
 * only after its OK is this device's game replaced. The caller gets its answer without waiting for
 * that reload.
 */
#include "game/services/social/SocialConflictSolver.h"

#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/IConflictView.h"
#include "game/core/saves/storage/StringSaveReader.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/services/server/IServerApi.h"
#include "game/services/server/Session.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

Task<bool> ManualSocialConflictSolver::SolveSocialConflict(SocialNetworkType network, std::string conflictedSave,
                                                           std::string idInNetwork) {
    const Owned<StringSaveReader> reader = Make<StringSaveReader>();
    SaveParsingResult cloud = co_await savePipeline->GetSaveModelAsync(reader.get(), conflictedSave);
    if (cloud.IsDamaged()) {
        modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("SaveGameLoadingFailedHeader"),
                                                     Loc::Get("Saves.AccountUnreadable"));
        co_return false;
    }
    if (cloud.saveModel.value().CameFromNewBuild()) {
        co_await OfferUpdate();
        co_return false;
    }
    // Keeping this gym moves the account over to it and leaves the device's save untouched, so the
    // server's answer alone decides the result.
    if (!co_await WantsCloud(*cloud.saveModel))
        co_return co_await serverApi->RelinkSocialNetworkAsync(network, idInNetwork) == GenericNetworkStatus::OK;

    if (co_await serverApi->RestoreAccountFromSocialNetworkAsync(network, idInNetwork) != GenericNetworkStatus::OK)
        co_return false;
    // WantsCloud was given a copy of the model, so the parsed save is still whole here and can be
    // moved on.
    Play(std::move(cloud), FromBase64(conflictedSave).value()).Detach();
    co_return true;
}

Task<bool> ManualSocialConflictSolver::WantsCloud(SaveModel cloud) {
    const std::optional<SaveData> running = saveHolder->OwnGame(); // the file may be older, as during a lesson
    const std::optional<SaveModel> device =
        running ? running->Result() : (co_await savePipeline->GetSaveModelAsync(&*localSaver, {})).saveModel;
    // With no save on the device, or one without meta information, a default record stands in, so
    // that there is still something to compare and to show.
    const SaveMetaInfo here = (device ? device->Meta() : std::nullopt).value_or(SaveMetaInfo());
    const SaveMetaInfo there = cloud.Meta().value();
    // Equal progress compares as 0 and counts as no loss. Progress alone is not enough: purchases
    // on the device that the cloud save lacks also bring up the choice.
    const bool losesNothing = CompareProgress(here, there) <= 0 && (!device || HasPurchasesOf(cloud, *device));
    if (game->isFirstSession && losesNothing) co_return true;

    // The completion is a member, so an earlier answer has to be cleared before the view can give
    // a new one.
    usesCloud_.Reset();
    conflictView->ShowSocialConflict(ConflictViewDataOf(there, here, dateTime->UtcNow()),
                                     {this, [this] { usesCloud_.Complete(true); }},
                                     {this, [this] { usesCloud_.Complete(false); }});
    co_return co_await usesCloud_;
}

Task<> ManualSocialConflictSolver::OfferUpdate() {
    co_await modalConfirmWindow->QueueModalConfirmMessageAsync(Loc::Get("SaveGameLoadingFailedHeader"),
                                                               Loc::Get("StartupErrorOldClient"), /*showCancel=*/false,
                                                               Loc::Get("UpdateGameButton"));
    storeOpener->OpenStore();
    quitFromApp->Dispatch(/*isCriticalError=*/false);
}

/*  The way there is refused while a friend's gym is on its way, and so asked for until it is taken.  */
Task<> ManualSocialConflictSolver::Play(SaveParsingResult cloud, Bytes written) {
    constexpr double pause = 1; // less than it takes him to set out for another friend from there
    // Saving is turned off before the file is written, or the gym still running could save itself
    // over the new one.
    changeSaveBehaviour->Dispatch(SaveBehaviour::SaveDisabled, SaveBlockingContext::Reloading);
    localSaver->Write({}, std::move(written)).Detach(); // the game may end, or be away for long, before it is loaded
    saveHolder->MakeSnapshot(SaveData::Remote(std::move(cloud)));
    session->Logout();
    for (; saveHolder->HasSnapshot(); co_await RealSeconds(pause)) restoreLiftora->Dispatch();
}

}
