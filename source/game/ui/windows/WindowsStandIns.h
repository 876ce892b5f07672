/*  Stand-ins for the gym's windows and its HUD, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

class IModalDialog {};
class ModalDialog : public Object, public IModalDialog {};
class IWindowPrefabProvider {};
class WindowPrefabProvider : public Object, public IWindowPrefabProvider {};
class SetHudGlobalViewModeCommand : public StandInCommand {};

}
