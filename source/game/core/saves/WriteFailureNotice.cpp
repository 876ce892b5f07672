/*
 * Queues a message at the first failed write.
 */
#include "game/core/saves/WriteFailureNotice.h"

#include "game/core/localization/Loc.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

void WriteFailureNotice::OnWriteFailed() {
    // The flag is set before the message is queued, so later failures return here.
    if (std::exchange(hasFailed_, true)) return;
    modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("Saves.WriteFailedHeader"), Loc::Get("Saves.WriteFailed"), {},
                                                 Loc::Get("idContinue"));
}

}
