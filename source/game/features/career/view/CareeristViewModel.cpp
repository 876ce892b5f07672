/*
 * Copies a talent's state into properties that the interface can bind to. UpdateViewWith chooses
 * the talent, Refresh reads everything again, and RefreshEnergy reads only the part that changes
 * by itself. Each stat is filled through Show, whose result becomes the preview bar beside it. The
 * classes with amounts do not follow a talent: they show a fixed number until CompareWith sets it
 * against one.
 */
#include "game/features/career/view/CareeristViewModel.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

float CareeristStatsViewModel::Show(const CareeristStat& stat, int additionalPoints) {
    const LeveledValue& points = stat.leveledValue;
    level.Set(points.Level());
    value.Set(points.Value());
    valueProgress.Set(stat.Progress());
    additionalValue.Set(additionalPoints);
    // The last level has no next one to measure against, so the bar is full and the text says so.
    if (points.IsMax()) {
        progress.Set(Format("<color=#ffffff>{0}</color>", Loc::Get("idMax")));
        return 1;
    }
    const int width = points.NeedForNextLevel();
    // The preview stops at the end of the level: with 70 of 100 points and 50 more to come, it
    // shows 100 of 100 and returns 1, not 1.2.
    const int projected = std::min(width, points.CurrentLevelValue() + additionalPoints);
    // With points to come, the first number is left out of the white tag and so stands apart from
    // the width; without them the whole text is white.
    progress.Set(Format(additionalPoints ? "{0}<color=#ffffff>/{1}</color>" : "<color=#ffffff>{0}/{1}</color>",
                        PrintHelper::FormatCurrencyAmount(projected), PrintHelper::FormatCurrencyAmount(width)));
    // A width of 0 counts as full, which also avoids dividing by it.
    return width > 0 ? static_cast<float>(projected) / static_cast<float>(width) : 1;
}

void CareeristViewModel::UpdateViewWith(Careerist& careerist, const IPersonaManager& personaManager) {
    // The model must be set before Refresh, which returns at once without one.
    model.Set(&careerist);
    portrait.Set(personaManager.GetView(careerist));
    Refresh();
}

void CareeristViewModel::Refresh() {
    if (!model()) return;
    Careerist& careerist = *model();
    const ExpLevel& exp = careerist.Exp();
    const bool isAtTop = exp.NeedForNextLevel() < 1;
    name.Set(careerist.Person().Name());
    level.Set(exp.Level());
    // The bar is full at the last level and also while a level-up waits to be taken; otherwise it
    // shows the fraction of the level.
    expRatio.Set(isAtTop || exp.CanLevelUp() ? 1 : exp.ExpFractF());
    progressString.Set(isAtTop ? Loc::Get("idMax") : exp.Levels().GetExpRatioStr(exp.Experience(), exp.Level()));
    canStartTraining.Set(careerist.IsAvailable());
    isPerformingTrainingSequence.Set(careerist.IsPerformingTrainingSequence());
    RefreshEnergy();
    SetTrainingEffects(careerist.GetCurrentTrainingEffects());
}

void CareeristViewModel::RefreshEnergy() {
    if (!model()) return;
    AutoRestoringValue& energy = model()->Energy();
    energyValue.Set(energy.Value());
    energyProgress.Set(energy.Ratio());
    // Paused energy does not count as coming back, even when it is below its maximum.
    isRestoringEnergy.Set(!energy.IsPaused() && energy.Value() < energy.MaxValue());
}

std::string CareeristViewModel::TimeTillRestore() const {
    // Relies on the flag that RefreshEnergy sets, so the text is as current as the last call of
    // it.
    if (!model() || !isRestoringEnergy()) return {};
    const TimeSpan left = model()->Energy().TimeTillNextRestore().value_or(TimeSpan::zero);
    return PrintHelper::ToShortTimeString(std::max(left, TimeSpan(TimeSpan::perSecond))); // less would have no text
}

void CareeristViewModel::SetTrainingEffects(const ExerciseEffects& effects) {
    // Needs a model, which Refresh has checked before it calls this. Show fills the stat's own
    // properties and returns the bar's length, so one call does both; a stat that the training
    // does not touch gets 0 points.
    const auto show = [&](ExerciseType type, const Stat& stat, Property<float>& additional) {
        additional.Set(stat()->Show(model()->GetStat(type), effects.Get(type, 0)));
    };
    show(ExerciseType::Arms, arms, additionalArms);
    show(ExerciseType::Cardio, cardio, additionalCardio);
    show(ExerciseType::Legs, legs, additionalLegs);
    show(ExerciseType::Torso, torso, additionalTorso);
}

StatsWithAmountViewModel::StatsWithAmountViewModel(ExerciseType type, int value, std::string_view prefix)
    : type(type)
    , value(value) {
    icon.Set(Icons::Stats::GetStatIcon(type));
    amount.Set(Format("{0}{1}", prefix, value));
}

void StatsWithAmountViewModel::CompareWith(Careerist& careerist, const ColorTriad& colors) {
    amount.Set(colors.InOneLine(careerist.GetStat(type).Level(), value));
}

StatsWithAmountProgressBarViewModel::StatsWithAmountProgressBarViewModel(ExerciseType type, int value,
                                                                         const ColorTriad& colors)
    : StatsWithAmountViewModel(type, value, "") {
    // With no talent to compare, both bars have the same length and the colour is neutral.
    progressBar.Set(CalculateValue(value));
    additionalProgressBar.Set(CalculateValue(value));
    progressBarColor.Set(colors.neutralColor);
}

void StatsWithAmountProgressBarViewModel::CompareWith(Careerist& careerist, const ColorTriad& colors) {
    StatsWithAmountViewModel::CompareWith(careerist, colors);
    const int level = careerist.GetStat(type).Level();
    progressBarColor.Set(level < value ? colors.notEnoughColor : colors.enoughColor);
    // With 5 asked for and level 3, the bars are 0.5 and 0.3 in the colour for not enough. With
    // level 7 they are 0.7 and 0.5 in the colour for enough, so the part between them is what is
    // lacking or what is left over.
    progressBar.Set(CalculateValue(std::max(level, value)));
    additionalProgressBar.Set(CalculateValue(std::min(level, value)));
}

}
