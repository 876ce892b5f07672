#include "engine/files/WithBackup.h"

#include "engine/Log.h"

namespace engine {

void WriteWithBackup(const FilePath& file, ByteView bytes) {
    WriteSafely(file, bytes);
    const FilePath backup = BackupOf(file);
    try {
        if (!exists(backup)) WriteSafely(backup, bytes);
    } catch (const std::exception& error) { // the file itself is written, and the next version makes up for it
        Log::Warning("[Files] There is no backup of {0} yet: {1}", file.string(), error.what());
    }
}

bool ReadWithBackup(const FilePath& file, const std::function<void(ByteView)>& take) {
    const FilePath backup = BackupOf(file);
    bool isDamaged = false;
    for (const FilePath& copy : {file, backup}) {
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
        if (isDamaged) remove(file, staysThere); // or the next write would make it the backup
        return true;
    }
    return false;
}

}
