#include "game/core/saves/SaveHolder.h"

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

void SaveHolder::Clear() {
    pending_.Reset();
    snapshot_.reset();
}

}
