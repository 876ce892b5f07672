/*
 * Keeps files in two copies, and remembers in one shared set which copies the system refused to
 * read. Reading first probes both copies, which brings that set up to date, and then offers the
 * latest and the backup in turn. Writing asks the set before it touches the disk, and fails while
 * a copy of its file is in there, unless the refused ones have been given up.
 */
#include "engine/files/WithBackup.h"

#include "engine/Log.h"
#include "engine/values/Format.h"

#include <mutex>
#include <set>

namespace engine {

namespace {
/*  Copies that the system has refused to read. Writes ask for them from the background, too.  */
class RefusedCopies {
public:
    void Add(const FilePath& copy) {
        const std::lock_guard lock(mutex_);
        copies_.insert(copy);
        // A fresh refusal takes back an earlier giving up, so writes to that file fail until
        // GiveUp is called again.
        areGivenUp_ = false;
    }
    void Remove(const FilePath& copy) {
        const std::lock_guard lock(mutex_);
        copies_.erase(copy);
    }
    /*  One that cannot be renamed, as in a closed folder, waits for the next write.  */
    void GiveUp() {
        const std::lock_guard lock(mutex_);
        areGivenUp_ = true;
        std::erase_if(copies_, [](const FilePath& copy) {
            try {
                SetAside(copy);
                return true;
            } catch (const FileError&) { return false; }
        });
    }
    void MakeWayFor(const FilePath& written) {
        const std::lock_guard lock(mutex_);
        // Both names count: a refused backup stops the write just as a refused file does. If
        // SetAside throws, the copy stays in the set and nothing is written.
        for (const FilePath& copy : {written, BackupOf(written)}) {
            if (!copies_.contains(copy)) continue;
            if (!areGivenUp_)
                throw FileError(Format("{0} could not be read, so nothing is written over it", copy.string()));
            SetAside(copy);
            copies_.erase(copy);
        }
    }

private:
    std::mutex mutex_;
    std::set<FilePath> copies_;
    bool areGivenUp_ = false;
};
RefusedCopies refused;
}

void WriteWithBackup(const FilePath& file, ByteView bytes) {
    refused.MakeWayFor(file);
    WriteSafely(file, bytes);
    const FilePath backup = BackupOf(file);
    try {
        if (!exists(backup)) WriteSafely(backup, bytes);
    } catch (const std::exception& error) { // the file itself is written, and the next version makes up for it
        Log::Warning("[Files] There is no backup of {0} yet: {1}", file.string(), error.what());
    }
}

bool ReadWithBackup(const FilePath& file, const std::function<void(ByteView)>& take) {
    IsRefused(file); // which remembers it for the writes to come
    const FilePath backup = BackupOf(file);
    bool isDamaged = false;
    for (const FilePath& copy : {file, backup}) {
        // Declared outside the try block, so that the handler can tell a copy that was read and
        // then rejected by take from one that could not be read.
        std::optional<Bytes> bytes;
        try {
            bytes = ReadBytes(copy);
            if (!bytes) continue;
            take(*bytes);
        } catch (const std::exception& error) {
            Log::Warning("[Files] {0} cannot be used: {1}", copy.string(), error.what());
            isDamaged = isDamaged || bytes;
            continue;
        }
        if (copy == file) return true;
        Log::Warning("[Files] The backup of {0} is used", file.string());
        std::error_code staysThere;
        // A file that was missing or refused does not count as damaged and stays untouched. With
        // the error code a failed removal does not throw, and the backup's content still counts as
        // read.
        if (isDamaged) remove(file, staysThere); // or the next write would make it the backup
        return true;
    }
    return false;
}

bool IsRefused(const FilePath& file) {
    bool isRefused = false;
    // The second copy is probed even if the first was refused, so that the set is right for both.
    // One that can be read again is struck off.
    for (const FilePath& copy : {file, BackupOf(file)}) {
        try {
            ReadBytes(copy);
            refused.Remove(copy);
        } catch (const FileError&) {
            refused.Add(copy);
            isRefused = true;
        }
    }
    return isRefused;
}

void GiveUpRefused() { refused.GiveUp(); }

void SetAside(const FilePath& file) {
    try {
        if (!exists(file)) return;
        FilePath aside;
        // The empty path makes the loop run at least once. If "a.damaged-1" is taken,
        // "a.damaged-2" is tried next.
        for (int number = 1; aside.empty() || exists(aside); ++number)
            aside = Format("{0}.damaged-{1}", file.string(), number);
        rename(file, aside);
        Log::Warning("[Files] {0} could not be read, and is kept as {1}", file.string(), aside.string());
    } catch (const std::filesystem::filesystem_error& error) {
        // GiveUp catches FileError only, so a failed renaming has to arrive as one.
        throw FileError(Format("{0} cannot be set aside: {1}", file.string(), error.code().message()));
    }
}

}
