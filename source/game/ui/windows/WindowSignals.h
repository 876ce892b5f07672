/*  Asking for windows, and what becomes of them.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/ui/windows/WindowType.h"

#include <memory>

namespace Quillfen::Liftora::Signals {

class WindowRequestSignal : public Signal<WindowType> {};
class WindowWithOptionsRequest : public Signal<WindowType, std::shared_ptr<const IWindowOptions>> {};
class WindowHideRequest : public Signal<> {};
class WindowOpened : public Signal<WindowType> {};
class WindowClosed : public Signal<WindowType> {};

/*  The device's back key, when no window has taken it.  */
class CancelButtonPressed : public Signal<> {};
class BackButtonClicked : public Signal<> {};
class ChangeHudVisibilitySignal : public Signal<bool> {};
/*  True for the whole town, false for the gym.  */
class SwitchGlobalViewSignal : public Signal<bool> {};

}
