/*  What anybody may hear of the sport club and its agency.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class LaneQuestLogic;
class PersonSportsman;
enum class SportsmanType;

/*  A training has ended, and this is his new grade.  */
class SportsmanTypeChangedEvent : public StaticEvent<SportsmanTypeChangedEvent, PersonSportsman&, SportsmanType> {};

/*  Both follow every claim on the quest board. The first names the series and the quest's place in it.  */
class LaneQuestClaimedEvent : public StaticEvent<LaneQuestClaimedEvent, const LaneQuestLogic&, int> {};
class CompleteLaneQuest : public StaticEvent<CompleteLaneQuest> {};

/*  These two come from the agency. A sale counts when its coins are collected.  */
class BuySportsman : public StaticEvent<BuySportsman> {};
class SellSportsman : public StaticEvent<SellSportsman> {};

}
