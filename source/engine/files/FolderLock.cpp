/*
 * Takes an exclusive lock on the folder itself and holds it through a descriptor that stays open
 * as long as the object. An early return leaves the outcome at NotWritable, its starting value.
 */
#include "engine/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

namespace engine {

namespace {
/*  False if another one has it. On a disk that knows no locks the game runs all the same.  */
bool TryLock(int descriptor) { return flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }
}

FolderLock::FolderLock(const FilePath& folder) {
    try {
        MakeOwnFolder(folder);
    } catch (const std::filesystem::filesystem_error&) { return; }
    descriptor_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor_ < 0) return;
    constexpr std::chrono::milliseconds patience(2000), pause(50);
    bool isOurs = TryLock(descriptor_);
    // After the first try come at most 39 more, for waited = 50, 100 … 1950, each after a sleep of
    // 50 ms.
    for (auto waited = pause; !isOurs && waited < patience; waited += pause) {
        std::this_thread::sleep_for(pause);
        isOurs = TryLock(descriptor_);
    }
    if (!isOurs)
        outcome_ = Outcome::InUse;
    else if (access(folder.c_str(), W_OK) == 0)
        outcome_ = Outcome::Held;
}

FolderLock::~FolderLock() {
    if (descriptor_ >= 0) close(descriptor_);
}

}
