#include "engine/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

namespace engine {

FolderLock::FolderLock(const FilePath& folder) {
    try {
        MakeOwnFolder(folder);
    } catch (const std::filesystem::filesystem_error&) { return; }
    descriptor_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor_ < 0) return;
    // On a disk that knows no locks the game runs all the same.
    if (flock(descriptor_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        outcome_ = Outcome::InUse;
    else if (access(folder.c_str(), W_OK) == 0)
        outcome_ = Outcome::Held;
}

FolderLock::~FolderLock() {
    if (descriptor_ >= 0) close(descriptor_);
}

}
