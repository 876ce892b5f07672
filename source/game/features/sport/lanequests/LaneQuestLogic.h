/*  Lane quests: cups on the sport club's board, each of which asks for some sportsmen and pays when they are handed
    over. The list of them that the board shows in one of its states is a LaneQuestLogic.  */
#pragma once

#include "game/features/quests/BaseQuestManager.h"
#include "game/features/sport/lanequests/LaneQuestSaveModel.h"

namespace Quillfen::Liftora {

class LogicSportsmen;

/*  Its progress is how many the player could hand over now. It is completed only by the claim.  */
class SportObjectiveLogic : public BaseQuestObjectiveLogic<SportObjectiveData> {
public:
    SportObjectiveLogic(SportObjectiveData objectiveData, const LogicSportsmen& sportsmen);

    SportsmanType GetSportsmanType() const { return data.sportsmanType; }
    int IterationsDone() const override;

private:
    Handle<const LogicSportsmen> sportsmen_;
};

class SingleSportLaneQuest
    : public BaseQuestLogicWithObjectives<SingleSportLaneQuest, SportLaneQuestData, SportObjectiveLogic> {
public:
    explicit SingleSportLaneQuest(Shared<SportLaneQuestData> questData)
        : BaseQuestLogicWithObjectives(std::move(questData)) {}

    const std::string& QuestTypeId() const { return data->questTypeId; }
    const std::vector<SportQuestReward>& GetRewards() const { return data->rewards; }
    /*  Returns who is missing; empty when the quest can be claimed.  */
    std::vector<SportsmanCostUnit> GetSporsmenShortage() const;
    void ForceComplete();
};

class LaneQuestLogic : public QuestScope<SingleSportLaneQuest> {
public:
    explicit LaneQuestLogic(Shared<const LaneQuestSaveModel> model)
        : model_(std::move(model)) {}

    LaneQuestState State() const { return model_->questState; }
    bool IsCooldown() const { return State() == LaneQuestState::WaitForNewQuests; }
    const TimerFloat& CurrentStateTimer() const { return model_->questStateTimer; }
    bool IsLastProgressAccumulationFailed() const { return model_->isLastProgressAccumulationFailed; }
    int QuestsCount() const { return static_cast<int>(GetQuestList().Size()); }
    int ClaimedCount() const;

private:
    Shared<const LaneQuestSaveModel> model_;
};

}
