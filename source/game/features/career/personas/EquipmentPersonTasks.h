/*  The tasks that put a persona on a machine.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/features/career/personas/TasksQueue.h"
#include "game/player/skip/ISkippable.h"
#include "game/ui/input/InteractionHub.h"
#include "game/ui/input/Selector.h"

namespace Quillfen::Liftora {

class Equipment;
class Exercise;
class IDateTime;
class IEquipmentActor;
class IEquipmentInfo;
class IEquipmentInteractionProvider;
class IEquipmentManager;

/*  Takes a piece, and frees it when the task completes.  */
class EquipmentPersonTask : public PersonTask {
public:
    bool IsOnEquipment() const { return bool(equipmentActor); }

protected:
    /*  False, and nothing is taken, if the piece is not shown.  */
    bool Take(Equipment& piece, const Exercise& exercise);
    void OnComplete() override;

    Inject<IEquipmentManager> equipmentManager{this};
    InjectLate<IEquipmentInteractionProvider> equipmentInteractionProvider{this};
    Handle<IEquipmentActor> equipmentActor;

private:
    Handle<Equipment> taken_;
};

/*  One exercise on a piece that its creator has reserved. Meanwhile the persona and the piece are selected together,
    and the HUD offers the skip.  */
class UseEquipmentPersonTask : public EquipmentPersonTask {
public:
    /*  With the longest duration it lasts until it is forced over.  */
    UseEquipmentPersonTask(Equipment& piece, const Exercise& exercise, TimeSpan duration,
                           std::optional<DateTime> startedAt = {});

    const Handle<Equipment> equipment;
    const TimeSpan duration;
    Owned<ISkippable> skippable;
    bool forceOver = false;

    DateTime EndTime() const { return endTime_; }
    /*  It ends in two seconds, at that speed.  */
    void SpeedUpExercise(float speed);

private:
    void OnStart() override;
    UpdateResult OnUpdate(float) override;
    void OnComplete() override;
    bool HandleClickOnPerson(const ClickInteractionEvent<PersonView>& event);
    void HandleEquipmentSelected(int id, IEquipmentInfo&);
    void HandleEquipmentDeselected(int id);
    void OnSomethingSelected(Handle<ISelectable> selectable, bool isSelected);
    void OfferSkip();
    void DeselectEquipment();

    Inject<IDateTime> dateTime{this};
    Inject<InteractionHub> interactionHub{this};
    Inject<Selector> selector{this};
    Inject<Signals::SelectableSelectionChanged> selectableSelectionChanged{this};
    Handle<const Exercise> exercise_;
    std::optional<DateTime> startedAt_;
    DateTime endTime_ = DateTime::most;
};

/*  Takes the first free piece that offers an exercise, as soon as there is one, and stays on it until it is told.  */
class DoExerciseOrNothingPersonTask : public EquipmentPersonTask {
public:
    explicit DoExerciseOrNothingPersonTask(const Exercise& exercise);

    bool isOver = false;

private:
    UpdateResult OnUpdate(float) override;

    Handle<const Exercise> exercise_;
};

}
