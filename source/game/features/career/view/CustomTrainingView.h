/*  The editor of programs: the player pulls the gym's kinds of machines out of a list into four places.  */
#pragma once

#include "game/features/career/view/CareeristViewModel.h"
#include "game/ui/lists/UiDraggable.h"

namespace Quillfen::Liftora {

class IEquipmentManager;
class ShoppingProvider;

/*  One entry of the list; whichever card shows it follows it.  */
class TrainingEquipmentWrapper : public Object {
public:
    explicit TrainingEquipmentWrapper(GymExerciseTrainingSlot offered)
        : slot(std::move(offered)) {}

    const GymExerciseTrainingSlot slot;
    Property<int> freePieces{this, "FreePieces"}; /* that no program needs yet */
    Property<bool> showsDetails{this, "ShowsDetails"};
};

class TrainingExerciseDraggable : public TypedDraggable {
public:
    void Init(TypedDraggableOptions& options) override;

private:
    void Refresh();

    Property<std::string> equip{this, "Equip"}, exercise{this, "Exercise"}, statIcon{this, "StatIcon"};
    Property<std::string> effectString{this, "EffectString"}, countText{this, "CountText"};
    Property<int> energyCost{this, "EnergyCost"};
    Property<bool> detailsVisible{this, "DetailsVisible"}, showCount{this, "ShowCount"};
    Property<bool> noFreeEquips{this, "NoFreeEquips"};
    void Click() { FireTapped(); }
    Operation click_{this, "Click", &TrainingExerciseDraggable::Click};
    Handle<TrainingEquipmentWrapper> entry_;
};

/*  One place of a program, in the editor and while the program runs.  */
class TrainingSlotView : public Component, public IUiDragGoal {
public:
    Event<size_t> clearRequested;

    size_t Place() const { return static_cast<size_t>(order()); }
    void Refresh(const TrainingSequence& sequence);

private:
    std::string OrderText() const { return Format("{0}.", order() + 1); }
    void Clear() { clearRequested(Place()); }

    Setting<int> order{this, "order"};
    Computed<std::string> orderText{this, "OrderText", &TrainingSlotView::OrderText};
    Property<std::string> icon{this, "Icon"};
    Property<bool> isEmpty{this, "IsEmpty", true}, isDone{this, "IsDone"}, isCurrent{this, "IsCurrent"};
    Operation clear_{this, "Clear", &TrainingSlotView::Clear};
};

class CustomTrainingView : public MediatedView {
public:
    Event<Shared<TrainingSequence>> sequenceUpdated, sequenceReady;

    /*  Goes on with a program that the player has begun before. Call it at once.  */
    void GoOnWith(Shared<TrainingSequence> begun) { sequence_ = std::move(begun); }

private:
    using Entry = Shared<TrainingEquipmentWrapper>;

    void OnStart() override;
    void AddEntry(const EstateType& kind, std::vector<Shared<TypedDraggableOptions>>& options);
    int CountFreePieces(const EstateType& kind) const;
    void Refresh();
    void OnItemDragOver(Entry entry, IUiDragGoal* goal);
    void OnSlotClearRequested(size_t place);
    /*  Closes all pop-ups but that one; null closes all.  */
    void ShowPopupOver(const TrainingEquipmentWrapper* shown);
    void StartTraining() { sequenceReady(sequence_); }

    Property<bool> sequenceIsEmpty{this, "SequenceIsEmpty", true};
    Property<int> energyCost{this, "EnergyCost"};
    Property<std::string> duration{this, "Duration"};
    ListProperty<Shared<StatsWithAmountViewModel>> effects{this, "Effects"};
    Operation startTraining_{this, "StartTraining", &CustomTrainingView::StartTraining};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<ICareerEquipConfigGetter> equipConfigGetter{this};
    Inject<IDateTime> dateTime{this};
    Shared<TrainingSequence> sequence_;
    std::vector<Entry> entries_;
};

}
