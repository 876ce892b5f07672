/*  Offers missing sportsmen for RavUrora. It spends nothing itself:

        if (const std::optional<Cost> cost = co_await evaluator->EvaluateSportsmenPurchase(shortage)) …
        co_await SportsmenEvaluator::DetourEnded();       // and the caller's window comes back  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/features/sport/SportTables.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class LogicSportAgency;

class SportsmenEvaluator : public Object {
public:
    /*  Their price, if the player wants them and can pay it. One who cannot is shown the way to the bank.  */
    Task<std::optional<Cost>> EvaluateSportsmenPurchase(std::vector<SportsmanCostUnit> units);

    /*  An offer puts the window that made it away, and may lead on to the shop or the bank. This waits until the player
        has closed all of them.  */
    static Wait DetourEnded();

private:
    void OpenAgency();

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<LogicSportAgency> logicSportAgency{this};
};

}
