#include "game/core/saves/SaveReceipt.h"

#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

void SaveReceipt::OnInjected() {
    saveReady->AddListener(this, [this](const std::shared_ptr<SaveData>&, const std::shared_ptr<Transaction>& writing) {
        std::exchange(nextSave_, {}).Complete(writing);
    });
}

/*  Where nothing may be written any more, a transaction succeeds all the same, so that alone does not tell.  */
Task<> SaveReceipt::Written() {
    saveRequested->Dispatch(SaveType::OnThisFrame);
    for (;;) {
        const std::shared_ptr<Transaction> writing = co_await nextSave_;
        if (co_await writing->Wait() && !game->IsReadOnly()) co_return;
    }
}

}
