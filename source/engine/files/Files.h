/*  Reading files, and writing them so that the player never loses anything: whatever happens on the way, the old file
    or the new one is there, whole.

        if (const auto bytes = ReadBytes(file)) …       // none: there is no such file. Unreadable: FileError
        WriteSafely(file, bytes);                       // the old one stays as "….bak"  */
#pragma once

#include "engine/values/Codings.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>

namespace engine {

using FilePath = std::filesystem::path;

/*  The file is there but cannot be read, or it cannot be written. The text names it and says why.  */
class FileError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

std::optional<Bytes> ReadBytes(const FilePath& file);
std::optional<std::string> ReadText(const FilePath& file);

/*  Makes a folder that only the player can enter, if it is not there yet.  */
void MakeOwnFolder(const FilePath& folder);

/*  The steps of WriteSafely, in their order.  */
enum class WriteStep { Write, Flush, Compare, KeepOld, Swap, Done };

/*  Makes the folder if there is none. Only the current user may read the file. An error leaves the old file as it
    was. A test may watch the steps, and break off before one of them.  */
void WriteSafely(const FilePath& file, ByteView bytes, const std::function<void(WriteStep)>& before = {});
FilePath BackupOf(const FilePath& file);

}
