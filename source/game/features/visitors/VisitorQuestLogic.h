/*  What one visitor wants, up to three objectives, and what he pays for it. When he is sent away, the quest stays in
    the list without objectives and blocks his place for half an hour; that wait can be skipped.  */
#pragma once

#include "game/features/quests/SkippableQuest.h"
#include "game/features/visitors/VisitorQuestObjectiveLogic.h"

namespace Quillfen::Liftora {

class VisitorQuestsManager;

class VisitorQuestLogic
    : public SkippableQuest<
          BaseQuestLogicWithObjectives<VisitorQuestLogic, VisitorQuestData, VisitorQuestObjectiveLogic>> {
public:
    using Modifiers = RewardModifiersFactory<VisitorQuestLogic>::Modifiers;
    static constexpr int maxObjectives = 3;
    static constexpr float regenerationSeconds = 1800;

    VisitorQuestLogic(Shared<VisitorQuestData> data, Modifiers modifiers)
        : SkippableQuest(std::move(data))
        , rewardModifiers_(std::move(modifiers)) {}
    /*  Call it once the quest has its services. A fourth objective is refused.  */
    void AddObjective(VisitorQuestObjectiveData objective);

    /*  -1 while the place regenerates.  */
    int VisitorId() const { return data->visitorId; }
    bool IsSimpleExcercises() const;
    bool IsSimpleEquipment() const;
    bool HasUncompletedExerciseOnEquipment(int estateTypeId) const;
    /*  The level that a trainer needs for it, and the experience that it brings him.  */
    int TrainerLevel() const;
    int TrainerExp() const;

    bool CanUseEquipment(const IEquipmentInfo& equipment, std::optional<int> tier = std::nullopt) const;
    /*  A finished exercise advances at most one objective of each type.  */
    void CompleteStep(const Exercise& exercise, const IEquipmentInfo& equipment);
    using BaseQuestLogic::CompleteStep;

    QuestRewards Reward() const override {
        return ApplyBonusesToObjectiveReward(BaseQuestLogicWithObjectives::Reward());
    }
    /*  The reward if the next exercise were done on that piece.  */
    QuestRewards CalculateEstimatedRewardsForEquipment(const IEquipmentInfo& equipment) const;
    /*  A trainer's bonus on the coins, as a share. His client sets the function, and the claim clears it.  */
    float AdditionalCoinsBonus() const { return getCoinsBonusDelegate ? getCoinsBonusDelegate() : 0; }
    Delegate<float()> getCoinsBonusDelegate;
    /*  What a rewarded video would multiply the coins by, and what one has; 0 for none.  */
    float GetPossibleCoinsMultiplier() const;
    float GetActiveCoinsMultiplier() const { return data->activeCoinsMultiplier; }
    void ActivateCoinsMultiplier() { data->activeCoinsMultiplier = GetPossibleCoinsMultiplier(); }
    bool Claim() override;

    void OnVisitorKick();
    void OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    void Unsubscribe() override;

    // The wait for the next visitor.
    std::string SkipContextTag() const override { return "Visitor"; }

private:
    SharedSkipSettings UsualSkipSettings() const override;
    void StartTicking();
    QuestRewards ApplyBonusesToObjectiveReward(const QuestRewards& rewards) const;

    Inject<Context> binder{this};
    Inject<VisitorQuestsManager> visitorQuestsManager{this};

    const Modifiers rewardModifiers_;
    bool isTicking_ = false;
};

}
