/*  The part of Person that keeps his record, the piece and the listeners in step during an exercise.  */
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/RandomChoice.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/IPresentationCharacterManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/tasks/TaskExercise.h"
#include "game/player/skip/SkipSettings.h"

namespace Quillfen::Liftora {

namespace {
/*  The speed is drawn anew for every start, so that neighbours do not move in step.  */
float DrawAnimationSpeed() {
    const CharactersBalanceData& balance = DataTables::Instance().charactersBalanceData;
    return std::max(Random::Shared().Between(balance.exerciseSpeedMultiplierMin, balance.exerciseSpeedMultiplierMax),
                    std::numeric_limits<float>::min());
}
}

Equipment* Person::WorkoutEquipment() const { return equipmentManager->FindEquipmentById(WorkoutEquipmentId()); }

/*  A save keeps dates to the millisecond only, so the very last moment does not come back exactly.  */
bool Person::IsEndless() const { return EndTime() >= DateTime::most - TimeSpan(TimeSpan::perDay); }

TimeSpan Person::TimeToExerciseEnd() const { return IsEndless() ? TimeSpan::longest : EndTime() - dateTime->UtcNow(); }

void Person::SetExerciseTimes(DateTime startDate, TimeSpan duration) {
    if (duration == TimeSpan::zero) return data->MakeExerciseEndless();
    data->exerciseTotalTime = static_cast<float>(duration.Seconds());
    data->exerciseEndTime = startDate + duration;
}

void Person::ShortenExercise(float seconds) {
    data->exerciseTotalTime -= seconds;
    data->exerciseEndTime = EndTime() - TimeSpan::FromSeconds(seconds);
}

void Person::ClearExercise() {
    data->workoutExercise = nullptr;
    data->workoutEquipmentId = Constants::InvalidId;
    data->exerciseTotalTime = 0;
    data->exerciseEndTime = DateTime::least;
}

void Person::LogRefusedStep(std::string_view step) const {
    Debug::LogError(
        "Failed to {0} exercise. Wrong state or workout equipment id or its state. Person id: {1}, State: {2}, "
        "Equipment id: {3}.",
        step, Id(), NameOf(State()), WorkoutEquipmentId());
}

bool Person::TryToUseEquipment(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator,
                               std::optional<TimeSpan> customDuration,
                               std::optional<MovementSettings> customMovementSettings) {
    if (!equipment.IsUsable() || !CanSetTask()) return false;
    // The player may be selling it, and no trainer takes a machine away whose panel is open.
    if (equipment.Id() == equipmentManager->EditingEquipmentId()) return false;
    if (initiator == ExerciseInitiator::Trainer && equipment.Id() == equipmentManager->SelectedEquipmentId())
        return false;
    if (!CanUseEquipment(equipment, exercise.tier)) {
        CharacterRefusedExerciseEvent::Send(*this, equipment, exercise);
        return false;
    }
    ChangeState(PersonState::Idle);
    SetTask(Make<TaskExercise>(*this, equipment, exercise, initiator, customDuration, customMovementSettings));
    personManager->DeselectCharacterIfSelectedRequest(Id());
    return true;
}

bool Person::SchedulePendingExercise(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator,
                                     std::optional<TimeSpan> customDuration) {
    if (State() != PersonState::Idle || !equipment.SchedulePendingExercise(/*ignoreState=*/false)) {
        Debug::LogError(
            "Failed to schedule pending exercise. Wrong state or workout equipment refused request. Person id: "
            "{0}, State: {1}, Exercise id: {2}, Equipment id: {3}.",
            Id(), NameOf(State()), exercise.id, equipment.Id());
        return false;
    }
    BookExercise(equipment, exercise, initiator, dateTime->UtcNow(), customDuration.value_or(exercise.duration));
    return true;
}

void Person::BookExercise(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator, DateTime start,
                          TimeSpan duration) {
    data->workoutEquipmentId = equipment.Id();
    data->workoutExercise = &exercise;
    data->exerciseInitiator = initiator;
    SetExerciseTimes(start, duration);
    ChangeState(PersonState::WorkoutPending);
    CharacterSchedulePendingExerciseEvent::Send(*this, equipment, exercise, initiator, duration);
}

void Person::StartExercise(std::optional<TimeSpan> customDuration) {
    const float speed = DrawAnimationSpeed();
    Equipment* const equipment = State() == PersonState::WorkoutPending ? WorkoutEquipment() : nullptr;
    if (!equipment || !equipment->StartPendingExercise(Id(), speed, *WorkoutExercise()))
        return LogRefusedStep("start pending");

    const TimeSpan duration = customDuration.value_or(WorkoutExercise()->duration);
    SetExerciseTimes(dateTime->UtcNow(), duration);
    BeginWorkout(*equipment, duration, game->HasStarted() ? ExerciseFlags::None : ExerciseFlags::StartsInOffline,
                 speed);
}

void Person::BeginWorkout(Equipment& equipment, TimeSpan duration, ExerciseFlags flags, float speed) {
    const Exercise& exercise = *WorkoutExercise();
    ChangeState(PersonState::Workout);
    CharacterStartExerciseEvent::Send(*this, equipment, exercise, data->exerciseInitiator, duration, flags, speed);
}

bool Person::SwitchExercise(const Exercise& exercise, std::optional<TimeSpan> customDuration) {
    const float speed = DrawAnimationSpeed();
    Equipment* const equipment = IsTraining() ? WorkoutEquipment() : nullptr;
    if (!equipment || !equipment->SwitchExercise(exercise, speed)) {
        LogRefusedStep("switch");
        return false;
    }

    data->workoutExercise = &exercise;
    const TimeSpan duration = customDuration.value_or(exercise.duration);
    const bool isPending = State() == PersonState::WorkoutPending;
    if (isPending || customDuration) SetExerciseTimes(dateTime->UtcNow(), duration);
    if (isPending)
        CharacterSwitchPendingExerciseEvent::Send(*this, exercise, duration);
    else
        CharacterSwitchExerciseEvent::Send(*this, exercise, speed);
    return true;
}

void Person::ChangeExerciseDuration(TimeSpan newDuration) {
    if (newDuration >= TimeSpan::zero && IsTraining()) SetExerciseTimes(dateTime->UtcNow(), newDuration);
}

ExerciseEnd Person::TryToEndExercise(ExerciseFlags flags) {
    Equipment* const equipment = IsTraining() ? WorkoutEquipment() : nullptr;
    if (!equipment) {
        LogRefusedStep("end");
        return ExerciseEnd::Failed;
    }
    if (!AboutToEndExercise(flags)) return ExerciseEnd::Refused;

    const Exercise& exercise = *WorkoutExercise();
    ClearExercise();
    CharacterFinishingExerciseEvent::Send(*this, *equipment, exercise, data->exerciseInitiator, flags);
    ChangeState(PersonState::ExerciseComplete);
    CharacterEndedExerciseEvent::Send(*this, equipment, exercise, data->exerciseInitiator, flags);
    equipment->EndExercise();
    return ExerciseEnd::Ended;
}

bool Person::CancelPendingExercise() {
    Equipment* const equipment = State() == PersonState::WorkoutPending ? WorkoutEquipment() : nullptr;
    if (!equipment) {
        LogRefusedStep("cancel pending");
        return false;
    }
    ClearExercise();
    ChangeState(PersonState::Idle);
    equipment->CancelPendingExercise();
    CharacterCancelPendingExerciseEvent::Send(*this, *equipment);
    return true;
}

void Person::AbortExercise() {
    Debug::LogWarning("Aborting exercise on id{0}", Id());
    if (!IsTraining()) return;
    Equipment* const equipment = WorkoutEquipment();
    const bool isHis =
        equipment && (equipment->State() == EquipmentState::WorkPending || equipment->OccupantCharacterId() == Id());
    if (isHis) equipment->AbortExercise();
    ClearExercise();
    ChangeState(PersonState::Idle);
}

ExerciseEnd Person::DoOfflineExercise(Equipment& equipment, const Exercise& exercise, DateTime startDate,
                                      DateTime loadTimeUtc, ExerciseInitiator initiator,
                                      std::optional<TimeSpan> customDuration) {
    if (game->HasStarted()) {
        Debug::LogError("Cannot use Person's 'offline' APIs when game is already running.");
        return ExerciseEnd::Failed;
    }
    if (startDate >= loadTimeUtc) {
        Debug::LogError("Start date is past Load Time date, cannot use this API.");
        return ExerciseEnd::Failed;
    }
    if (!data->IsPlayerControllable() || !equipment.SchedulePendingExercise(/*ignoreState=*/false)) {
        Debug::LogError(
            "Failed to do offline exercise. Wrong state or workout equipment refused request. Person id: {0}, "
            "State: {1}, Exercise id: {2}, Equipment id: {3}.",
            Id(), NameOf(State()), exercise.id, equipment.Id());
        return ExerciseEnd::Failed;
    }

    const TimeSpan duration = customDuration.value_or(exercise.duration);
    BookExercise(equipment, exercise, initiator, startDate, duration);
    const float speed = DrawAnimationSpeed();
    equipment.StartPendingExercise(Id(), speed, exercise);
    const bool hasEnded = EndTime() < loadTimeUtc;
    const ExerciseFlags flags =
        ExerciseFlags::StartsInOffline | (hasEnded ? ExerciseFlags::EndsInOffline : ExerciseFlags::None);
    BeginWorkout(equipment, duration, flags, speed);
    if (hasEnded) return TryToEndExercise(flags);
    SetTask(Make<TaskExercise>(*this, equipment));
    return ExerciseEnd::StillRunning;
}

void Person::RestoreExercise(DateTime loadTimeUtc) {
    Equipment* const equipment = WorkoutEquipment();
    const bool isWhole = equipment && WorkoutExercise() && EndTime() != DateTime::least;
    const bool isTaken = equipment && equipment->IsOccupied() && equipment->OccupantCharacterId() != Id();
    const float speed = DrawAnimationSpeed();
    if (!isWhole || isTaken || !equipment->StartPendingExercise(Id(), speed, *WorkoutExercise()))
        return AbortExercise();

    const TimeSpan duration = IsEndless() ? TimeSpan::longest : TimeSpan::FromSeconds(data->exerciseTotalTime);
    if (!IsEndless()) data->exerciseEndTime = std::min(EndTime(), loadTimeUtc + duration); // clocks may be set back
    const bool hasEnded = EndTime() < loadTimeUtc;
    const ExerciseFlags flags =
        ExerciseFlags::Restored | (hasEnded ? ExerciseFlags::EndsInOffline : ExerciseFlags::None);
    BeginWorkout(*equipment, duration, flags, speed);
    SetTask(Make<TaskExercise>(*this, *equipment));
    if (!hasEnded) return;

    const ExerciseEnd end = TryToEndExercise(flags);
    if (end == ExerciseEnd::Failed) AbortExercise();
    if (end != ExerciseEnd::Refused) ResetTasks();
}

bool Person::IsRunning() const { return State() == PersonState::Workout && TimeToExerciseEnd() > TimeSpan::zero; }

std::optional<Exercise::InterruptType> Person::SkipType() const {
    if (!IsRunning() || IsEndless()) return std::nullopt;
    const Exercise::InterruptType type = WorkoutExercise()->interruptType;
    return type == Exercise::InterruptType::Uninterruptable ? std::nullopt : std::optional(type);
}

float Person::TotalTime() const { return IsEndless() ? std::numeric_limits<float>::max() : data->exerciseTotalTime; }

float Person::TimeLeft() const {
    if (State() == PersonState::Workout && IsEndless()) return std::numeric_limits<float>::max();
    return CanBeSkipped() ? static_cast<float>(TimeToExerciseEnd().Seconds()) : 0;
}

SharedSkipSettings Person::UsualSkipSettings() const {
    if (!CanBeSkipped()) return DisabledSkipSettings::Instance();
    return SkipType() == Exercise::InterruptType::ForBucksNoFree ? personManager->ExerciseSkipSettingsNoFree()
                                                                 : personManager->ExerciseSkipSettings();
}

SkipMode Person::GetSkipMode() const {
    return SkipType() == Exercise::InterruptType::ForFree ? SkipMode::CostOrFree : SkippableWait::GetSkipMode();
}

std::optional<ItemPrice> Person::SkipCost() const {
    return SkipType() == Exercise::InterruptType::ForFree ? std::nullopt : SkippableWait::SkipCost();
}

Task<SkipResult> Person::TrySkipAsync(SharedSkipSettings customSettings) {
    if (IsRunning() && !CanBeSkipped())
        Debug::LogError(
            "Logic error: trying to skip {0} exercise. Person id: {1}, Equipment id: {2}, Exercise id: {3}.",
            WorkoutExercise()->interruptType == Exercise::InterruptType::Uninterruptable ? "uninterruptible"
                                                                                         : "infinite",
            Id(), WorkoutEquipmentId(), WorkoutExercise()->id);
    const bool isFree = SkipType() == Exercise::InterruptType::ForFree;
    return SkippableWait::TrySkipAsync(isFree ? FreeSkipSettings::Instance() : std::move(customSettings));
}

void Person::EndWait() {
    exerciseSkipRequested->Dispatch(this);
    RequestSave();
}

void Person::ShortenWait(float seconds) {
    ShortenExercise(seconds);
    RequestSave();
}

void Person::SpeedUpExercise(float goalDuration) {
    Equipment* const equipment = WorkoutEquipment();
    if (!equipment || IsEndless()) return;
    ShortenExercise(TimeLeft() - goalDuration);
    if (exerciseSpeededUpReceiver) exerciseSpeededUpReceiver->OnExerciseSpeedUp(*this, *equipment);
}

void Person::DoSkipExercise() {
    personManager->DeselectCharacterIfSelectedRequest(Id());
    ResetTasks();
}

}
