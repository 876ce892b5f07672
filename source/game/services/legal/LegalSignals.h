#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

/*  The player wants to withdraw his consent. He is asked whether he is sure.  */
class RevokeConsentRequest : public Signal<> {};

}
