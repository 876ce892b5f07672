/*  Who this device is for the game server. The client id is its password, too: it is never logged or shown. Nothing is
    written before the first gym runs; from then on every change is, at once.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/storage/LocalDataSavers.h"

namespace Quillfen::Liftora {

class Game;

class LocallySavedData : public Object {
public:
    /*  Both are empty until they are known.  */
    const std::string& ClientId() const { return ids_.clientId; }
    const std::string& ProfileId() const { return ids_.profileId; }

    /*  Reads it from the place where it is written, or from another one.  */
    bool TryRestore() { return TryRestore(*localDataSaver); }
    bool TryRestore(const ILocalDataSaver& from);
    void InitWithClientId(std::string clientId);
    void SetProfileId(std::string profileId);
    void EnableAutoSave();

private:
    void TrySave();

    Inject<ILocalDataSaver> localDataSaver{this};
    Inject<Game> game{this};
    LocalDataSave ids_;
    bool saveEnabled_ = false;
};

}
