/*  What the player becomes, spends and gains.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/player/economy/SpendingParameters.h"

namespace Quillfen::Liftora::Signals {

/*  Sends the new level.  */
class LevelUpSignal : public Signal<int> {};
class SendLevelUpAnalytics : public Signal<int> {};
/*  Sends the level that the save held.  */
class LevelLoaded : public Signal<int> {};
/*  Sends the experience, and how much of it came now.  */
class ExperienceChanged : public Signal<int, int> {};
/*  Sends the new total.  */
class FitPointsUpdated : public Signal<int> {};
/*  The reports listen to this.  */
class UserSpentSomething : public Signal<const SpendingParameters&> {};
class UserGainedSomething : public Signal<const SpendingParameters&> {};

}
