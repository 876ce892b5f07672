/*
 * Fills the cards of the training window and reports which one was pressed. SportTrainingViewData
 * joins each exercise with what the player has for it, and the view model hands the rows to the
 * cards by place. A press travels the other way, from the button through the card's event to
 * onExerciseSelected with the card's index. The listener must therefore keep its exercises in the
 * order of the rows.
 */
#include "game/features/sport/view/SportsmanTrainingWindow.h"

#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/view/SportsmanTile.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

// The counts are read once, here; to show later changes a new object has to be built.
SportTrainingViewData::SportTrainingViewData(std::span<const SportExercise> rows, const IStorage& storage,
                                             const LogicSportsmen& sportsmen) {
    for (const SportExercise& row : rows)
        exercises.push_back(
            {row, storage.GetCommodityCount(row.needCommodity), sportsmen.CountAvailable(row.trainFrom)});
}

void SportsmanTrainingExerciceView::OnWake() {
    GenericView()->SetButtonCallback("buyButton", this,
                                     [](SportsmanTrainingExerciceView* card) { card->onButtonPressed(); });
}

void SportsmanTrainingExerciceView::FillData(const SportTrainingExerciseViewData& data) {
    UIGenericView& view = *GenericView();
    ShowGrade(view, data.exercise.trainTo, "resultSportsman", "sportName");
    ShowGrade(view, data.exercise.trainFrom, "neededSportsmanIcon", "neededSportsmanName");
    // Compares what the player has with a need of one, as the resource's text does below.
    view.SetText("neededSportsmanText", Words::Marked(colors().InOneLine(data.sportsmanCount, 1)));
    view.SetSprite("needResourceIcon", data.exercise.needCommodity.GetIcon());
    view.SetText("neededResourceName", data.exercise.needCommodity.Name());
    view.SetText("neededResourceText", Words::Marked(colors().InOneLine(data.resourceCount, 1)));
    view.SetText("durationText", PrintHelper::GetTimeString(data.exercise.duration));
    // Only the sportsmen decide the label. With two of them and no resource it still offers to
    // train, and the missing resource comes up after the press.
    view.SetText("buyButtonText",
                 Words::Key(data.sportsmanCount > 0 ? "SportsmanTraining.Train" : "SportsmanTraining.BuyMissing"));
}

void SportsmanTrainingViewModel::OnWake() {
    // Each lambda copies the index before it is raised, so the first card reports 0, the second 1,
    // and so on.
    for (int index = 0; const Handle<SportsmanTrainingExerciceView>& card : exerciceViews())
        card->onButtonPressed.Add(this, [this, chosen = index++] { onExerciseSelected(chosen); });
}

void SportsmanTrainingViewModel::FillExercisesFields(const SportTrainingViewData& viewData) {
    const auto& cards = exerciceViews();
    // Surplus exercises are logged and left out: with four exercises and three cards, places 0 to
    // 2 are filled and the last exercise has no card.
    if (viewData.exercises.size() > cards.size())
        Debug::LogError("Count of exercises {0} no same than exercisec view {1}, can fill wrong valuers",
                        viewData.exercises.size(), cards.size());
    headerText_.Set(viewData.headerText);
    for (size_t at = 0; at < cards.size(); ++at) {
        cards[at]->GetObject().SetActive(at < viewData.exercises.size());
        if (at < viewData.exercises.size()) cards[at]->FillData(viewData.exercises[at]);
    }
}

}
