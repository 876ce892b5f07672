/*  The order of one guest of the bar: up to four juices, an objective each. It is completed all at once, when he is
    served.  */
#pragma once

#include "game/features/juicebar/JuiceBarTables.h"
#include "game/features/juicebar/JuiceQuestData.h"
#include "game/features/quests/BaseQuestLogic.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;

class JuiceQuestObjectiveLogic : public BaseQuestObjectiveLogic<JuiceQuestObjectiveData> {
public:
    JuiceQuestObjectiveLogic(JuiceQuestObjectiveData data, const JuiceRecipesTableData& recipe)
        : BaseQuestObjectiveLogic(data)
        , recipe(recipe) {}

    CommodityType Juice() const { return data.juiceId; }
    int Amount() const { return data.amount; }
    int CoinsReward() const override { return HoldWhole(static_cast<double>(recipe.rewardCoins) * Amount()); }
    int ExperienceReward() const override { return HoldWhole(static_cast<double>(recipe.rewardExp) * Amount()); }
    double GetDrinkSeconds() const { return recipe.drinkTime.Seconds() * Amount(); }

    const JuiceRecipesTableData recipe;
};

class JuiceQuestLogic : public BaseQuestLogicWithObjectives<JuiceQuestLogic, JuiceQuestData, JuiceQuestObjectiveLogic> {
public:
    static constexpr int maxObjectives = 4;
    using Modifiers = RewardModifiersFactory<JuiceQuestLogic>::Modifiers;

    JuiceQuestLogic(Shared<JuiceQuestData> data, Modifiers rewardModifiers)
        : BaseQuestLogicWithObjectives(std::move(data))
        , rewardModifiers_(std::move(rewardModifiers)) {}

    /*  Passes over a fifth one, and one for a juice that has no recipe.  */
    void AddObjective(const JuiceQuestObjectiveData& objective);

    int JuicerId() const { return data->juicerId; }
    /*  The juices that serving him takes out of the storage.  */
    Cost GetOrder() const;
    bool IsReadyToComplete() const;
    int CountJuiceInObjectives(CommodityType juiceId) const;
    double GetDrinkSeconds() const;
    /*  Drinking, and what he does after it; both are those of the first juice, and -1 without one.  */
    int GetExerciseId() const;
    int GetExerciseCompleteId() const;
    QuestRewards Reward() const override;

private:
    Inject<IPlayerProfileManager> playerProfile{this};
    const Modifiers rewardModifiers_;
};

}
