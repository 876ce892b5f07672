/*  Where every save ends: it is packed, written to the device, and handed to the upload. Its transaction always gets
    its answer, which is that of the device.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

class Game;
class ISavePacker;
class ISaveParser;
class LocallySavedData;
class SaveData;
class Transaction;
class WriteFailureNotice;

class WriteSaveCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;

    Payload<std::shared_ptr<SaveData>> saveData{this};
    Payload<std::shared_ptr<Transaction>> transaction{this};
    Inject<ISavePacker> savePacker{this};
    Inject<ISaveParser> saveParser{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<ISaveIoWorker> localWorker{this, SaveOrigin::Local};
    Inject<ISaveIoWorker> remoteWorker{this, SaveOrigin::Remote};
    Inject<WriteFailureNotice> failureNotice{this};
    Inject<Game> game{this};
};

}
