/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

/* An empty presenter that adds nothing of its own to BasePresenter. */
class TooltipPresenter : public BasePresenter {};

}
