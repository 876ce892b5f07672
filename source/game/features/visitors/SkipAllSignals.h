/*  The buttons over people's heads that "skip all" presses, too.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class SingleActionIcon;

}

namespace Quillfen::Liftora::Signals {

class AddOverheadButtonToSkipAll : public Signal<Handle<SingleActionIcon>> {};
class RemoveOverheadButtonFromSkipAll : public Signal<Handle<SingleActionIcon>> {};

}
