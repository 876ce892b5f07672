/*  What the player becomes, spends and gains.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/player/economy/SpendingParameters.h"

namespace Quillfen::Liftora::Signals {

/*  The new level.  */
class LevelUpSignal : public Signal<int> {};
class SendLevelUpAnalytics : public Signal<int> {};
/*  The level that the save held.  */
class LevelLoaded : public Signal<int> {};
/*  The experience, and how much of it came now.  */
class ExperienceChanged : public Signal<int, int> {};
/*  The new total.  */
class FitPointsUpdated : public Signal<int> {};
/*  For reports.  */
class UserSpentSomething : public Signal<const SpendingParameters&> {};
class UserGainedSomething : public Signal<const SpendingParameters&> {};

}
