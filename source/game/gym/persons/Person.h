/*  Somebody in the gym: his saved record, his state machine and the behaviour tree that moves him. Visitors, trainers,
    juicers and sportsmen are kinds of this. He has no view; what he does goes out as CharacterEvents.h.

        Entering or InQueue → Idle → WorkoutPending → Workout → ExerciseComplete → … → Leaving → Sentenced

    The person manager makes him, updates him every frame, and removes him after the frame in which he is sentenced.  */
#pragma once

#include "game/core/framework/Constants.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/tasks/CharacterTask.h"
#include "game/gym/rooms/IQueueMember.h"
#include "game/player/skip/SkippableWait.h"

#include <optional>

namespace Quillfen::Liftora {

class Destination;
class Game;
class IDateTime;
class IEquipmentManager;
class IExerciseSpeededUpReceiver;
class IPersonManager;
class IPlayerProfileManager;
class IPresentationCharacterManager;
class IRoomManager;
struct IdleSettingsBalanceData;
struct MovementBalanceData;
namespace Signals {
class ExerciseSkipRequested;
class SaveRequested;
}

enum class IdleType { Idle, IdleWalking, IdleInteraction };
/*  Refused: the person wants to go on, and nothing has changed. StillRunning: its time has not come yet.  */
enum class ExerciseEnd { Failed, Ended, Refused, StillRunning };

/*  The zones of the scene in which a kind of person appears, vanishes, arrives and strolls.  */
struct PersonZones {
    std::string_view spawn, despawn, lobby, idle;
};

class Person : public SkippableWait<Object>, public IPersonInfo, public IQueueMember {
public:
    // What he is.
    const PersonData& Data() const override { return *data; }
    const Shared<PersonData>& Record() const { return data; }
    std::string_view RoomName() const override;
    bool IsInQueue() const override { return State() == PersonState::InQueue; }
    DateTime SpawnTime() const override { return data->spawnTime; }
    bool IsSelectable() const override { return data->IsSelectable(); }
    bool IsPlayerControllable() const override { return data->IsPlayerControllable(); }
    bool CanBeTrainedByPlayer() const override { return false; }
    bool CanUseEquipment(const Equipment&, int /*tier*/) const override { return false; }
    bool CanUseEquipment(const Equipment&) const override { return false; }
    bool UseExtendedIdleAnimation() const override { return !IsInQueue(); }
    int StoppedAvoidanceDelta() const override { return 0; }
    ICharacterActor* GetActor() const override { return view_.Get(); }
    virtual std::optional<QuestStage> GetQuestStage() const { return std::nullopt; }
    virtual PersonZones Zones() const = 0;
    /*  The settings of his kind, or of the kind that it extends. None if the tables have neither.  */
    const IdleSettingsBalanceData* IdleSettings() const;
    bool IsSelected() const;

    virtual bool CanSetTask() const;
    virtual bool CanPerformIdleRoutines() const { return CanPerformFullIdle() || IsInQueue(); }
    virtual bool CanPerformFullIdle() const { return State() == PersonState::Idle; }
    virtual bool CanLeaveRoom() const;
    virtual bool CanSpawnOutsideOfRoom() const { return State() == PersonState::Leaving || IsInQueue(); }

    // His life, as the manager leads him through it: created, loaded or converted; at last destroyed.
    Task<> OnCreated(IPresentationCharacterManager& presenter, std::string spawnZoneName);
    virtual void OnPostCreate(EntranceMode entranceMode);
    /*  The kind rebuilds from the record what is not saved.  */
    virtual void OnLoaded() = 0;
    Task<> OnRestored(IPresentationCharacterManager& presenter);
    virtual void OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc);
    virtual void OnConverted(RoomType newRoomName, EntranceMode entranceMode);
    void Kill() { ChangeState(PersonState::Sentenced); }
    /*  When the gym ends, what he is doing is not aborted.  */
    virtual void Destroy(bool gameEnd);

    // What the player and the room ask of him. The answer says whether he agrees.
    virtual bool SelectRequest() { return IsSelectable(); }
    virtual void OnSelected();
    virtual void OnDeselected() {}
    virtual bool KickRequest() { return false; }
    virtual bool ClaimQuestRequest(bool /*forceClaim*/) { return false; }
    /*  His quest has been paid.  */
    virtual void Quit() {}
    bool MoveRequest(Shared<const Destination> destination);
    void EnterRoom(std::optional<EntranceMode> entranceMode) override { EnterRoomImpl(entranceMode, std::nullopt); }
    void MoveInQueue(std::string_view queueZoneName) override;
    virtual void SetName(std::string name);

    // What his actor reports.
    void UpdatePosition(RoomCoordinates position, float heading);
    virtual void NoNavMeshCondition();

    // His tasks. The first one that he is given is the root, and all later ones go below it.
    bool SetTask(Owned<CharacterTask> newTask);
    void AddTask(Owned<CharacterTask> newTask);
    void ResetTasks();
    void UpdateTask(float dt);
    template <class T> T* FindTask(bool recursive = true) const {
        return task_ ? task_->FindTask<T>(recursive) : nullptr;
    }

    /*  With settings that retry without end he keeps following, with others he goes there once.  */
    void Follow(int id, std::optional<MovementSettings> movementSettings);
    void StopFollowing() { Follow(Constants::InvalidId, std::nullopt); }
    bool IsFollowing() const { return followingPersonId_ != Constants::InvalidId; }
    int FollowingPersonId() const { return followingPersonId_; }
    const std::optional<MovementSettings>& FollowMovementSettings() const { return followMovementSettings_; }

    /*  Somebody whose marker is not Idle starts nothing by himself.  */
    IdleType idleType = IdleType::Idle;

