/*  Files that must not get lost lie on the disk twice: the latest version, and the one before it as "….bak", which is
    read when the latest is damaged or gone.

        WriteWithBackup(file, BytesOf(text));
        const bool isRead = ReadWithBackup(file, [&](ByteView bytes) { values = Json::Parse(TextOf(bytes)); });  */
#pragma once

#include "engine/files/Files.h"

namespace engine {

/*  Writes like WriteSafely. The first version is its own backup.  */
void WriteWithBackup(const FilePath& file, ByteView bytes);

/*  Hands the latest version to `take`, which throws if it can make nothing of it; then the backup has its turn. False if
    neither is there or both are damaged. The log tells of every copy that could not be used, with the thrown text.  */
bool ReadWithBackup(const FilePath& file, const std::function<void(ByteView)>& take);

}
