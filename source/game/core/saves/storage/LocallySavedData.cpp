/*
 * Holds both ids in memory and passes each change to TrySave, which writes nothing before
 * EnableAutoSave or while the game is read-only.
 */
#include "game/core/saves/storage/LocallySavedData.h"

#include "engine/Log.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

bool LocallySavedData::TryRestore(const ILocalDataSaver& from) {
    std::optional<LocalDataSave> ids = from.TryRestore();
    if (!ids) return false;
    // Once saving is enabled, this writes the new client id with the previous profile id; the next
    // line writes the complete pair.
    InitWithClientId(std::move(ids->clientId));
    SetProfileId(std::move(ids->profileId));
    return true;
}

void LocallySavedData::InitWithClientId(std::string clientId) {
    ids_.clientId = std::move(clientId);
    TrySave();
}

void LocallySavedData::SetProfileId(std::string profileId) {
    Debug::Log("Setting profile ID to {0}", profileId);
    ids_.profileId = std::move(profileId);
    TrySave();
}

void LocallySavedData::EnableAutoSave() {
    saveEnabled_ = true;
    TrySave();
}

void LocallySavedData::TrySave() {
    if (!saveEnabled_ || game->IsReadOnly()) return;
    Guard("[Saves] writing the device's identity", [this] { localDataSaver->Save(ids_); }); // the next gym tries again
}

}
