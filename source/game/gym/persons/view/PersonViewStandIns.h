/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

/* An empty presenter: it adds nothing of its own to BasePresenter. */
class PresentationCharacterManagerGame : public BasePresenter {};
class PresentationCharacterManagerDemo : public BasePresenter {};

}
