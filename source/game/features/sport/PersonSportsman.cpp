/*
 * Carries a sportsman from the door to the bench, through a training and into his next grade.
 * EnterRoomImpl puts him into Entering, and Arrive turns that into Idle. TryToUseEquipment notes
 * the exercise in his record, AboutToEndExercise turns it into the new grade, and OnStateChanged
 * announces that grade once he reaches ExerciseComplete. Grade and exercise are in the described
 * record, while typeChanged_ lives only in the object and bridges the short time between the last
 * two steps.
 */
#include "game/features/sport/PersonSportsman.h"

#include "engine/records/RecordType.h"
#include "game/core/config/DataTables.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/SportEvents.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskIdle.h"

namespace Quillfen::Liftora {

void PersonSportsmanData::Describe(RecordType& record) {
    record.Extend<PersonData>();
    record.Field("sportsmanType", &PersonSportsmanData::sportsmanType);
    record.Field("currentSportExerciseId", &PersonSportsmanData::currentSportExerciseId);
}

void PersonSportsmanData::CopyFrom(const PersonData& other) {
    // A record of another kind brings only the common part, and grade and exercise then stay as
    // they are.
    if (const auto* const sportsman = dynamic_cast<const PersonSportsmanData*>(&other)) *this = *sportsman;
    PersonData::CopyFrom(other);
}

PersonZones PersonSportsman::Zones() const {
    return {"sportsman_spawn", "sportsman_despawn", "sportsman_lobby", "sportsman_idle"};
}

const SportExercise* PersonSportsman::CurrentSportExercise() const {
    const std::vector<SportExercise>& table = DataTables::Instance().sportExercises;
    const auto found = std::ranges::find(table, CurrentSportExerciseId(), &SportExercise::id);
    return found == table.end() ? nullptr : &*found;
}

SportsmanType PersonSportsman::CurrentOrNextSportsmanType() const {
    const SportExercise* const exercise = IsTraining() ? CurrentSportExercise() : nullptr;
    // An exercise that the table lacks leaves him under his present grade. The bench's list and
    // SelectNextSportsman both group by this value, so a line selects those whom it counts by
    // grade.
    return exercise ? exercise->trainTo : GetSportsmanType();
}

void PersonSportsman::OnPostCreate(EntranceMode entranceMode) {
    // Set before the base class goes on, so that a task which the base may give him is not
    // replaced by idling.
    SetTask(Make<TaskIdle>());
    Person::OnPostCreate(entranceMode);
}

void PersonSportsman::OnLoaded() { SetTask(Make<TaskIdle>()); }

void PersonSportsman::OnSelected() {
    Person::OnSelected();
    // Idle is the one state that OnStateChanged lets keep the selection, so the tap that ends the
    // waiting leaves him selected.
    if (State() == PersonState::ExerciseComplete) ChangeState(PersonState::Idle);
}

/*  Unlike a guest's, his way in may be cut short, and he then counts as having arrived.  */
void PersonSportsman::EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                                    std::optional<MovementSettings> movementSettings) {
    ChangeState(PersonState::Entering);
    // Both ways out of the task lead to Arrive: the first update ends it normally, and an abort
    // counts as arrival too. Without the second he could stay in Entering when his walk is cut
    // short.
    const auto arrive = [](TaskDelegate& task) { static_cast<PersonSportsman&>(task.GetPerson()).Arrive(); };
    const auto arriveAndEnd = [arrive](TaskDelegate& task, float) {
        arrive(task);
        return CharacterTask::UpdateResult::Complete;
    };
    SetTask(Make<TaskDelegate>(TaskDelegate::Settings{.onUpdate = arriveAndEnd, .onAborted = arrive},
                               WalkToLobby(entranceMode, movementSettings)));
}

void PersonSportsman::Arrive() {
    // Keeps a late or second call from pulling him out of a newer state and from sending the event
    // again.
    if (State() != PersonState::Entering) return;
    ChangeState(PersonState::Idle);
    CharacterEnteredRoomEvent::Send(*this);
}

void PersonSportsman::OnStateChanged(PersonState oldState, PersonState newState, bool) {
    // The caller's flag is not used: the base gets false, and a save is requested at the end in
    // any case.
    Person::OnStateChanged(oldState, newState, /*noSave=*/false);
    if (newState != PersonState::Idle) personManager->DeselectCharacterIfSelectedRequest(Id());
    // The exchange runs only in ExerciseComplete and clears the flag as it reads it, so a new
    // grade is announced once, and a training that changed nothing stays silent.
    if (newState == PersonState::ExerciseComplete && std::exchange(typeChanged_, false)) {
        SportsmanTypeChangedEvent::Send(*this, GetSportsmanType());
        CharacterAppearanceChangedEvent::Send(*this);
    }
    if (newState == PersonState::Idle && oldState == PersonState::Entering) { // who was a guest changes in the hall
        LogicSportsmen::UpdateSportsmanAppearance(data->appearance, GetSportsmanType());
        CharacterAppearanceChangedEvent::Send(*this);
    }
    RequestSave();
}

bool PersonSportsman::TryToUseEquipment(Equipment& equipment, const Exercise& exercise,
                                        const SportExercise& sportExercise, std::optional<TimeSpan> duration) {
    if (!CanSetTask()) return false;
    // Cuts the walk short, so that his arrival is dealt with before the training begins.
    if (State() == PersonState::Entering) ResetTasks();

    // Whoever hears that he starts must already find what he trains for.
    SportsmanRecord().currentSportExerciseId = sportExercise.id;
    // A duration from the caller wins over both the table and the debug mode's half minute.
    const TimeSpan usual =
        LocalDebugData::ShortSportsmenExercisesMode ? TimeSpan::FromMinutes(0.5) : sportExercise.duration;
    if (!TryToUseEquipment(equipment, exercise, ExerciseInitiator::Player, duration.value_or(usual))) {
        // The start failed, so the exercise noted above is taken back; otherwise he would seem to
        // train for a grade.
        SportsmanRecord().currentSportExerciseId = SportExercise::InvalidId;
        return false;
    }
    RequestSave();
    return true;
}

bool PersonSportsman::AboutToEndExercise(ExerciseFlags) {
    const SportExercise* const exercise = CurrentSportExercise();
    // Without a known exercise, or with one for the grade he already has, the training ends with
    // no change of grade.
    if (!exercise || exercise->trainTo == GetSportsmanType()) return true;
    SportsmanRecord().sportsmanType = exercise->trainTo;
    // The exercise was looked up before its id is cleared and points into the table, so it can
    // still be read below.
    SportsmanRecord().currentSportExerciseId = SportExercise::InvalidId;
    LogicSportsmen::UpdateSportsmanAppearance(data->appearance, exercise->trainTo);
    // The news waits for ExerciseComplete, so that listeners don't hear of the new grade while the
    // exercise is still ending.
    typeChanged_ = true;
    return true;
}

}
