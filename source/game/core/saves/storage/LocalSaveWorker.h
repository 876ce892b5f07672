/*  The save on the device: "savegame.dat", with the one before it as "savegame.dat.bak". A write is atomic, so whatever
    happens to the process or the disk, the old save or the new one is there, whole. Reading finishes within the call;
    writing waits for the disk on the background worker.

    A save that cannot be written stays in memory: Read returns it, so that a reload of the gym loses nothing, and the
    write is tried again until it succeeds or a newer save replaces it.  */
#pragma once

#include "engine/files/Files.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

class LocalSaveWorker : public Object, public ISaveIoWorker, public ISaveBackup {
public:
    static FilePath SaveFullPath();
    /*  Kept free for a friend's save, which today stays in memory. Nothing shipped uses it yet.  */
    static FilePath FriendsSaveFullPath();

    /*  Returns the backup if only that is there.  */
    Task<std::optional<Bytes>> Read(std::string key) override;
    Task<bool> Write(std::string key, Bytes data) override;
    std::optional<Bytes> ReadBackup() override;
    void MarkDamaged(Damaged damaged) override {
        if (!unwritten_) damaged_ = damaged; // else what was read is not what lies on the disk
    }

private:
    /*  Throws what the disk says.  */
    Task<> WriteUnwritten();
    Task<> RetryUnwritten();
    void SetDamagedAside();

    std::shared_ptr<const Bytes> unwritten_; /* the newest save, until it is on the disk */
    Damaged damaged_ = Damaged::Nothing;
    bool isRetrying_ = false;
};

}
