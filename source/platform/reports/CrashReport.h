/*  What a crash leaves behind: "crash.txt" with the signal, the stack and where the game stood (CrashMetadata). The
    program ends as it would have without it. `addr2line -Cfe liftora ADDRESS` tells the line of a place in the stack.  */
#pragma once

#include "engine/files/Files.h"
#include "platform/Common.h"

namespace platform {

/*  Reports every crash from now on, in place of the report of an earlier one. Whoever handles a signal already keeps
    it, as the sanitizers do.  */
void ReportCrashesIn(const FilePath& folder);

}
