/*  The registered classes as a whole (see ClassType). They are forgotten at the end of an engine, so that the
    next one does not know them.  */
#pragma once

#include <cstddef>

namespace engine {

void ForgetClasses();
/*  Changes with them, for whoever keeps what he has worked out from them.  */
size_t VersionOfClasses();

}
