/*  The window of the quest board. During a series it shows the cups as tabs, and of the chosen one whom it asks for and
    what it pays; in the cooldown how the series went and who will be wanted next. Its presenter answers its buttons
    and tells it when to refresh.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "game/features/sport/lanequests/LaneQuestLists.h"
#include "game/player/economy/view/CostViewSubList.h"
#include "game/ui/input/DoubleTapGuard.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class SportLaneQuestLogic;

struct SportLaneQuestWindowOptions : IWindowOptions {
    int quest = 0;
};

class SportLaneQuestViewModel : public WindowViewModel {
public:
    void UpdateQuestView();
    /*  False, and nothing changes, for a tab without a quest.  */
    bool SetSelectedQuest(int index);
    int SelectedQuestIndex() const { return selectedQuestIndex_; }

    Setting<Handle<Button>> claimButton{this, "ClaimButton"};
    Event<> onClaimButtonPressed, onSkipCooldown;

private:
    void OnWake() override;
    void OnUpdate() override;
    void ShowSeries(const LaneQuestLogic& series);
    void ShowTabs(const LaneQuestLogic& series);
    void ShowCooldown(const LaneQuestLogic& cooldown);
    void ShowSequenceReward();
    void FadeSequenceReward(float seconds);
    /*  The buttons of series and cooldown take each other's place, so the second half of a double tap would meet the
        other one.  */
    void PressUnlessJustShown(Event<>& button);
    void OnSkipCooldownClicked() { PressUnlessJustShown(onSkipCooldown); }

    Inject<SportLaneQuestLogic> logic{this};
    Inject<LogicSportsmen> logicSportsmen{this};

    Setting<std::string> normalQuestNameColor{this, "normalQuestNameColor"};
    Setting<std::string> claimedQuestNameColor{this, "claimedQuestNameColor"};
    Setting<Handle<LaneQuestNamesList>> namesList{this, "questNamesRoot"};
    Setting<Handle<LaneQuestObjectivesList>> objectivesList{this, "objectivesRoot"};
    Setting<Handle<LaneQuestObjectivesList>> nextObjectivesList{this, "nextObjectivesRoot"};
    Setting<Handle<LaneQuestRewardsList>> rewardsList{this, "rewardsRoot"};
    Setting<Handle<CostViewSubList>> cooldownCostView{this, "cooldownCostView"};
    Setting<Handle<SceneObject>> claimButtonAnimation{this, "claimButtonAnimation"};
    Setting<Handle<SceneObject>> sequenceRewardCanvas{this, "sequenceRewardCanvas"};

    Property<std::string> header_{this, "LaneQuestsHeader"}, bubble_{this, "CharacterTextBubble"};
    // A series.
    Property<bool> isSeriesShown_{this, "NormalQuestViewPanelActive"};
    Property<std::string> selectedQuestName_{this, "SelectedQuestName"};
    Property<float> progress_{this, "Progress"};
    Property<std::string> timer_{this, "LaneQuestTimer"};
    Property<bool> isTimerShown_{this, "LaneQuestTimerActive"};
    Property<bool> isClaimable_{this, "ClaimButtonActive"}, isClaimed_{this, "CompleteLabelActive"};
    // The cooldown.
    Property<bool> isCooldownShown_{this, "CooldownQuestViewPanelActive"};
    Property<std::string> cooldownResult_{this, "CooldownResultDescription"};
    Property<bool> isSkippable_{this, "SkipCooldownButtonActive"};
    Property<std::string> skipCost_{this, "SkipCooldownCost"};
    Property<bool> isBonusShown_{this, "SequenceRewardActive"};
    Property<std::string> bonusValue_{this, "SequenceRewardValue"}, bonusImage_{this, "SequenceRewardImage"};
    Operation onSkipCooldownClicked_{this, "OnSkipCooldownClicked", &SportLaneQuestViewModel::OnSkipCooldownClicked};

    int selectedQuestIndex_ = 0;
    DoubleTapGuard guard_;
};

class SportLaneQuestWindow : public WindowOf<SportLaneQuestViewModel, SportLaneQuestWindowOptions>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::SportLaneQuest(); }
    SportLaneQuestViewModel& ViewModel() const { return *viewModel; }
    Button& ClaimButton() const { return *viewModel->claimButton(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;

private:
    void ParseOptions(const SportLaneQuestWindowOptions& options) override {
        viewModel->SetSelectedQuest(options.quest);
    }
};

}
