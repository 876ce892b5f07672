/*
 * Checks whether the save, the preferences, the store's ledger or the local data are refused, and
 * lets the player retry or go on. Going on is remembered in goesOnWithout_ until GiveUp clears it.
 */
#include "game/app/startup/RefusedFiles.h"

#include "engine/files/Preferences.h"
#include "engine/files/WithBackup.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/storage/LocalDataSavers.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/store/LocalStore.h"

namespace Quillfen::Liftora {

bool RefusedFiles::AreThere() const {
    return IsRefused(LocalSaveWorker::SaveFullPath()) || IsRefused(Preferences::Shared().File()) ||
           IsRefused(LocalStore::LedgerPath()) || localDataSaver->IsRefused();
}

Task<> RefusedFiles::LetPlayerDecide() {
    if (!AreThere()) co_return;
    // The question comes before the new look at the files: a retry that still finds one refused
    // asks again, while going on ends the loop at once.
    while (co_await AskToTryAgain() && AreThere()) {}
    Preferences::Shared().Read(); // his language has been taken from them already
    Loc::Instance().Init(*texts);
}

Task<bool> RefusedFiles::AskToTryAgain() {
    if (goesOnWithout_) co_return false;
    const bool triesAgain = co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get("Startup.FailedHeader"), Loc::Get("Saves.Refused"), /*showCancel=*/true, Loc::Get("idRetry"),
        Loc::Get("idContinue"));
    goesOnWithout_ = !triesAgain;
    co_return triesAgain;
}

void RefusedFiles::GiveUp() {
    GiveUpRefused();
    goesOnWithout_ = false;
}

}
