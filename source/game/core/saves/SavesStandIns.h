/*  Stand-ins for the places and the form of saves, see docs/stand-ins.md. A game lasts as long as the program runs.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

/*  In place of the device's file.  */
class SaveInMemory : public Object {
public:
    std::optional<Bytes> bytes;
};

class LocalSaveWorker : public Object, public ISaveIoWorker {
public:
    Task<std::optional<Bytes>> Read(std::string) override { co_return memory->bytes; }
    Task<bool> Write(std::string, Bytes data) override {
        memory->bytes = std::move(data);
        co_return true;
    }

private:
    Inject<SaveInMemory> memory{this};
};

/*  The server has no copy and takes none.  */
class ReplyingServerSaveWorker : public Object, public ISaveIoWorker {
public:
    void StartProfilePreload() {}
    Task<std::optional<Bytes>> Read(std::string) override { co_return std::nullopt; }
    Task<bool> Write(std::string, Bytes) override { co_return true; }
};

/*  Knows the gym of the friend who ships with the game.  */
class FriendSaveIoWorker : public Object, public ISaveIoWorker {
public:
    Task<std::optional<Bytes>> Read(std::string profileId) override;
    Task<bool> Write(std::string, Bytes) override {
        throw std::logic_error("Saving your friends savefile is forbidden");
    }
};

/*  Knows the plain form only, which is text in UTF-16.  */
class SavePacker : public Object, public ISavePacker {
public:
    Bytes Pack(const Json& document) const override { return ToUtf16(document.Write()); }
    Json Unpack(ByteView raw) const override { return Json::Parse(FromUtf16(raw).value_or("")); }
};

class SaveConverter : public Object, public ISaveConverter {
public:
    Json ConvertToLatest(Json document) const override { return document; }
};

/*  Reads the header; the components read their parts as they load.  */
class SaveParser : public Object, public ISaveParser {
public:
    SaveModel FromJson(Json document) const override;
    Json ToJson(const SaveModel& model) const override;
};

class ISaveInjector {};
class SaveInjector : public Object, public ISaveInjector {};
class ISocialConflictSolver {};
class ManualSocialConflictSolver : public Object, public ISocialConflictSolver {};

}
