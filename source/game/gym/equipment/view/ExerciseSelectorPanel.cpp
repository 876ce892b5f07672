/*
 * Fills three exercise cards and an upgrade button, and passes presses on to handlers that the
 * owner sets. UpdateIcons decides which cards are seen and what they say; SetActiveMode decides
 * whether they can be pressed and what energy they show. Each card remembers flags from both calls
 * and combines them, so either may come first. A press on a pale card brings up a message instead
 * of calling the handler, and the next update of either kind takes it away.
 */
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"

#include "engine/interface/Rectangle.h"
#include "game/core/localization/PrintHelper.h"
#include "game/ui/hud/StatIcons.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

void ExerciseSelectorIcon::Fill(const Exercise& exercise, bool showStats) {
    UIGenericView& view = *GenericView();
    // Without a picture of its own the exercise leaves in place whatever sprite the card had.
    if (std::string picture = ResourcesProvider::GetExerciseIcon(exercise.icon); !picture.empty())
        view.SetSprite("ExerciseIcon", std::move(picture));
    view.SetSprite("ExerciseLevelIcon", ResourcesProvider::GetIcon("exercise tier", exercise.tier));
    view.SetText("Duration", PrintHelper::ToShortTimeString(exercise.duration));
    ShowVerticalOffset(showStats);

    const auto sorted = exercise.stats.GetSorted();
    const auto fillStat = [&](int line, std::string_view pattern) {
        const Stats::StatValue& stat = sorted[static_cast<size_t>(line)];
        StatIcon& icon = *view.GetComponent<StatsGrid>("StatsGrid")->GetIcon(line);
        icon.SetSpriteStatIcon(Icons::Stats::GetStatIcon(stat.type));
        icon.SetTxtStatAmount(Format(pattern, stat.value));
    };
    fillStat(0, "+{0}");
    fillStat(1, "{0}");
    showsMainStat_ = showStats;
    // A second stat below 1 is hidden, though its icon and text have been filled.
    hasSecondStat_ = sorted[1].value >= 1;
    ShowStats();
}

// Called after every change of a flag, because Fill knows the stats and SetActiveMode knows who
// trains; setting visibility in just one of them would undo the other's choice.
void ExerciseSelectorIcon::ShowStats() {
    const StatsGrid& stats = *GenericView()->GetComponent<StatsGrid>("StatsGrid");
    stats.GetIcon(0)->GetObject().SetActive(showsMainStat_);
    stats.GetIcon(1)->GetObject().SetActive(hasSecondStat_ && !isForTalent_);
}

void ExerciseSelectorIcon::ShowVerticalOffset(bool showStats) {
    SceneObject& picture = *GenericView()->GetGameObject("ExerciseIcon");
    Rectangle& place = *picture.GetRectangle();
    place.SetPosition({place.Position().x, showStats ? verticalOffsetWithNoStats() : verticalOffsetWithStats()});
    picture.transform.SetLocalScale(showStats ? 1 : scaleWithoutStats());
}

// A cost above 0 is what marks a talent here. With (true, 5) the card can be pressed, shows an
// energy of 5 and hides its second stat; with (false, 5) the energy is hidden as well, but the
// second stat stays hidden.
void ExerciseSelectorIcon::SetActiveMode(bool isActive, int energyCost) {
    GenericView()->GetComponent<Button>("Button")->button.Set(isActive);
    GenericView()->SetActive("HideButton", !isActive);
    GenericView()->SetActive("Energy", isActive && energyCost > 0);
    GenericView()->SetText("EnergyCost", std::to_string(energyCost));
    isForTalent_ = energyCost > 0;
    ShowStats();
}

void UpgradeEquipmentIcon::SetStates(UpgradeAvailabilityState state, int currentUpgradeLevel,
                                     int nextUpgradeProfileLevel) {
    using enum UpgradeAvailabilityState;
    GetObject().SetActive(state != FeatureUnavailable);
    if (state == FeatureUnavailable) return;
    UIGenericView& view = *GenericView();
    // Two states share the locked look, whether the whole feature or just this piece is still
    // waiting.
    view.SetActive("UpgradeLocked", state == FeatureAvailable || state == EquipmentLocked);
    view.SetActive("UpgradeAvailable", state == EquipmentAvailable);
    view.SetActive("UpgradeFull", state == EquipmentFull);
    view.GetComponent<StarsIcon>("Stars")->SetLevel(currentUpgradeLevel);
    view.SetText("LevelRequired", std::to_string(nextUpgradeProfileLevel));
}

// The handlers are looked up at the moment of the press, so they may be set or replaced after
// waking, and a press without one does nothing. The tier is captured by value because the loop
// variable is gone by then.
void ExerciseSelectorPanel::OnWake() {
    for (int tier = 0; tier < cardCount; ++tier) {
        UIGenericView& card = *GetExerciseSelectorIcon(tier)->GenericView();
        card.SetButtonCallback("HideButton", this, &ExerciseSelectorPanel::OnHideButtonClick);
        card.GetComponent<Button>("Button")->press.Add(this, [this, tier] {
            if (exerciseSelectHandler) exerciseSelectHandler(tier);
        });
    }
    GenericView()->GetSubView("UpgradeButton")->GetComponent<Button>("Button")->press.Add(this, [this] {
        if (upgradeButtonHandler) upgradeButtonHandler();
    });
    SetActiveMode(false);
}

// Indices count from 0 and the names in the view from 1, so index 0 finds "Exercise1".
Found<ExerciseSelectorIcon> ExerciseSelectorPanel::GetExerciseSelectorIcon(int idx) const {
    if (idx < 0 || idx >= cardCount) return nullptr;
    return GenericView()->GetComponent<ExerciseSelectorIcon>(Format("Exercise{0}", idx + 1));
}

void ExerciseSelectorPanel::UpdateIcons(const EstateType& estateType, int maxExerciseTier, bool showStats) {
    GenericView()->SetActive("SelectClientMessage", false);
    GenericView()->SetText("WorkstationName", Words::Key(estateType.locNameId));
    for (int tier = 0; tier < cardCount; ++tier) {
        const auto& exercise = estateType.exercises[static_cast<size_t>(tier)];
        ExerciseSelectorIcon& card = *GetExerciseSelectorIcon(tier);
        // The highest tier works as a count: 2 offers the cards 0 and 1. An empty exercise slot
        // hides its card even within that range.
        const bool isOffered = exercise && tier < maxExerciseTier;
        card.GetObject().SetActive(isOffered);
        if (isOffered) card.Fill(*exercise, showStats);
    }
}

void ExerciseSelectorPanel::SetUpgradeStates(UpgradeAvailabilityState state, int currentUpgradeLevel,
                                             int nextUpgradeProfileLevel) {
    GenericView()
        ->GetComponent<UpgradeEquipmentIcon>("UpgradeButton")
        ->SetStates(state, currentUpgradeLevel, nextUpgradeProfileLevel);
}

// Hidden cards are set too, so a card that UpdateIcons shows later already has the right mode.
void ExerciseSelectorPanel::SetActiveMode(bool value, int energyCost) {
    for (int tier = 0; tier < cardCount; ++tier) GetExerciseSelectorIcon(tier)->SetActiveMode(value, energyCost);
    GenericView()->SetActive("SelectClientMessage", false);
}

}