    // Exercises. A duration of zero is without end.
    /*  Sends him to the piece. False if it is not free, he is busy, or he does not want that exercise.  */
    virtual bool TryToUseEquipment(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator,
                                   std::optional<TimeSpan> customDuration = std::nullopt,
                                   std::optional<MovementSettings> customMovementSettings = std::nullopt);
    /*  Replays an exercise that began while the game was closed. It is StillRunning if it ends after the load time.  */
    ExerciseEnd DoOfflineExercise(Equipment& equipment, const Exercise& exercise, DateTime startDate,
                                  DateTime loadTimeUtc, ExerciseInitiator initiator,
                                  std::optional<TimeSpan> customDuration = std::nullopt);
    Equipment* WorkoutEquipment() const;
    /*  Negative once it has passed.  */
    TimeSpan TimeToExerciseEnd() const;

    // The steps that TaskExercise takes. One that does not fit the state logs an error and changes nothing.
    bool SchedulePendingExercise(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator,
                                 std::optional<TimeSpan> customDuration);
    void StartExercise(std::optional<TimeSpan> customDuration);
    bool SwitchExercise(const Exercise& exercise, std::optional<TimeSpan> customDuration);
    void ChangeExerciseDuration(TimeSpan newDuration);
    ExerciseEnd TryToEndExercise(ExerciseFlags flags);
    bool CancelPendingExercise();
    /*  Gives up an exercise that cannot go on. It counts for nothing.  */
    void AbortExercise();

    // Skipping.
    ISkippable* Skippable() override { return State() == PersonState::Workout ? this : nullptr; }
    std::string SkipContextTag() const override { return State() == PersonState::Workout ? "Exercise" : ""; }
    DateTime EndTime() const override { return data->exerciseEndTime; }
    float TotalTime() const override;
    float TimeLeft() const override;
    SkipMode GetSkipMode() const override;
    std::optional<ItemPrice> SkipCost() const override;
    Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings = nullptr) override;
    /*  The exercise will end in so many seconds, and the view plays it fast.  */
    void SpeedUpExercise(float goalDuration);
    /*  Ends it now, as skipped.  */
    virtual void DoSkipExercise();

    // For his tasks.
    IPersonManager& Manager() const { return *personManager; }
    int PlayerLevel() const;
    static const MovementBalanceData& MovementBalance();
    static Shared<const Destination> ZoneOf(std::string_view zoneName, std::optional<RoomType> room = std::nullopt);
    static Shared<const Destination> DestinationOf(Equipment& equipment);

protected:
    explicit Person(Shared<PersonData> personData)
        : data(std::move(personData)) {}
    /*  Takes over the tasks and the actor of somebody who becomes this kind.  */
    Person(Shared<PersonData> personData, Person& convertFrom);

    /*  Somebody who is sentenced stays so.  */
    void ChangeState(PersonState newState, bool noSave = false);
    virtual void OnStateChanged(PersonState /*oldState*/, PersonState /*newState*/, bool /*noSave*/) {
        idleType = IdleType::Idle;
    }
    /*  The kind whose idle settings serve where his own has none.  */
    virtual std::string_view BaseKindName() const { return "Person"; }
    virtual void EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                               std::optional<MovementSettings> movementSettings);
    Owned<CharacterTask> WalkToLobby(std::optional<EntranceMode> entranceMode,
                                     std::optional<MovementSettings> movementSettings) const;
    virtual void EnterRoomQueue(std::string_view queueZoneName, bool run);
    /*  This only changes his state, for a kind that then walks away by itself. False if he cannot leave now.  */
    bool StartLeavingRoom(bool kicked);
    void LeaveRoomAndGoAway(bool kicked);
    /*  False goes on with the exercise, which the kind has switched or made longer.  */
    virtual bool AboutToEndExercise(ExerciseFlags) { return true; }
    bool IsTaskInterruptable() const { return !task_ || task_->Interruptable(); }
    void RequestSave() const;

    const Shared<PersonData> data;
    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IRoomManager> roomManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};

private:
    Task<> Appear(IPresentationCharacterManager& presenter, Shared<const Destination> destination, bool isRestored);
    Shared<const Destination> GetRestoreDestination() const;
    Shared<const Destination> GetFallbackDestination() const;
    void EnterOrQueue(EntranceMode entranceMode);
    void WalkTo(Shared<const Destination> destination, const MovementSettings& settings);

    void BookExercise(Equipment& equipment, const Exercise& exercise, ExerciseInitiator initiator, DateTime start,
                      TimeSpan duration);
    void BeginWorkout(Equipment& equipment, TimeSpan duration, ExerciseFlags flags, float speed);
    void RestoreExercise(DateTime loadTimeUtc);
    void SetExerciseTimes(DateTime startDate, TimeSpan duration);
    void ShortenExercise(float seconds);
    void ClearExercise();
    bool IsEndless() const;
    bool IsRunning() const;
    /*  How the player may skip the exercise that runs; empty if there is none, or it can't be skipped.  */
    std::optional<Exercise::InterruptType> SkipType() const;
    void LogRefusedStep(std::string_view step) const;
    bool CanBeSkipped() const override { return SkipType().has_value(); }
    SharedSkipSettings UsualSkipSettings() const override;
    void EndWait() override;
    void ShortenWait(float seconds) override;

    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::ExerciseSkipRequested> exerciseSkipRequested{this};
    InjectLate<IExerciseSpeededUpReceiver> exerciseSpeededUpReceiver{this};

    Owned<CharacterTask> task_;
    Handle<ICharacterActor> view_;
    int followingPersonId_ = Constants::InvalidId;
    std::optional<MovementSettings> followMovementSettings_;
};

}
