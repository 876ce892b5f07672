/*  The player's mailbox on the server.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

class RefreshMessages : public Signal<> {};

}
