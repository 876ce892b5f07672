/*  Keeps a second copy of the program out of a folder, so that two never write over each other's files. The system
    lets go of the lock when the process ends, however it ends.  */
#pragma once

#include "engine/files/Files.h"

namespace engine {

class FolderLock {
public:
    enum class Outcome { Held, InUse, NotWritable };

    /*  Makes the folder if there is none. A copy that has just been closed gets two seconds to go.  */
    explicit FolderLock(const FilePath& folder);
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();

    Outcome GetOutcome() const { return outcome_; }

private:
    int descriptor_ = -1;
    Outcome outcome_ = Outcome::NotWritable;
};

}
