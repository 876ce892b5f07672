/*
 * Fills the window's bound properties and lists from the quest logic. UpdateQuestView picks the
 * panel of the series or of the cooldown, fills it, then draws the bonus and the time left or the
 * skip cost. The chosen tab is kept as an index and put right at each refresh. Presses pass a
 * guard and go out as events; for the bonus, the view starts the logic's countdown and fades the
 * picture when the logic answers.
 */
#include "game/features/sport/lanequests/SportLaneQuestWindow.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Motions.h"
#include "engine/interface/widgets/Group.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/sport/lanequests/LaneQuestGenerator.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"

namespace Quillfen::Liftora {

namespace {
constexpr float bonusSeconds = 3;

LaneQuestNameItem::QuestState TabStateOf(const SingleSportLaneQuest& quest) {
    using enum LaneQuestNameItem::QuestState;
    // Claimed is tested first, because the sportsmen are handed over in a claim and the shortage
    // could make a claimed quest look New.
    return quest.Claimed() ? Claimed : quest.GetSporsmenShortage().empty() ? Completed : New;
}
}

void SportLaneQuestViewModel::OnWake() {
    namesList()->onItemSelected_Callback = {this, [this](LaneQuestNameItem* tab) { SetSelectedQuest(tab->idx); }};
    claimButton()->press.Add(this, [this] { PressUnlessJustShown(onClaimButtonPressed); });
    logic->onRewardTaken.Add(this, &SportLaneQuestViewModel::FadeSequenceReward);
    logic->onRewardUpdated.Add(this, &SportLaneQuestViewModel::ShowSequenceReward);
}

void SportLaneQuestViewModel::PressUnlessJustShown(Event<>& button) {
    if (!guard_.IsResting()) button();
}

bool SportLaneQuestViewModel::SetSelectedQuest(int index) {
    if (!logic->CurrentLaneQuest().GetQuest(index)) return false;
    selectedQuestIndex_ = index;
    UpdateQuestView();
    return true;
}

void SportLaneQuestViewModel::UpdateQuestView() {
    const LaneQuestLogic& quests = logic->CurrentLaneQuest();
    // Compares the panel still on show with the new state, so it has to run before the two Set
    // calls below; after them the switch could no longer be seen and the guard would not be told.
    if (quests.IsCooldown() ? isSeriesShown_() : isCooldownShown_()) guard_.ButtonsChanged();
    // The next series may be shorter: with index 3 chosen and only 2 quests, the choice falls back
    // to 0.
    if (!quests.GetQuest(selectedQuestIndex_)) selectedQuestIndex_ = 0;

    isSeriesShown_.Set(!quests.IsCooldown());
    isCooldownShown_.Set(quests.IsCooldown());
    quests.IsCooldown() ? ShowCooldown(quests) : ShowSeries(quests);
    ShowSequenceReward();
    OnUpdate();
}

void SportLaneQuestViewModel::OnUpdate() {
    if (const ISkippable* const cooldown = logic->CurrentStateSkippable()) {
        const std::optional<ItemPrice> cost = cooldown->SkipCost();
        skipCost_.Set(PrintHelper::FormatCurrencyAmount(cost ? cost->AmountOf(CurrencyType::RavUrora) : 0));
    } else {
        timer_.Set(PrintHelper::GetTimeString(logic->CurrentLaneQuest().CurrentStateTimer().TimeLeft()));
    }
}

void SportLaneQuestViewModel::ShowSeries(const LaneQuestLogic& series) {
    header_.Set(Loc::Get("laneQuestApplyForChamp"));
    bubble_.Set(Loc::Get(logic->IsTutorialQuest() ? "laneQuestLetsdoit" : "laneQuestEventsDuration"));
    progress_.Set(logic->Progress());
    isTimerShown_.Set(!logic->IsTutorialQuest());
    ShowTabs(series);

    const Handle<SingleSportLaneQuest> quest = series.GetQuest(selectedQuestIndex_);
    if (!quest) return;
    selectedQuestName_.Set(Loc::Get(quest->Claimed() ? "laneQuestParticipated" : "laneQuestRequiredPros"));
    objectivesList()->SetObjectives(quest.Get(), *logicSportsmen, /*isCountShowing=*/true);
    rewardsList()->SetReward(*quest);
    // The button is offered for a quest that lacks sportsmen too, as a press then leads to their
    // purchase. Only its motion is kept for a quest that is Completed.
    isClaimable_.Set(!quest->Claimed());
    isClaimed_.Set(quest->Claimed());
    claimButtonAnimation()->Get<Motions>()->SetEnabled(TabStateOf(*quest) == LaneQuestNameItem::QuestState::Completed);
}

void SportLaneQuestViewModel::ShowTabs(const LaneQuestLogic& series) {
    using enum LaneQuestNameItem::PanelState;
    // The number of tabs does not follow the series: with 3 quests, tabs 0 to 2 are filled and
    // those after them are Inactive.
    namesList()->UpdateItemsCount(LaneQuestGenerator::mostQuests);
    for (int index = 0; const Handle<LaneQuestNameItem>& tab : namesList()->Items()) {
        // The selection callback reads idx from the tab, so it is set even where there is no
        // quest; SetSelectedQuest then refuses that index.
        tab->idx = index++;
        if (const Handle<SingleSportLaneQuest> quest = series.GetQuest(tab->idx))
            tab->Show(tab->idx == selectedQuestIndex_ ? Selected : Active, TabStateOf(*quest),
                      Words::Key(quest->QuestTypeId()),
                      quest->Claimed() ? claimedQuestNameColor() : normalQuestNameColor());
        else
            tab->Show(Inactive);
    }
}

void SportLaneQuestViewModel::ShowCooldown(const LaneQuestLogic& cooldown) {
    const bool hasFailed = cooldown.IsLastProgressAccumulationFailed();
    header_.Set(Loc::Get("laneQuestEventsEnded"));
    bubble_.Set(Loc::Get(hasFailed ? "laneQuestFailedInTime" : "laneQuestSuccesfulyParticipated"));
    cooldownResult_.Set(Loc::Get(hasFailed ? "laneQuestFailedHeader" : "laneQuestSuccessHeader"));
    isSkippable_.Set(DataTables::Instance().balanceData.quests.laneQuests.enableSkipButton);
    nextObjectivesList()->SetObjectives(cooldown.GetQuest(0).Get(), *logicSportsmen, /*isCountShowing=*/false);
    // Relies on the logic having a skippable state, so this method may be called only in a
    // cooldown.
    cooldownCostView()->SetView(*logic->CurrentStateSkippable());
}

void SportLaneQuestViewModel::ShowSequenceReward() {
    const Shared<CurrencyReward>& bonus = logic->SequenceReward();
    isBonusShown_.Set(bonus && logic->CurrentLaneQuest().IsCooldown());
    if (!bonus) return;
    bonusImage_.Set(bonus->currency.GetIcon());
    bonusValue_.Set(PrintHelper::FormatCurrencyAmount(bonus->Amount()));
    // Reached at each refresh while there is a bonus; the logic ignores the repeated calls, so the
    // 3 seconds count from the first.
    logic->DestroyRewardInSeconds(bonusSeconds);
}

void SportLaneQuestViewModel::FadeSequenceReward(float seconds) {
    // An earlier fade left the opacity at 0, so without this a later bonus would stay invisible.
    sequenceRewardCanvas()->GetOrAdd<Group>().opacity.Set(1);
    FadeTo(*sequenceRewardCanvas(), 0, seconds).With(Ease::InQuad);
}

std::shared_ptr<const IWindowOptions> SportLaneQuestWindow::OptionsNow() const {
    // The chosen tab travels in the options, and ParseOptions selects it again when a window is
    // opened with them.
    const auto options = std::make_shared<SportLaneQuestWindowOptions>();
    options->quest = viewModel->SelectedQuestIndex();
    return options;
}

}
