/*  Offers missing sportsmen for RavUrora. It spends nothing itself:

        if (const std::optional<Cost> cost = co_await evaluator->EvaluateSportsmenPurchase(shortage)) …  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/features/sport/SportTables.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class LogicSportAgency;

class SportsmenEvaluator : public Object {
public:
    /*  Returns their price if the player wants them and can pay it. One who cannot is shown the way to the bank.  */
    Task<std::optional<Cost>> EvaluateSportsmenPurchase(std::vector<SportsmanCostUnit> units);

private:
    void OpenAgency();

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<LogicSportAgency> logicSportAgency{this};
};

}
