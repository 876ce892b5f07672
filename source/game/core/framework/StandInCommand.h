/*  The step of a feature that is not built yet: it keeps its place in its sequence, and does nothing.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class StandInCommand : public Command {
    void Execute() override {}
};

}
