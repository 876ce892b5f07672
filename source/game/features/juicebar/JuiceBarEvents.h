/*  What anybody may hear of the juice bar.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/player/economy/CommodityType.h"

namespace Quillfen::Liftora {

/*  A finished juice has been taken into the storage.  */
class MakeJuice : public StaticEvent<MakeJuice, CommodityType> {};
/*  The kind of fruit, and how many were picked.  */
class HarvestFruits : public StaticEvent<HarvestFruits, CommodityType, int> {};
/*  A guest of the bar has paid.  */
class CompleteJuiceQuest : public StaticEvent<CompleteJuiceQuest> {};

}
