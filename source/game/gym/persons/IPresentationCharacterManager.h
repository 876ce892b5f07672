/*  What the logic asks of the presenter that shows the people, and what it tells it. People go by their ids.  */
#pragma once

#include "engine/time/Task.h"
#include "game/gym/persons/AnimationSocial.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/MovementSettings.h"

namespace Quillfen::Liftora {

class Destination;

class IPresentationCharacterManager {
public:
    virtual ~IPresentationCharacterManager() = default;

    virtual Task<Handle<ICharacterActor>> CreateCharacterRequest(IPersonInfo& person,
                                                                 Shared<const Destination> spawnDestination) = 0;
    virtual void DestroyCharacterRequest(int id) = 0;

    /*  A newer walk ends this one as UpdatedDestination, a stop as Stopped.  */
    virtual void MoveCharacterRequest(int id, Shared<const Destination> destination, const MovementSettings& settings,
                                      MovementCallback onComplete) = 0;
    virtual void StopCharacterRequest(int id) = 0;
    virtual void TeleportCharacterRequest(int id, const Destination& destination) = 0;
    /*  Changes the walk that is under way, or that waits to begin.  */
    virtual void ChangeCharacterMovementModeRequest(int id, MovementMode mode) = 0;
    virtual void TransferCharacterRequest(int id, RoomType newRoomName) = 0;

    virtual void StartExerciseRequest(int id, int equipmentId, int exerciseTier, int exerciseAnimation,
                                      ExerciseInitiator initiator, TimeSpan duration, ExerciseFlags flags,
                                      float speed) = 0;
    virtual void SwitchExerciseRequest(int id, int tier, int characterAnimation, float speed) = 0;
    /*  An exercise that was skipped before it began has the equipment id -1.  */
    virtual void EndExerciseRequest(int id, int equipmentId, const Exercise& exercise, ExerciseInitiator initiator,
                                    ExerciseFlags flags) = 0;

    /*  The callbacks of these two may be empty.  */
    virtual void PlayEmoteAnimationRequest(int id, AnimationSocial animationId, int loopCount, bool rotateTowardsCamera,
                                           Delegate<void()> onComplete) = 0;
    virtual void PersonLookAtRequest(int id, const Destination& lookAtDestination, Delegate<void()> onComplete) = 0;

    // Notices, which a presenter may ignore.
    virtual void OnCharacterStateChangedEvent(int /*id*/, PersonState /*oldState*/, PersonState /*newState*/) {}
    virtual void OnCharacterEnteredRoomEvent(int /*id*/) {}
    virtual void OnCharacterLeavingRoomEvent(int /*id*/, bool /*kicked*/) {}
    virtual void OnCharacterTypeChangedEvent(int /*id*/, IPersonInfo& /*personInfo*/) {}
    virtual void OnCharacterAppearanceChangedEvent(int /*id*/) {}
    virtual void OnCharacterSelectionEvent(int /*id*/, bool /*selected*/, bool /*focus*/) {}
    virtual void OnCharacterSchedulePendingExerciseEvent(int /*id*/, int /*equipmentId*/, int /*exerciseId*/,
                                                         ExerciseInitiator, TimeSpan /*duration*/) {}
    virtual void OnCharacterSwitchPendingExerciseEvent(int /*id*/, int /*exerciseId*/, TimeSpan /*duration*/) {}
    virtual void OnCharacterCancelPendingExerciseEvent(int /*id*/, int /*equipmentId*/) {}
    virtual void OnCharacterRefusedExerciseEvent(int /*id*/, int /*equipmentId*/, int /*exerciseId*/) {}
    virtual void OnCharacterReadyToSkipExerciseEvent(int /*id*/, int /*equipmentId*/, int /*exerciseId*/) {}
    virtual void OnCharacterLevelUpEvent(int /*id*/, int /*newLevel*/) {}
};

/*  Plays the fast end of an exercise that has been skipped. The presenter binds itself as this.  */
class IExerciseSpeededUpReceiver {
public:
    virtual ~IExerciseSpeededUpReceiver() = default;
    virtual void OnExerciseSpeedUp(IPersonInfo& personInfo, Equipment& equipment) = 0;
};

}
