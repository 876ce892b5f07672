/*
 * Carries out the one-off actions of the queue on the persona's view, on a piece of equipment or
 * on the persona itself.
 */
#include "game/features/career/personas/ImmediatePersonTasks.h"

#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/Persona.h"
#include "game/gym/equipment/Equipment.h"

namespace Quillfen::Liftora {

BookEquipment::BookEquipment(Equipment& equipmentToBook)
    : equipmentToBook_(&equipmentToBook) {}

void BookEquipment::PerformAction() {
    if (equipmentToBook_) equipmentToBook_->SchedulePendingExercise(/*ignoreState=*/false);
}

void KillPersonTask::PerformAction() {
    Persona* const person = &personView->Person();
    // The task does not wait for this call: the queue moves on while the second passes.
    CallAfter(person, 1, [person] { person->Kill(); }).InRealTime();
}

void RemoveAnyOverheadTask::PerformAction() { personView->RemoveAnyOverheadIcon(); }

void ShowOverheadIconTask::PerformAction() {
    const OverheadIconInstanceHolder<PersonOverheadIcon> holder(prefab_, personView.Get());
    // Without an instance the icon he already has stays in place.
    if (!holder) return;
    personView->SetOverheadUIIcon(holder);
    holder->clickAction = clickAction_;
    if (afterClick_ == AfterClick::Closes) holder->OnClick().Add(personView.Get(), &PersonView::RemoveAnyOverheadIcon);
}

}
