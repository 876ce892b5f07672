/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

/* Declares three classes that add no members of their own. */
class IRoomActivator {};
class RoomActivator : public Object, public IRoomActivator {};
class RoomsPresenter : public BasePresenter {};

}
