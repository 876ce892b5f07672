/*
 * Leads a person through one exercise, guided by the state he is in. The first activation finds
 * him idle, books the piece and adds a walk as child; when the walk is done, the base class
 * activates the task again, and now the exercise starts. From then on each update checks the time
 * left. The person holds the state and the clock, while this task holds the piece, the exercise
 * and the duration to pass on.
 */
#include "game/gym/persons/tasks/TaskExercise.h"

#include "engine/records/Enumeration.h"
#include "game/core/framework/Debug.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/player/skip/ISkipSettings.h"

namespace Quillfen::Liftora {

namespace {
constexpr TimeSpan longestFirstExercise{30 * TimeSpan::perSecond};
}

TaskExercise::TaskExercise(const Person& person, Equipment& equipment, const Exercise& exercise,
                           ExerciseInitiator initiator, std::optional<TimeSpan> customDuration,
                           std::optional<MovementSettings> customMovementSettings)
    : equipment_(&equipment)
    , exercise_(&exercise)
    , initiator_(initiator)
    , initialDuration_(SetupInitialDuration(person, exercise, customDuration))
    , customMovementSettings_(customMovementSettings) {}

TaskExercise::TaskExercise(const Person& person, Equipment& equipment)
    : equipment_(&equipment)
    , exercise_(person.WorkoutExercise())
    , initiator_(ExerciseInitiator::Player)
    , initialDuration_(person.TimeToExerciseEnd()) {}

TimeSpan TaskExercise::SetupInitialDuration(const Person& person, const Exercise& exercise,
                                            std::optional<TimeSpan> customDuration) {
    // At level 1 a custom duration is ignored: an exercise of 45 seconds is cut to 30, one of 20
    // stays at 20.
    if (person.PlayerLevel() == 1) return std::min(exercise.duration, longestFirstExercise);
    return customDuration.value_or(exercise.duration);
}

const Exercise& TaskExercise::GetExercise() const { return *exercise_; }
Equipment* TaskExercise::GetEquipment() const { return equipment_.Get(); }

Owned<CharacterTask> TaskExercise::WalkToEquipment(const std::optional<MovementSettings>& settings) const {
    // The piece must still exist here, since its handle is dereferenced.
    return Make<TaskGoto>(Person::DestinationOf(*equipment_),
                          settings.value_or(Person::MovementBalance().moveToEquipmentToWork), Interruption::Forbidden);
}

// In the state Workout neither branch applies, so a task that takes up a running exercise goes
// straight on to its updates.
void TaskExercise::OnActivated() {
    Person& person = GetPerson();
    if (person.State() == PersonState::Idle) {
        // The booking comes before the walk, because OnChildFinished and the second activation
        // expect WorkoutPending.
        person.SchedulePendingExercise(*equipment_, *exercise_, initiator_, initialDuration_);
        AddTask(person, WalkToEquipment(customMovementSettings_));
    } else if (person.State() == PersonState::WorkoutPending) {
        person.StartExercise(initialDuration_);
    }
}

bool TaskExercise::OnChildFinished(bool isCanceled, CharacterTask& child) {
    Person& person = GetPerson();
    const auto* const walk = dynamic_cast<const TaskGoto*>(&child);
    // The piece can vanish during the walk, so this is checked before the state or the result of
    // the walk.
    if (!equipment_) {
        person.AbortExercise();
        return false;
    }
    if (person.State() != PersonState::WorkoutPending || !walk) {
        Debug::LogWarning("Unexpected child finished event received or person's state is wrong: state: {0}, "
                          "isCanceled: {1}, child task: {2}.",
                          NameOf(person.State()), isCanceled, walk ? walk->ToString() : "");
        return true;
    }
    // True lets the base class start this task again, which leads to StartExercise.
    if (!isCanceled) return true;
    // The player may have closed the way to the piece; the guest is his to send again.
    Debug::Log("Goto Task failed, canceling exercise too! Result: {0}.", NameOf(walk->Result()));
    person.CancelPendingExercise();
    return false;
}

CharacterTask::UpdateResult TaskExercise::OnUpdate(float) {
    const TimeSpan timeLeft = GetPerson().TimeToExerciseEnd();
    // Comes before the check for the end, so that a long frame that jumps past the whole free
    // stretch still announces it.
    AnnounceFreeSkip(timeLeft);
    if (timeLeft > TimeSpan::zero) return UpdateResult::Running;

    EndComplete(ExerciseFlags::None);
    // Ending may have removed this task or given the person more time, and in both cases it must
    // not report completion. HasEnded is asked first, so the person is not consulted for a task
    // that is already out.
    const bool wasExtended = HasEnded() || GetPerson().TimeToExerciseEnd() > TimeSpan::zero;
    return wasExtended ? UpdateResult::Running : UpdateResult::Complete;
}

void TaskExercise::AnnounceFreeSkip(TimeSpan timeLeft) {
    using enum Exercise::InterruptType;
    // The flag is not reset by a switch or a new duration, so one task announces this at most
    // once.
    if (isReadyToSkipInvoked_ || !equipment_) return;
    if (exercise_->interruptType != ForBucks && exercise_->interruptType != ForFree) return;
    if (timeLeft.Seconds() > GetPerson().SkipSettings()->FreeSkipThreshold()) return;
    // Set before sending, so that a listener that leads back here does not cause a second event.
    isReadyToSkipInvoked_ = true;
    CharacterReadyToSkipExerciseEvent::Send(GetPerson(), *equipment_, *exercise_);
}

void TaskExercise::EndComplete(ExerciseFlags flags) {
    // Without his piece he could neither end nor take any other order.
    if (GetPerson().TryToEndExercise(flags) == ExerciseEnd::Failed) GetPerson().AbortExercise();
}

// A walk below has already been aborted by now. In any other state there is nothing to undo, so
// the person is left alone.
void TaskExercise::OnAborted() {
    if (GetPerson().State() == PersonState::Workout)
        EndComplete(ExerciseFlags::Skipped);
    else if (GetPerson().State() == PersonState::WorkoutPending)
        GetPerson().CancelPendingExercise();
}

bool TaskExercise::SwitchExercise(const Exercise& newExercise, std::optional<TimeSpan> customDuration) {
    Person& person = GetPerson();
    // Read before the person switches, so that the decision below rests on the state he was in.
    const bool wasOnHisWay = person.State() == PersonState::WorkoutPending;
    const TimeSpan duration = SetupInitialDuration(person, newExercise, customDuration);
    // On refusal the task keeps its old exercise and duration.
    if (!person.SwitchExercise(newExercise, duration)) return false;

    exercise_ = &newExercise;
    initialDuration_ = duration;
    // SetTask aborts the old walk without calling OnChildFinished here, so the booking is not
    // canceled. The new walk uses the standard movement settings, not the custom ones.
    if (wasOnHisWay && FindTask<TaskGoto>()) SetTask(person, WalkToEquipment(std::nullopt));
    return true;
}

void TaskExercise::UpdateDuration(TimeSpan newDuration) {
    GetPerson().ChangeExerciseDuration(newDuration);
    // Kept in step with the person, because a walk that is still under way will hand this value to
    // StartExercise.
    initialDuration_ = newDuration;
}

}
