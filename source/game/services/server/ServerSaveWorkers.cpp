/*
 * Moves packed saves between the game and the server. Read fetches the server's copy, Write only
 * fills pendingRequest_, and the endless loop of StartUploading sends it while a session runs.
 * uploads_ steers that loop: Unchecked leads to CheckServerCopy, which turns it to Allowed or, on
 * a conflict, to Stopped, and a logout sets it back. CheckServerCopy and Upload compare logouts_
 * around their requests to notice answers that cross a logout. Friends' saves are only read.
 */
#include "game/services/server/ServerSaveWorkers.h"

#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/StringSaveReader.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/server/Session.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
// NotFound is a definite answer as well: the server has no copy. Any other error leaves the
// question open, which sets hasReadFailed_ or postpones the check.
template <class Answer> bool TellsOfCopy(const Answer& answer) {
    return answer.IsOk() || answer.ErrorCode() == static_cast<int>(GetProfileDataStatus::NotFound);
}
}

void ReplyingServerSaveWorker::OnInjected() {
    session->loggedOut.Add(this, &ReplyingServerSaveWorker::OnLoggedOut);
    if (SettingsOf<NetworkCoreSettings>().HasServer()) StartUploading().Detach();
}

Task<std::optional<Bytes>> ReplyingServerSaveWorker::Read(std::string) {
    if (!SettingsOf<NetworkCoreSettings>().HasServer()) co_return std::nullopt;
    pendingRequest_.clear(); // of a game that may not be the one that is chosen now

    ProfileAnswer answer;
    // Taken out by the exchange, so a preload serves one Read only; if it failed, the request
    // below asks a second time.
    if (const auto preloaded = std::exchange(preloaded_, std::nullopt)) answer = co_await *preloaded;
    if (!TellsOfCopy(answer)) answer = co_await serverApi->GetProfileAsync();
    hasReadFailed_ = !TellsOfCopy(answer);
    lastRead_ = answer.IsOk() ? answer.result->save : "";
    if (lastRead_.empty()) co_return std::nullopt;
    co_return co_await StringSaveReader().Read(lastRead_);
}

// True means noted, not uploaded, and comes back without a server too.
Task<bool> ReplyingServerSaveWorker::Write(std::string, Bytes data) {
    if (SettingsOf<NetworkCoreSettings>().HasServer()) pendingRequest_ = ToBase64(data);
    co_return true;
}

Task<> ReplyingServerSaveWorker::StartUploading() {
    for (;;) {
        // The rate is cut to whole seconds and is at least one: 7.9 waits 7 seconds, 0.4 waits 1.
        // UploadAtOnce ends the wait early.
        const double next = Clock::Current().RealTime() +
                            std::max(1.0f, std::floor(SettingsOf<NetworkCoreSettings>().saveGameUploadRate));
        co_await Until([&] { return isUrgent_ || Clock::Current().RealTime() >= next; });
        // Cleared before the upload, so a call of UploadAtOnce during it starts another round
        // straight after.
        isUrgent_ = false;
        if (!session->SessionStarted() || pendingRequest_.empty()) continue;
        try {
            if (uploads_ == Uploads::Unchecked) co_await CheckServerCopy();
            // Asked again, because a logout or a Read during the check can have emptied it.
            if (uploads_ == Uploads::Allowed && !pendingRequest_.empty()) co_await Upload();
        } catch (...) { Log::Exception("[Saves] uploading the save", std::current_exception()); }
    }
}

Task<> ReplyingServerSaveWorker::CheckServerCopy() {
    const int logoutsBefore = logouts_;
    const ProfileAnswer answer = co_await serverApi->GetProfileAsync();
    if (!TellsOfCopy(answer) || logouts_ != logoutsBefore) co_return;

    // A copy equal to comparedCopy_ has already taken part in the choice and raises no conflict.
    const bool isUnseen = answer.IsOk() && answer.result->save != comparedCopy_;
    if (isUnseen && co_await IsBetterThanPending(answer.result->save)) co_return NotifyAboutServerConflict();
    uploads_ = Uploads::Allowed;
}

Task<bool> ReplyingServerSaveWorker::IsBetterThanPending(std::string serverCopy) {
    const Owned<StringSaveReader> reader = Make<StringSaveReader>();
    const SaveParsingResult cloud = co_await savePipeline->GetSaveModelAsync(reader.get(), std::move(serverCopy));
    if (cloud.IsDamaged()) co_return false;
    if (game->isFirstSession || cloud.saveModel.value().CameFromNewBuild()) co_return true;
    const SaveParsingResult own = co_await savePipeline->GetSaveModelAsync(reader.get(), pendingRequest_);
    // Equal progress is not enough for the server's copy, but a purchase missing from ours makes
    // that copy win even with less progress.
    co_return CompareProgress(cloud.saveModel->Meta().value(), own.saveModel.value().Meta().value()) > 0 ||
        !HasPurchasesOf(*own.saveModel, *cloud.saveModel);
}

/*  A copy that does not arrive is not sent again: the next save takes its place.  */
Task<> ReplyingServerSaveWorker::Upload() {
    const int logoutsBefore = logouts_;
    // Emptied before the request goes out, so a save written meanwhile is kept for the next round.
    const auto answer = co_await serverApi->PostProfileAsync(std::exchange(pendingRequest_, {}));
    if (answer.status == SendProfileDataStatus::Conflict && logouts_ == logoutsBefore) NotifyAboutServerConflict();
}

/*  What waits behind the message is not saved: later than the other gym, it would win without a question.  */
void ReplyingServerSaveWorker::NotifyAboutServerConflict() {
    uploads_ = Uploads::Stopped;
    changeSaveBehaviour->Dispatch(SaveBehaviour::SaveDisabled, SaveBlockingContext::Reloading);
    game->noReloadAfterPause = true; // the next gym would be saved
    analytics->GameEvent("Save Upload Conflict: In-Game");
    modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("InGameSyncSaveConflictHeader"),
                                                 Loc::Get("InGameSyncSaveConflictMessage"),
                                                 {this, [this] { Restart().Detach(); }}, Loc::Get("idRestart"));
}

/*  It is refused while a friend's gym is on its way, and so asked for until the session has ended with it.  */
Task<> ReplyingServerSaveWorker::Restart() {
    constexpr double pause = 3;
    for (const int logoutsBefore = logouts_; logouts_ == logoutsBefore; co_await RealSeconds(pause))
        reloadGameCompletely->Dispatch();
}

void ReplyingServerSaveWorker::OnLoggedOut() {
    // The flag is taken back only if a conflict here had set it; this must come before uploads_ is
    // reset.
    if (uploads_ == Uploads::Stopped) game->noReloadAfterPause = false;
    // Ends the loop in Restart.
    ++logouts_;
    pendingRequest_.clear();
    preloaded_.reset();
    uploads_ = Uploads::Unchecked;
}

Task<std::optional<Bytes>> FriendSaveIoWorker::Read(std::string profileId) {
    if (profileId.empty()) throw std::invalid_argument("Can not read friends save, pid is null");
    if (profileId != SettingsOf<NetworkCoreSettings>().zidaProfileId)
        co_return (co_await serverApi->GetFriendsSave(profileId)).result;
    const Shared<std::string> save = Resources::Load<std::string>("Saves/savegame_demo");
    // The bundled save is text and is converted to UTF-16 bytes first; without the resource the
    // result is nullopt.
    co_return save ? std::optional(ToUtf16(*save)) : std::nullopt;
}

}
