/*  Stand-ins for the saves that lie on the game server, see docs/stand-ins.md.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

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

class ISocialConflictSolver {};
class ManualSocialConflictSolver : public Object, public ISocialConflictSolver {};

}
