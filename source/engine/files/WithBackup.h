/*  Files that must not get lost lie on the disk twice: the latest version, and the one before it as "….bak", which is
    read when the latest is damaged or gone.

        WriteWithBackup(file, BytesOf(text));
        const bool isRead = ReadWithBackup(file, [&](ByteView bytes) { values = Json::Parse(TextOf(bytes)); });

    A copy that the system refuses to read may be whole, so nothing is written over it: once that is known, writing the
    file fails until GiveUpRefused has given the copy another name.  */
#pragma once

#include "engine/files/Files.h"

namespace engine {

/*  Writes like WriteSafely. The first version is its own backup.  */
void WriteWithBackup(const FilePath& file, ByteView bytes);

/*  Hands the latest version to `take`, which throws if it can make nothing of it; then the backup has its turn. False if
    neither is there or both are damaged. The log tells of every copy that could not be used, with the thrown text.  */
bool ReadWithBackup(const FilePath& file, const std::function<void(ByteView)>& take);

/*  Whether the system refuses to read the file or its backup. ReadWithBackup looks for itself.  */
bool IsRefused(const FilePath& file);
/*  Goes on without the copies that were refused when somebody last looked, and sets them aside.  */
void GiveUpRefused();
/*  Renames a file, if it is there, to "….damaged-1" or to the first higher number that is free.  */
void SetAside(const FilePath& file);

}
