/*  What anybody may hear of the storage, or tell about it.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Sends how much is stored, how much fits, and the ratio of the two.  */
class StorageUpdatedEvent : public StaticEvent<StorageUpdatedEvent, int, int, float> {};
/*  Something found no room, so the player is offered a larger storage; with true, after a warning.  */
class StorageIsFull : public StaticEvent<StorageIsFull, bool> {};

}
