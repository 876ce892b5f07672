/*  When each of the game's tutorials is needed. Their steps are in content/machines, in the files of their names.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

void RegisterTutorialSequences();

}
