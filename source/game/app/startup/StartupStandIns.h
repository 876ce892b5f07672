/*  Stand-ins for steps of the start, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

class ResetAccountCommand : public StandInCommand {};

}
