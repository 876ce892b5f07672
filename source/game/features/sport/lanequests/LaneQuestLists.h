/*  The three lists in the window of the quest board: the cups as tabs, whom one asks for, and what it pays.  */
#pragma once

#include "game/features/sport/lanequests/LaneQuestLogic.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/ui/lists/ViewList.h"

namespace Quillfen::Liftora {

class LaneQuestNameItem : public UIBaseViewListItem {
public:
    enum class PanelState { Inactive, Active, Selected };
    /*  A quest is Completed when the player has all that it asks for.  */
    enum class QuestState { New, Completed, Claimed };

    /*  An inactive tab shows neither name nor state.  */
    void Show(PanelState panelState, QuestState questState = {}, Words questName = {}, std::string questNameColor = {});
};

class LaneQuestObjectiveItem : public UIBaseViewListItem {
public:
    void Show(const SportObjectiveLogic& objective, int available, bool isClaimed, bool isCountShowing);

private:
    Setting<ColorTriad> colors{this, "colors"};
};

class LaneQuestRewardItem : public UIBaseViewListItem {
public:
    void SetReward(const SportQuestReward& reward);
};

class LaneQuestNamesList : public UIViewSubList<LaneQuestNameItem> {};

class LaneQuestObjectivesList : public UIViewSubList<LaneQuestObjectiveItem> {
public:
    /*  Empty without a quest.  */
    void SetObjectives(const SingleSportLaneQuest* quest, const LogicSportsmen& sportsmen, bool isCountShowing);
};

class LaneQuestRewardsList : public UIViewSubList<LaneQuestRewardItem> {
public:
    void SetReward(const SingleSportLaneQuest& quest);
};

}
