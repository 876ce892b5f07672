/*
 * Works out what a guest's order costs, pays and lasts by going over its objectives, each of which
 * carries a copy of its recipe. Objectives have to be added first: without them the order is empty
 * and the exercise ids are -1.
 */
#include "game/features/juicebar/JuiceQuestLogic.h"

#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

void JuiceQuestLogic::AddObjective(const JuiceQuestObjectiveData& objective) {
    if (ObjectivesCount() >= maxObjectives)
        return Debug::LogWarning("JuiceQuestLogic : trying to add more than 4 objectives");
    const JuiceRecipesTableData* const recipe = LogicJuiceBar::RecipeOf(objective.juiceId);
    if (!recipe) return Debug::LogError("JuiceQuestObjectiveLogic recipe is null");
    // The objective copies the recipe, so the pointer into the table is not kept.
    BaseQuestLogicWithObjectives::AddObjective(MakeShared<JuiceQuestObjectiveLogic>(objective, *recipe));
}

Cost JuiceQuestLogic::GetOrder() const {
    Cost order(Cost::ResourcesOnly);
    for (const auto& objective : objectives) order.AddResource(objective->Juice(), objective->Amount());
    return order;
}

bool JuiceQuestLogic::IsReadyToComplete() const { return playerProfile->CanSpend(GetOrder().ToItemPrice()); }

int JuiceQuestLogic::CountJuiceInObjectives(CommodityType juiceId) const {
    int count = 0;
    // Two objectives for one juice are added up.
    for (const auto& objective : objectives)
        if (objective->Juice() == juiceId) count = ClampedSum(count, objective->IterationsGoal());
    return count;
}

double JuiceQuestLogic::GetDrinkSeconds() const {
    double seconds = 0;
    // The juices are drunk one after another: two of 20 seconds, one glass each, make 40.
    for (const auto& objective : objectives) seconds += objective->GetDrinkSeconds();
    return seconds;
}

int JuiceQuestLogic::GetExerciseId() const {
    if (!objectives.IsEmpty()) return objectives.First()->recipe.exerciseId;
    Debug::LogWarning("JuiceQuestLogic : no objectives, cannot get exercise id.");
    return -1;
}

int JuiceQuestLogic::GetExerciseCompleteId() const {
    if (!objectives.IsEmpty()) return objectives.First()->recipe.exerciseCompleteId;
    Debug::LogWarning("JuiceQuestLogic : no objectives, cannot get exercise complete id.");
    return -1;
}

QuestRewards JuiceQuestLogic::Reward() const {
    QuestRewards reward = BaseQuestLogicWithObjectives::Reward();
    // Each modifier gets what the one before it returned, so their sequence can change the result.
    for (const auto& modifier : rewardModifiers_) reward = modifier->ApplyChangeIfNecessaryTo(*this, reward);
    return reward;
}

}
