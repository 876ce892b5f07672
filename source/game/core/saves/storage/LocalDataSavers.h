/*  Where the device's identity is kept: in the file "localdata.dat" and its backup, which only the player can read.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/files/Files.h"
#include "game/Common.h"

#include <optional>
#include <string>

namespace platform {
class Platform;
}

namespace Quillfen::Liftora {

struct LocalDataSave {
    std::string clientId, profileId;
};

class ILocalDataSaver {
public:
    virtual ~ILocalDataSaver() = default;

    /*  Whether something lies there, readable or not.  */
    virtual bool Exists() const = 0;
    /*  Whether the system refuses to read it.  */
    virtual bool IsRefused() const = 0;
    /*  None, with a line in the log, when it cannot be had.  */
    virtual std::optional<LocalDataSave> TryRestore() const = 0;
    virtual void Save(const LocalDataSave& ids) = 0;
};

class FileLocalDataSaver : public Object, public ILocalDataSaver {
public:
    bool Exists() const override;
    bool IsRefused() const override;
    std::optional<LocalDataSave> TryRestore() const override;
    void Save(const LocalDataSave& ids) override;
    void Erase() const;

private:
    virtual const FilePath& DataLocation() const = 0;
    virtual void OnFileSaved(const FilePath&) {}
    FilePath FullPath() const { return DataLocation() / "localdata.dat"; }
};

/*  Keeps the file out of the system's backups, or a second device would get the same identity.  */
class PersistentLocalDataSaver : public FileLocalDataSaver {
    const FilePath& DataLocation() const override;
    void OnFileSaved(const FilePath& file) override;

    Inject<Platform> system{this};
};

/*  Keeps it in the preferences instead of a file of its own. Nothing shipped uses it yet.  */
class PlayerPrefsLocalDataSaver : public Object, public ILocalDataSaver {
public:
    bool Exists() const override;
    bool IsRefused() const override { return false; }
    std::optional<LocalDataSave> TryRestore() const override;
    void Save(const LocalDataSave& ids) override;
};

/*  Reads the place where older versions kept the identity.  */
class CacheLocalDataSaver : public FileLocalDataSaver {
    const FilePath& DataLocation() const override;
};

}
