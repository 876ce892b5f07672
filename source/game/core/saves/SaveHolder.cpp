/*
 * Passes a save on through a completion that is emptied after each taking, so that the next can be
 * set.
 */
#include "game/core/saves/SaveHolder.h"

#include "game/core/saves/Saver.h"

namespace Quillfen::Liftora {

Task<SaveData> SaveHolder::RetreiveAsync() {
    SaveData save = co_await pending_;
    pending_.Reset();
    co_return save;
}

void SaveHolder::RestoreSnapshot() {
    if (!snapshot_) throw std::logic_error("Trying to restore null snapshot!");
    SetSave(*std::exchange(snapshot_, std::nullopt));
}

std::optional<SaveData> SaveHolder::OwnGame() const {
    // While there is a snapshot, it is the answer; without a running game either, the empty
    // `snapshot_` serves as none.
    if (snapshot_ || !running_) return snapshot_;
    return running_->CreateSave();
}

void SaveHolder::Clear() {
    pending_.Reset();
    snapshot_.reset();
}

}
