/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

/* Declares nothing of its own, so it can be named and made. */
class LogicNotifications : public Object {};
class PresentationNotifications : public BasePresenter {};

}
