/*
 * Puts a persona on a machine and takes him off again. Both tasks share Take and the base
 * OnComplete, which pair the start of the exercise with its end. The timed task also ties the
 * selection of the persona to that of the piece through handlers, so that selecting or deselecting
 * one does the same to the other. The open-ended task looks for a piece at each update until it
 * has one.
 */
#include "game/features/career/personas/EquipmentPersonTasks.h"

#include "game/core/framework/Constants.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/IDateTime.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/Persona.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/player/skip/SkipPanel.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

bool EquipmentPersonTask::Take(Equipment& piece, const Exercise& exercise) {
    // The actor is looked up before anything changes, so a failure leaves the piece and the
    // persona untouched.
    equipmentActor = equipmentInteractionProvider->ActorOf(piece);
    if (!equipmentActor) return false;
    taken_ = &piece;
    piece.StartPendingExercise(Constants::NewPersonaId, 1, exercise);
    personView->StepOnto(*equipmentActor, exercise);
    return true;
}

void EquipmentPersonTask::OnComplete() {
    personView->StepOff(std::exchange(equipmentActor, nullptr));
    if (taken_) taken_->EndExercise();
}

UseEquipmentPersonTask::UseEquipmentPersonTask(Equipment& piece, const Exercise& exercise, TimeSpan duration,
                                               std::optional<DateTime> startedAt)
    : equipment(&piece)
    , duration(duration)
    , exercise_(&exercise)
    , startedAt_(startedAt) {}

void UseEquipmentPersonTask::OnStart() {
    // A resumed exercise counts from its first start: five minutes begun three minutes ago leave
    // two.
    endTime_ = startedAt_.value_or(dateTime->UtcNow()) + duration;
    if (!equipment) return;
    // If it is already forced over or the piece cannot be taken, the reservation is given back. No
    // handler is added then, and the next update cancels the task.
    if (forceOver || !Take(*equipment, *exercise_)) {
        equipment->CancelPendingExercise();
        return;
    }
    interactionHub->AddHandler(this, &UseEquipmentPersonTask::HandleClickOnPerson, {.priority = 20});
    equipmentInteractionProvider->onEquipmentSelected.Add(this, &UseEquipmentPersonTask::HandleEquipmentSelected);
    equipmentInteractionProvider->onEquipmentDeselected.Add(this, &UseEquipmentPersonTask::HandleEquipmentDeselected);
    selectableSelectionChanged->AddListener(this, &UseEquipmentPersonTask::OnSomethingSelected);
    // He may have been selected before the listener was added, and then no change would announce
    // it.
    if (selector->IsSelected(personView->Person())) OfferSkip();
}

UpdateResult UseEquipmentPersonTask::OnUpdate(float) {
    if (!equipment || !IsOnEquipment()) return UpdateResult::Canceled;
    return forceOver || dateTime->UtcNow() >= endTime_ ? UpdateResult::Complete : UpdateResult::Running;
}

void UseEquipmentPersonTask::OnComplete() {
    // This must come before the base method, which clears the actor that IsOnEquipment() tests.
    if (IsOnEquipment()) {
        selector->Deselect(personView->Person());
        DeselectEquipment();
    }
    EquipmentPersonTask::OnComplete();
}

void UseEquipmentPersonTask::SpeedUpExercise(float speed) {
    if (!IsOnEquipment()) return;
    endTime_ = dateTime->UtcNow() + TimeSpan::FromSeconds(2);
    Follow<float>(this, 1, speed, 1, [this](float value) { personView->BodyController().SetExerciseSpeed(value); });
}

bool UseEquipmentPersonTask::HandleClickOnPerson(const ClickInteractionEvent<PersonView>& event) {
    // He is not selected here: the request goes to the piece, and HandleEquipmentSelected selects
    // him once its selection is announced.
    if (event.view == personView && equipment) equipmentManager->SelectEquipmentRequest(equipment->Id());
    return true;
}

void UseEquipmentPersonTask::HandleEquipmentSelected(int id, IEquipmentInfo&) {
    if (equipment && id == equipment->Id())
        selector->Select(personView->Person());
    else
        selector->Deselect(personView->Person());
}

void UseEquipmentPersonTask::HandleEquipmentDeselected(int id) {
    if (equipment && id == equipment->Id()) selector->Deselect(personView->Person());
}

void UseEquipmentPersonTask::OnSomethingSelected(Handle<ISelectable> selectable, bool isSelected) {
    if (selectable != &personView->Person()) return;
    if (isSelected)
        OfferSkip();
    else
        DeselectEquipment();
}

void UseEquipmentPersonTask::OfferSkip() {
    if (!skippable) return;
    // The panel keeps this check, so it holds a handle instead of the bare pointer and counts a
    // vanished task as over.
    const auto isOver = [task = Handle(this)] {
        return !task || !task->selector->IsSelected(task->personView->Person());
    };
    GUIRoot::View<SkipPanel>().Display(*skippable, /*animate=*/false, isOver, {}, Loc::Get("idDoingExercise"));
}

void UseEquipmentPersonTask::DeselectEquipment() {
    // DeselectEquipment() of the manager takes no id. Without the check, selecting another piece
    // would deselect him and, through OnSomethingSelected, drop that new selection too.
    if (equipment && equipmentManager->IsSelected(equipment->Id())) equipmentManager->DeselectEquipment();
}

DoExerciseOrNothingPersonTask::DoExerciseOrNothingPersonTask(const Exercise& exercise)
    : exercise_(&exercise) {}

UpdateResult DoExerciseOrNothingPersonTask::OnUpdate(float) {
    if (isOver) return UpdateResult::Complete;
    // IsOnEquipment() is tested again for each piece, so the first success ends the taking, while
    // a piece that Take refuses lets the search go on. If none is found, the next update tries
    // again.
    for (const auto& [id, piece] : equipmentManager->Equipments())
        if (!IsOnEquipment() && piece->IsUsable() && piece->CanDoExercise(*exercise_)) Take(*piece, *exercise_);
    return UpdateResult::Running;
}

}
