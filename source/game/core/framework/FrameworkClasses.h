#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The components of this folder that scenes name.  */
void RegisterFrameworkClasses();

}
