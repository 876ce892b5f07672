/*  Reads the save of one place: unpacks it, converts it to the current version and parses it. If it is damaged and the
    place keeps a backup, that is tried; but not for a save that the system refuses to read, which may be readable again.
    It never throws and never waits for good: the result says what went wrong.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

class SavePipeline : public Object {
public:
    Task<SaveParsingResult> GetSaveModelAsync(Handle<ISaveIoReader> reader, std::string cid);
    /*  Gives up the latest save of that place for its backup. The result is as damaged as `latest` if that is, too.  */
    SaveParsingResult TakeBackup(ISaveBackup& place, SaveParsingResult latest) const;
    /*  The save as JSON text, for reports.  */
    std::string ToJson(const SaveModel& model) const { return saveParser->ToJson(model).Write(); }

private:
    Task<SaveParsingResult> ReadLatest(Handle<ISaveIoReader> reader, std::string cid);
    SaveParsingResult ReadBackup(ISaveBackup& place) const;
    SaveParsingResult Parse(const std::optional<Bytes>& bytes) const;

    Inject<ISavePacker> savePacker{this};
    Inject<ISaveConverter> saveConverter{this};
    Inject<ISaveParser> saveParser{this};
};

}
