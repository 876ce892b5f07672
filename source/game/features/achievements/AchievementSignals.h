/*  Ranks and their tasks.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

/* Carries news from LogicRankAchievements to its listeners; RankUpdated alone brings a value, the
   new rank. */
class AchievementComplete : public Signal<> {};
class AchievementClaimed : public Signal<> {};
class RankUpdated : public Signal<int> {};

}
