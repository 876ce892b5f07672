/*
 * Fills the rows of the board's lists from quest logic. The two list classes first set their
 * number of items and then pass each item its objective or reward, and the items switch named
 * parts of their view on and off. Nothing is remembered between calls, so a change in the quest or
 * in the sportsmen shows only after the lists are filled again.
 */
#include "game/features/sport/lanequests/LaneQuestLists.h"

#include "engine/interface/widgets/Text.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/view/SportsmanTile.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
// A resource has the icon of its own item, while the other kinds have one icon each. A value
// outside the enumeration gives an empty name.
std::string IconOfPrize(const SportQuestReward& reward) {
    switch (reward.rewardType) {
    case SportQuestRewardType::Coin: return GUICollections::GetSpriteCoins();
    case SportQuestRewardType::Platinum: return Platinum().GetIcon();
    case SportQuestRewardType::FitPoints: return GUICollections::GetSpriteFitPoints();
    case SportQuestRewardType::Resource: return reward.itemId.GetIcon();
    case SportQuestRewardType::Experience: return GUICollections::GetSpriteExp();
    case SportQuestRewardType::Ravurora: return GUICollections::GetSpriteBucks();
    }
    return {};
}
}

void LaneQuestNameItem::Show(PanelState panelState, QuestState questState, Words questName,
                             std::string questNameColor) {
    UIGenericView& view = *GenericView();
    // Active and Selected tabs both count as announced. The state icons depend on this as well,
    // because an inactive tab is shown with the default state, which is New and would otherwise
    // light the icon for new quests.
    const bool isAnnounced = panelState != PanelState::Inactive;
    view.SetActive("inactiveBack", !isAnnounced);
    view.SetActive("normalBack", panelState == PanelState::Active);
    view.SetActive("selectedBack", panelState == PanelState::Selected);
    view.SetActive("newIcon", isAnnounced && questState == QuestState::New);
    view.SetActive("completedIcon", isAnnounced && questState == QuestState::Completed);
    view.SetActive("claimedIcon", isAnnounced && questState == QuestState::Claimed);
    view.SetActive("questName", isAnnounced);
    view.SetText("questName", std::move(questName));
    view.GetComponent<Text>("questName")->ink.Set(std::move(questNameColor));
}

void LaneQuestObjectiveItem::Show(const SportObjectiveLogic& objective, int available, bool isClaimed,
                                  bool isCountShowing) {
    UIGenericView& view = *GenericView();
    const int goal = objective.IterationsGoal();
    ShowGrade(view, objective.GetSportsmanType(), "objectiveIcon");
    // A claimed quest shows its goal on both sides, since the sportsmen handed over are no longer
    // available: with a goal of 3 it reads 3 of 3, whatever the player has left. Before the claim
    // the available number is not cut to the goal.
    view.SetText("objectiveCount", Words::Marked(colors().InOneLine(isClaimed ? goal : available, goal)));
    view.SetActive("objectiveCount", isCountShowing);
    view.SetActive("completedIcon", isClaimed);
}

void LaneQuestRewardItem::SetReward(const SportQuestReward& reward) {
    GenericView()->SetSprite("rewardIcon", IconOfPrize(reward));
    GenericView()->SetText("rewardCount", Words::Number(reward.count));
}

void LaneQuestObjectivesList::SetObjectives(const SingleSportLaneQuest* quest, const LogicSportsmen& sportsmen,
                                            bool isCountShowing) {
    // Without a quest the count becomes 0 and the loop does not run, so the null pointer is not
    // followed below.
    UpdateItemsCount(quest ? quest->Objectives().Size() : 0);
    for (size_t at = 0; at < Count(); ++at) {
        const SportObjectiveLogic& objective = *quest->Objectives()[at];
        (*this)[at].Show(objective, sportsmen.CountAvailable(objective.GetSportsmanType()), quest->Claimed(),
                         isCountShowing);
    }
}

void LaneQuestRewardsList::SetReward(const SingleSportLaneQuest& quest) {
    UpdateItemsCount(quest.GetRewards().size());
    for (size_t at = 0; at < Count(); ++at) (*this)[at].SetReward(quest.GetRewards()[at]);
}

}
