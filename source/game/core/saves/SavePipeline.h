/*  Reads the save of one place. It never fails and never waits for good: what went wrong stands in the result.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

class SavePipeline : public Object {
public:
    Task<SaveParsingResult> GetSaveModelAsync(Handle<ISaveIoWorker> reader, std::string cid);

private:
    Inject<ISavePacker> savePacker{this};
    Inject<ISaveConverter> saveConverter{this};
    Inject<ISaveParser> saveParser{this};
};

}
