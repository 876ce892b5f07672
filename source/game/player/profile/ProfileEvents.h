/*  What anybody may hear of the player.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  His money, things or fit points have changed.  */
class PlayerProfileUpdatedEvent : public StaticEvent<PlayerProfileUpdatedEvent> {};
/*  Sends the new level. It follows the LevelUpSignal.  */
class LevelUpEvent : public StaticEvent<LevelUpEvent, int> {};
class DailyBonusClaimed : public StaticEvent<DailyBonusClaimed> {};

}
