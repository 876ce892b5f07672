/*  One exercise from beginning to end: it books the piece, walks there, starts, waits for the time to run out and ends.
    The person keeps the books; this decides when. Aborted on the way it cancels,
    aborted at work it ends as skipped.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/tasks/CharacterTask.h"

#include <optional>

namespace Quillfen::Liftora {

class Equipment;
class Exercise;
enum class ExerciseInitiator;

class TaskExercise : public CharacterTask {
public:
    TaskExercise(const Person& person, Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator,
                 std::optional<TimeSpan> customDuration, std::optional<MovementSettings> customMovementSettings);
    /*  Takes up the exercise that the person is doing already.  */
    TaskExercise(const Person& person, Equipment& equipment);

    /*  A new player never waits for more than half a minute.  */
    static TimeSpan SetupInitialDuration(const Person& person, const Exercise& exercise,
                                         std::optional<TimeSpan> customDuration);

    /*  Goes on with another exercise on the same piece. False if the piece refuses it.  */
    bool SwitchExercise(const Exercise& newExercise, std::optional<TimeSpan> customDuration = std::nullopt);
    /*  The duration is counted from now.  */
    void UpdateDuration(TimeSpan newDuration);

    const Exercise& GetExercise() const; /* Nothing shipped uses it yet. */
    /*  None if the piece has gone.  */
    Equipment* GetEquipment() const; /* Nothing shipped uses it yet. */

private:
    void OnActivated() override;
    UpdateResult OnUpdate(float dt) override;
    bool OnChildFinished(bool isCanceled, CharacterTask& child) override;
    void OnAborted() override;

    Owned<CharacterTask> WalkToEquipment(const std::optional<MovementSettings>& settings) const;
    void AnnounceFreeSkip(TimeSpan timeLeft);
    void EndComplete(ExerciseFlags flags);

    Handle<Equipment> equipment_;
    Handle<const Exercise> exercise_;
    const ExerciseInitiator initiator_;
    TimeSpan initialDuration_;
    const std::optional<MovementSettings> customMovementSettings_;
    bool isReadyToSkipInvoked_ = false;
};

}
