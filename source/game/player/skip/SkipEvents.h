/*  What anybody may hear of skipped waits.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The player has asked to skip a wait and has not paid, or has broken the video off. Its panel goes.  */
class SkipFailedEvent : public StaticEvent<SkipFailedEvent> {};

}
