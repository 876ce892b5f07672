/*  Report to analytics what the player spends, gains and unpacks.  */
#pragma once

#include "game/services/analytics/AnalyticEventsRouters.h"

namespace Quillfen::Liftora {

class Lootbox;
struct SpendingParameters;
namespace Signals {
class LevelUpSignal;
class LootboxOpened;
class UserGainedSomething;
class UserSpentSomething;
}

/*  Money that is spent or gained, and new levels.  */
class SpendingEventsRouter : public AnalyticEventsRouter {
    /* Has to run before any signal is dispatched that should be reported. */
    void Subscribe() override;
    void OnSpent(const SpendingParameters& spent);
    void OnGained(const SpendingParameters& gained);
    /* Passes each kind of money in the box through OnGained, with "Lootbox" as the first part of
       its info. */
    void OnLootboxOpened(Handle<Lootbox> lootbox);

    Inject<Signals::UserSpentSomething> userSpentSomething{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
    Inject<Signals::LootboxOpened> lootboxOpened{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
};

/* Sends one event for each opened box, also when it holds no money, whereas SpendingEventsRouter
   reports only amounts above zero. */
class LootboxEventsRouter : public AnalyticEventsRouter {
    void Subscribe() override;
    void OnLootboxOpened(Handle<Lootbox> lootbox);

    Inject<Signals::LootboxOpened> lootboxOpened{this};
    /* Asked for the level at the moment a box is opened. */
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
