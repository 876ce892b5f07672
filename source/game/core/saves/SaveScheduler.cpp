/*
 * Listens to the save signals and turns them into calls of `StartSave`. Ordinary requests only set
 * a flag, which `CheckForSave` looks at in the late update; immediate and transactional ones go
 * through `PerformSave`, which also waits for the background work. `StartSave` either answers the
 * transaction itself or passes it on with the new save in `SaveReady`, and then whoever writes the
 * save must complete it.
 */
#include "game/core/saves/SaveScheduler.h"

#include "engine/records/Enumeration.h"
#include "engine/time/Background.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

void SaveScheduler::OnInjected() {
    saveRequested->AddListener(this, &SaveScheduler::OnSaveRequested);
    transactionalSaveRequested->AddListener(this, &SaveScheduler::PerformSave);
    changeSaveBehaviour->AddListener(this, &SaveScheduler::OnChangeSaveBehaviour);
    coroutiner->PerformOnLateUpdate({this, &SaveScheduler::CheckForSave});
    Debug::Log("Save scheduler working");
}

void SaveScheduler::OnSaveRequested(SaveType type) {
    if (type == SaveType::Immediate)
        PerformSave(std::make_shared<Transaction>());
    else
        frameSaveRequested_ = true;
}

void SaveScheduler::OnChangeSaveBehaviour(SaveBehaviour behaviour, SaveBlockingContext context) {
    if (behaviour == SaveBehaviour::SaveDisabled) {
        saveBlockers_.push_back(context);
        Debug::Log("[Saves] Added save blocker \"{0}\"", NameOf(context));
    } else if (const auto found = std::ranges::find(saveBlockers_, context); found != saveBlockers_.end()) {
        // Only one entry goes: a context that was added twice blocks until it has been removed
        // twice.
        saveBlockers_.erase(found);
        Debug::Log("[Saves] Removed save blocker \"{0}\"", NameOf(context));
    } else {
        Debug::LogWarning("[Saves] Trying to remove \"{0}\" blocking context when it wasn't blocking!",
                          NameOf(context));
    }
    CrashMetadata::Set("SaveBlockers", ListBlockers());
    // This only sets the flag, so the owed save is made by the next `CheckForSave` and shares it
    // with other requests of that frame.
    if (saveBlockers_.empty() && isSaveOwed_) frameSaveRequested_ = true;
}

void SaveScheduler::CheckForSave() {
    // The flag is cleared before the save is made, so a request that arrives meanwhile is kept for
    // the next check.
    if (std::exchange(frameSaveRequested_, false)) StartSave(std::make_shared<Transaction>());
}

void SaveScheduler::PerformSave(std::shared_ptr<Transaction> transaction) {
    StartSave(std::move(transaction));
    BackgroundWorker::FinishAll();
}

void SaveScheduler::StartSave(std::shared_ptr<Transaction> transaction) {
    if (LocalDebugData::NoSaveMode) return transaction->CompleteSuccessfuly();
    // Set anew at each attempt, so a save that goes through also settles an earlier debt.
    isSaveOwed_ = !saveBlockers_.empty() || !game->HasStarted();
    if (isSaveOwed_) {
        Debug::Log("Save was not performed. Blockers: {0}. Game started: {1}", ListBlockers(), game->HasStarted());
        return transaction->CompleteSuccessfuly(); // a purchase in a tutorial must not wait for its end
    }
    std::shared_ptr<SaveData> save;
    // If making the save fails, `save` stays null and the transaction ends with an error instead
    // of leaving its owner waiting.
    Guard("[Saves] making a save", [&] { save = std::make_shared<SaveData>(saver->CreateSave()); });
    if (save)
        saveReady->Dispatch(std::move(save), std::move(transaction));
    else
        transaction->CompleteWithError();
}

std::string SaveScheduler::ListBlockers() const {
    std::string names;
    for (const SaveBlockingContext blocker : saveBlockers_)
        names.append(names.empty() ? "" : ",").append(NameOf(blocker));
    return names;
}

}
