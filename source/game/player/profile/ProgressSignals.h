/*  What the player becomes and has.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {
class Lootbox;
struct AccountChangedArgs;
struct SpendingParameters;
}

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
class StorageUpdatedSignal : public Signal<> {};
class AccountValueChanged : public Signal<std::shared_ptr<const AccountChangedArgs>> {};
class LootboxOpened : public Signal<Handle<Lootbox>> {};
/*  For reports.  */
class UserSpentSomething : public Signal<std::shared_ptr<const SpendingParameters>> {};
class UserGainedSomething : public Signal<std::shared_ptr<const SpendingParameters>> {};

}
