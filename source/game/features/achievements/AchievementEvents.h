/*  What the player does that the tasks of the ranks count.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class SportResourceShopItem;

class BuySportResource : public StaticEvent<BuySportResource, Handle<SportResourceShopItem>> {};
/*  How many coins the player has earned. Bought ones do not count.  */
class EarnCoins : public StaticEvent<EarnCoins, int> {};
class CompleteDailyActivity : public StaticEvent<CompleteDailyActivity> {};
class TrainVisitor : public StaticEvent<TrainVisitor> {};
class WatchAd : public StaticEvent<WatchAd> {};

}
