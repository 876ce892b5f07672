/*  Tells support what lessons and restarts there were on this device, the latest first, in the preference
    "_tutorial_history".  */
#pragma once

#include "game/Common.h"

#include <string>
#include <string_view>

namespace Quillfen::Liftora {

/*  Puts a line with the present time before the others, and returns them all. The oldest are forgotten.  */
std::string NoteInTutorialHistory(std::string_view entry);

}
