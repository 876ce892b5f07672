/*
 * Packs a save once and gives the same bytes to both workers, the remote one without waiting for
 * its outcome.
 */
#include "game/core/saves/WriteSaveCommand.h"

#include "engine/Log.h"
#include "game/core/saves/Transaction.h"
#include "game/core/saves/WriteFailureNotice.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

Task<> WriteSaveCommand::ExecuteAsync() {
    // Nothing is written in a read-only game, but the transaction is still answered, or its owner
    // would wait forever.
    if (game->IsReadOnly()) co_return transaction()->CompleteSuccessfuly();

    bool isWritten = false;
    try {
        const Bytes packed = savePacker->Pack(saveParser->ToJson(saveData()->Result().value()));
        // The cloud gets it first: the gym may end, and this command with it, while the disk works.
        remoteWorker->Write(locallySavedData->ClientId(), packed).Detach();
        isWritten = co_await localWorker->Write(locallySavedData->ClientId(), packed);
    } catch (...) { Log::Exception("[Saves] writing the save", std::current_exception()); }
    // An exception leaves `isWritten` false, so a failed packing and a refused write end alike.
    if (isWritten) {
        transaction()->CompleteSuccessfuly();
    } else {
        transaction()->CompleteWithError();
        failureNotice->OnWriteFailed();
    }
}

}
