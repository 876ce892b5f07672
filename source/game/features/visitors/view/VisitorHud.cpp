/*
 * Paints the selected visitor's card and runs two buttons of the HUD. The card knows no quest
 * rules: it shows the wishes, reward and button flags it is handed, and passes presses on through
 * delegates. The list button repeats the two numbers that a signal brings. The skip button asks
 * for its price whenever the HUD checks whether it can be enabled; a click asks again, opens a
 * confirmation and remembers which guests it is about until the player agrees.
 */
#include "game/features/visitors/view/VisitorHud.h"

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/quests/view/QuestRewardView.h"
#include "game/features/visitors/ISkipAllFeature.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// A wish for one particular exercise shows that exercise's icon and tier; a wish for a mere type
// of exercise shows the type's icon and tier 0. Stars and counts come from the objective either
// way.
HUDVisitorPanelIcon::Content TaskOf(const VisitorQuestObjectiveLogic& objective) {
    const Exercise* const exercise = objective.GetExercise();
    return {.sprite = exercise ? ResourcesProvider::GetIcon("exercise", exercise->icon)
                               : GUICollections::GetExerciseIcon(objective.GetExerciseType()),
            .tier = exercise ? exercise->tier : 0,
            .stars = objective.GetData().equipmentUpgradeLevel,
            .done = objective.IterationsDone(),
            .goal = objective.IterationsGoal()};
}
}

void HUDVisitorPanelIcon::ShowWish(const VisitorQuestObjectiveLogic* wish) {
    Show(wish ? std::optional(TaskOf(*wish)) : std::nullopt);
    GetObject().Get<Button>()->SetEnabled(wish && !wish->Completed());
}

void HUDVisitorPanel::OnWake() {
    WireButtons(this, {{"btnKick", &onKickRequest},
                       {"btnClaim", &onClaimRequest},
                       {"btnAssignTrainer", &onAssignTrainer},
                       {"btnTrainerNotAvailable", &onAssignTrainer},
                       {"btnNotTrainerWithSkill", &onAssignTrainer}});
    // Each handler keeps its own copy of the place and looks at onTaskClick only when pressed, so
    // the delegate may be set after the panel has woken.
    for (size_t at = 0; at < VisitorQuestLogic::maxObjectives; ++at)
        TaskIcon(at).GetObject().Get<Button>()->press.Add(this, [this, at] {
            if (onTaskClick) onTaskClick(at);
        });
}

// Places count from 0 but the scene names from 1: place 0 is "Task1". The result is dereferenced
// unchecked, so the layout needs an icon for every place below maxObjectives.
HUDVisitorPanelIcon& HUDVisitorPanel::TaskIcon(size_t at) const {
    return *GenericView()->GetComponent<HUDVisitorPanelIcon>(Format("Task{0}", at + 1));
}

void HUDVisitorPanel::SetTasks(const VisitorQuestLogic& quest) {
    // Goes through all the places, not just the quest's wishes, so that icons filled for a
    // previous visitor with more wishes are cleared.
    for (size_t at = 0; at < VisitorQuestLogic::maxObjectives; ++at)
        TaskIcon(at).ShowWish(at < quest.Objectives().Size() ? &*quest.Objectives()[at] : nullptr);
}

void HUDVisitorPanel::SetQuestReward(const QuestRewards& value, bool shouldBecomeSprortsman) {
    GenericView()->GetComponent<VisitorQuestRewardView>("visitorReward")->SetRewards(value, shouldBecomeSprortsman);
    GenericView()->SetSprite("pay", VisitorQuestRewardView::IconOf(value, shouldBecomeSprortsman));
}

// The flags are applied one by one and nothing here makes them exclude each other; the caller has
// to pick a sensible set.
void HUDVisitorPanel::SetButtons(const Buttons& buttons) {
    UIGenericView& view = *GenericView();
    view.SetActive("btnKick", buttons.btnKickOn);
    view.SetActive("btnClaim", buttons.btnClaimOn);
    view.SetActive("btnAssignTrainer", buttons.btnAssignTrainerOn);
    view.SetActive("btnTrainerNotAvailable", buttons.btnTrainerNotAvailable);
    view.SetActive("btnNotTrainerWithSkill", buttons.btnNotTrainerWithSkill);
    view.SetActive("workingWithTrainer", buttons.workingWithTrainerOn);
    SetBgColor(buttons.workingWithTrainerOn ? trainerClientColor() : "");
}

WindowType VisitorQuestsHudButton::GetWindowType() const { return WindowTypes::VisitorQuests(); }

void VisitorQuestsHudButton::OnWake() {
    visitorQuestsUpdated->AddListener(
        this, [this](int visitors, int capacity) { count()->SetText(PrintHelper::OutOf(visitors, capacity)); });
}

int SkipAllHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.skipAll; }

void SkipAllHudButton::OnWake() {
    levelUp->AddListener(this, [this](int) { InvalidateCost(); });
    levelLoaded->AddListener(this, [this](int) { InvalidateCost(); });
    logicPersonManager->characterStateChangedEvent.Add(this,
                                                       [this](int, PersonState, PersonState) { InvalidateCost(); });
}

void SkipAllHudButton::InvalidateCost() { Hud().RequestUpdateHUD(); }

// Without a price the old text stays in place, and only the result tells that there is nothing to
// skip.
bool SkipAllHudButton::CanBeEnabled() {
    const std::optional<Cost> cost = skipAllFeature->SkipCostForAllVisitors();
    if (cost) value()->SetText(cost->ToString());
    return cost.has_value();
}

void SkipAllHudButton::OnClick() {
    const std::optional<Cost> cost = skipAllFeature->SkipCostForAllVisitors();
    // Stands before the early return, so that a button whose price has just vanished is refreshed
    // too.
    InvalidateCost();
    if (!cost) return;
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnCustom(cost->ToItemPrice(),
                     {.header = Loc::Get("skipAll"),
                      .text = Loc::Get("skipAllConfirmQuestion"),
                      .cancelOn = true,
                      .customIcon = "hud/skip all"},
                     skipAllFeature->TotalSkipExpGain(), skipAllFeature->TotalSkipCoinsGain());
    // Visitors may change state while the window is open. The guests and the price are therefore
    // fixed here, and SkipAll receives just what the player was asked about. Another click
    // replaces both the list and the handler.
    asked_ = skipAllFeature->VisitorsToSkip();
    confirm.onConfirm = {this, [this, agreed = cost->value] { skipAllFeature->SkipAll(asked_, agreed); }};
}

}
