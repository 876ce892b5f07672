/*
 * Adds the player's selection to the shared handling of people, as one id that is InvalidId when
 * nobody is chosen. A request changes the id first, then tells the persons concerned and
 * dispatches the signal, which OnSelectPerson passes on to the presenter and to the outside event.
 * Choosing equipment leads into the same path through its occupant, or sends the selected person
 * over to a free piece. Loading also runs the offline trainer here.
 */
#include "game/gym/persons/LogicPersonManagerGame.h"

#include "game/core/framework/Debug.h"
#include "game/features/trainers/IOfflineTrainingProvider.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/tasks/TaskGoto.h"

namespace Quillfen::Liftora {

void LogicPersonManagerGame::PreStart() {
    LogicPersonManagerBase::PreStart();
    selectPerson->AddListener(this, &LogicPersonManagerGame::OnSelectPerson);
    EquipmentSelectionEvent::Event.Add(this, &LogicPersonManagerGame::OnEquipmentSelection);
}

void LogicPersonManagerGame::CleanUp() {
    LogicPersonManagerBase::CleanUp();
    EquipmentSelectionEvent::Event.Remove(this, &LogicPersonManagerGame::OnEquipmentSelection);
}

void LogicPersonManagerGame::Reinit() {
    LogicPersonManagerBase::Reinit();
    // Set without any notice, because the person it named has just been destroyed.
    selectedCharacterId_ = Constants::InvalidId;
}

Task<> LogicPersonManagerGame::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    co_await RestoreActors();
    // It must see the gym as it was saved, before the exercises that were running then are ended.
    const std::unique_ptr<IOfflineTrainer> offlineTrainer = offlineTrainingProvider->Create(
        RoomType::Club, equipmentManager->Equipments(), Persons(), loadTimeUtc, timePassedSinceSave);
    PostLoadAll(timePassedSinceSave, loadTimeUtc);
    // Runs after PostLoadAll, so the exercises that were under way at the save are dealt with
    // first. There may be no trainer at all.
    if (offlineTrainer) offlineTrainer->Simulate();
}

// InvalidId clears the selection, and is allowed in edit mode too. Asking for the one already
// selected gives true without a second notice; a request made from within a notice is refused.
bool LogicPersonManagerGame::SelectCharacterRequest(int id) {
    if (!characterSelectionEnabled_ || isAnnouncingSelection_) return false;
    if (id == selectedCharacterId_) return true;
    const Handle<Person> next = GetPerson(id);
    if (id != Constants::InvalidId && (!next || equipmentManager->IsInEditMode() || !next->SelectRequest()))
        return false;

    // The exchange stores the new id before anybody is told, so listeners already see the new
    // selection, and it yields the old id for the lookup. `next` is a handle and is tested again
    // below, as he may be gone after the notices.
    AnnounceSelection(GetPerson(std::exchange(selectedCharacterId_, id)), next.Get());
    if (next && next->State() == PersonState::ExerciseComplete) next->ClaimQuestRequest(skipAllActive);
    return true;
}

// The flag keeps a listener from starting another selection in the middle of this one. The
// previous person is told before the next.
void LogicPersonManagerGame::AnnounceSelection(Person* previous, Person* next) {
    isAnnouncingSelection_ = true;
    Guard("[Persons] announcing a selection", [&] {
        if (previous) {
            previous->OnDeselected();
            selectPerson->Dispatch(previous, /*selected=*/false, /*focus=*/true);
        }
        if (next) {
            next->OnSelected();
            selectPerson->Dispatch(next, /*selected=*/true, /*focus=*/false);
        }
    });
    isAnnouncingSelection_ = false;
}

// Unlike a request for InvalidId, this works while selection is switched off or being announced,
// so a person who is removed does not stay selected. Any other id is ignored.
void LogicPersonManagerGame::DeselectCharacterIfSelectedRequest(int id) {
    Person* const person = id == selectedCharacterId_ ? GetPerson(id) : nullptr;
    if (!person) return;
    selectedCharacterId_ = Constants::InvalidId;
    person->OnDeselected();
    selectPerson->Dispatch(person, /*selected=*/false, /*focus=*/false);
}

void LogicPersonManagerGame::OnSelectPerson(Handle<Person> person, bool selected, bool focus) {
    if (!person) return;
    const int id = person->Id();
    if (presenter) presenter->OnCharacterSelectionEvent(id, selected, focus);
    characterSelectionEvent(id, selected, focus);
}

void LogicPersonManagerGame::SetCharactersSelectionMode(bool allowSelection, bool deselectCurrent) {
    Debug::Log("Setting character selection mode to {0}", allowSelection);
    // Must come before the flag changes, because SelectCharacterRequest refuses everything once
    // selection is off.
    if (!allowSelection && deselectCurrent) SelectCharacterRequest(Constants::InvalidId);
    characterSelectionEnabled_ = allowSelection;
}

bool LogicPersonManagerGame::KickRequest(int id) {
    Person* const person = GetPerson(id);
    if (!person || !person->KickRequest()) return false;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return true;
}

bool LogicPersonManagerGame::ClaimQuestRequest(int id) {
    Person* const person = GetPerson(id);
    // Never forced, whereas a claim made by selecting follows the skip-all mode.
    return person && person->ClaimQuestRequest(/*forceClaim=*/false);
}

// On an occupied piece the choice is about its occupant, and giving it up deselects him only if he
// is the one selected. Giving up a free piece does nothing.
void LogicPersonManagerGame::OnEquipmentSelection(Equipment& equipment, bool selected) {
    if (equipment.IsOccupied()) {
        if (selected)
            SelectCharacterRequest(equipment.OccupantCharacterId());
        else
            DeselectCharacterIfSelectedRequest(equipment.OccupantCharacterId());
        return;
    }
    // He walks over already, while the player chooses the exercise.
    Person* const person = selected && equipment.IsUsable() ? GetPerson(selectedCharacterId_) : nullptr;
    // Leaves him alone if nobody is selected, if the player may not train him or if he cannot take
    // a new task now.
    if (!person || !person->CanBeTrainedByPlayer() || !person->CanSetTask()) return;
    person->SetTask(Make<TaskGoto>(Person::DestinationOf(equipment), Person::MovementBalance().moveToEquipment,
                                   Interruption::Allowed));
}

}
