/*  Opens the training window when a free sport machine is selected, and turns a chosen exercise into a training, the
    offer of the missing sportsman, or the way to the shop. The window comes back after such a detour.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/sport/SportsmanTrainingLogic.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;
class SportsmanTrainingWindow;
class SportsmenEvaluator;
class UIBaseView;

class SportsmanTrainingPresenter : public BasePresenterOf<ISportsmanTrainingPresenter, SportsmanTrainingLogic>,
                                   public ISportsmanTrainingPresenter {
public:
    void Subscribe(SportsmanTrainingLogic&) override;

    /*  None while it is closed.  */
    const Handle<SportsmanTrainingWindow>& OpenedWindow() const { return openedWindow_; }
    bool WindowIsOpened() const { return bool(openedWindow_); }

private:
    void OnEquipmentSelected(int id, IEquipmentInfo& piece);
    void OfferExercises();
    void OnWindowOpened(WindowType type, UIBaseView& view);
    void UpdateView();

    void OnExerciseSelected(int index);
    /*  Starts it if the player has all that it takes.  */
    bool TryTrain(const SportExercise& exercise);
    Task<> OfferWhatIsMissing(SportExercise exercise);
    void OfferResource(CommodityType resource);
    bool IsMachineFree() const;

    Inject<LogicSportsmen> logicSportsmen{this};
    Inject<SportsmenEvaluator> evaluator{this};
    Inject<IStorage> storage{this};
    Handle<SportsmanTrainingWindow> openedWindow_;
    Handle<IEquipmentInfo> selectedEquipment_; /* the last one: the open window has ended the selection */
    std::vector<SportExercise> currentExercises_;
};

}
