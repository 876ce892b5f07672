/*  Catches up with what trainers and their clients did while the game was closed.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IOfflineTrainingProvider {};

}
