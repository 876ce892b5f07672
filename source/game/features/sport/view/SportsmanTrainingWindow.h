/*  The window of a sport machine: a card for each of its exercises. It shows what its presenter gives it, and tells
    which card was chosen.  */
#pragma once

#include "game/features/sport/SportTables.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

#include <span>

namespace Quillfen::Liftora {

class LogicSportsmen;

struct SportTrainingExerciseViewData {
    SportExercise exercise;
    int resourceCount = 0, sportsmanCount = 0; /* what the player has of the two things that it takes */
};

struct SportTrainingViewData {
    std::string headerText;
    std::vector<SportTrainingExerciseViewData> exercises;

    SportTrainingViewData(std::span<const SportExercise> rows, const IStorage& storage,
                          const LogicSportsmen& sportsmen);
};

class SportsmanTrainingExerciceView : public UIGenericBehaviour {
public:
    void FillData(const SportTrainingExerciseViewData& data);
    SceneObject& TrainButton() const { return *GenericView()->GetGameObject("buyButton"); }

    Event<> onButtonPressed;

private:
    void OnWake() override;

    Setting<ColorTriad> colors{this, "colors"};
};

class SportsmanTrainingViewModel : public WindowViewModel {
public:
    /*  Cards beyond the exercises are switched off.  */
    void FillExercisesFields(const SportTrainingViewData& viewData);

    Setting<std::vector<Handle<SportsmanTrainingExerciceView>>> exerciceViews{this, "ExerciceViews"};
    Event<int> onExerciseSelected;

private:
    void OnWake() override;

    Property<std::string> headerText_{this, "HeaderText"};
};

class SportsmanTrainingWindow : public WindowOf<SportsmanTrainingViewModel> {
public:
    WindowType GetWindowType() const override { return WindowTypes::SportsmanTraining(); }
    void FillExercisesFields(const SportTrainingViewData& viewData) { viewModel->FillExercisesFields(viewData); }
    const auto& ExerciceViews() const { return viewModel->exerciceViews(); }
    /*  Comes with the place of the card.  */
    Event<int>& OnExerciseSelected() const { return viewModel->onExerciseSelected; }
};

}
