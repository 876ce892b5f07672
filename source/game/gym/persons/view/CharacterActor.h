/*  A person on screen: a Humanoid that walks on the navigation mesh, steps on and off machines and plays emotes. All
    that takes time is a job in one queue, so he is off his machine before he walks away.  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"
#include "game/gym/navigation/NavigationController.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/world/Actor.h"
#include "game/gym/world/JobsQueue.h"

namespace Quillfen::Liftora {

class CharacterBodyController;
class IEquipmentActor;

class CharacterActor : public Actor<int>, public ICharacterActor {
public:
    void Init(ICharacterActorSharedDataProvider& sharedDataProvider, IPersonInfo& personInfo,
              RoomConductor& roomConductor, DisplayMode displayMode, Shared<const RuntimeCharacterSetupData> setup,
              const Vector3& worldPosition, const Turn& rotation) override;
    void Destroy() override;
    IPersonInfo& PersonInfo() const override { return *personInfo_; }

    uint32_t NavigationAreaMask() const override { return agent_->areas(); }
    float NavigationAgentRadius() const override { return agent_->radius(); }
    const RuntimeCharacterSetupData& GetRuntimeCharacterSetupData() const override { return *setup_; }
    const CharacterActorSettings& ActorSettings() const override;
    Vector3 Position() const override { return ActorBase::Position(); }
    Vector3 ConvertRoomCoordinatesToWorldPoint(RoomCoordinates coordinates) const override;
    const PersonAppearance& Appearance() const override { return personInfo_->Appearance(); }

    void Move(Shared<const Destination> destination, const MovementSettings& settings,
              MovementCallback onComplete) override;
    void StopMovement() override;
    void TeleportTo(const Vector3& worldPosition) override;
    void ChangeMovementMode(MovementMode mode) override;
    void TransferToRoom(RoomConductor& roomConductor) override;

    void SetSelection(bool selected) override;
    void SetDisplayMode(DisplayMode displayMode) override;
    void UpdateCharacterType(IPersonInfo& personInfo) override;
    void UpdateAppearance() override;
    CharacterPortrait* GetPortrait() override;

    void QueuePlayEmoteAnimation(AnimationSocial animationId, int loopCount, bool rotateTowardsCamera,
                                 Delegate<void()> onComplete) override;
    void QueueLookAt(const Vector3& worldLookAtPosition, Delegate<void()> onComplete) override;
    void QueueEquipmentExercise(int equipmentId, IEquipmentInteractionProvider& equipment, int exerciseTier,
                                int exerciseAnimation, ExerciseFlags flags, float speed) override;
    void QueueSwitchEquipmentExercise(IEquipmentInteractionProvider& equipment, int exerciseTier, int exerciseAnimation,
                                      float speed) override;
    void QueueEquipmentExerciseEnd(int equipmentId, IEquipmentInteractionProvider& equipment,
                                   ExerciseFlags flags) override;
    void SpeedUpExercise(float speed) override;

private:
    /*  Counts walks and stops. A job that was queued under an earlier order is no longer wanted.  */
    using Order = unsigned;

    void OnUpdate() override;
    bool IsBetweenRooms() const;
    uint32_t AreaMask() const;
    bool IsStanding() const;
    void SetIdle();
    void ShowWalk();

    Routine MovementJob(Order order);
    std::optional<Vector3> PlaceOfDestination() const;
    /*  The place of the person or piece itself, wherever he comes from.  */
    Vector3 PlaceOfFollowed() const;
    /*  True if he must stand at the place itself, not just somewhere beside it.  */
    bool IsPlaceGiven() const;
    /*  The ground next to the place to which he can walk.  */
    Vector3 GroundAt(const Vector3& place) const;
    /*  Finds where he may stand: on the floor, at the wanted place or beside it, where he has room for his arms between
        pieces, walls and other people. No wall lies between there and the place of reference. None if there is no
        such floor.  */
    std::optional<Vector3> PlaceToStand(const Vector3& wanted, const Vector3& reference, uint32_t areas) const;
    Vector3 ScatterFrom(const Vector3& place) const;
    /*  What he keeps between himself and pieces or walls where he stays, if there is room.  */
    float Clearance() const;
    void FollowDestination();
    void StepOutOfNewObstacle();
    void StepBackIntoLine();
    void OnNavigationComplete(NavigationResult result);
    void Halt();
    void EndWalk(MovementResult result);
    void NotifyPositionUpdate();

    Routine Face(Vector3 point, float degreesPerSecond, Order order);
    Routine LookAtJob(Vector3 point, float degreesPerSecond, Order order, Delegate<void()> onComplete);
    Routine EmoteJob(AnimationSocial emote, int loopCount, Order order, Delegate<void()> onComplete);
    void RotateTowardsCamera();

    Routine StartExerciseJob(Handle<IEquipmentActor> piece, int tier, int animation, float speed, bool isInstant);
    Routine TakeWorkingPoint(Handle<IEquipmentActor> piece, int tier, int animation, float speed, bool isInstant);
    Routine EndExerciseJob(Handle<IEquipmentActor> piece, bool isInstant);
    Routine RaiseExerciseSpeed(float speed);

    void ShowSelectionCursor();
    void HideSelectionCursor();

    Setting<float> dynamicPositionUpdateRate{this, "dynamicPositionUpdateRate", 0.333f}; /* seconds between two aims */
    Setting<CharacterCursorType> cursorType{this, "cursorType"};

    Handle<ICharacterActorSharedDataProvider> sharedDataProvider_;
    Handle<IPersonInfo> personInfo_;
    Shared<const RuntimeCharacterSetupData> setup_;
    Handle<NavAgent> agent_;
    Handle<NavigationController> navigation_;
    Handle<CharacterBodyController> body_;
    Handle<CharacterPortrait> portrait_;
    Handle<SceneObject> assignedCursor_;
    JobsQueue jobs_{*this};
    int originalLayer_ = 0;
    Tween ping_, stepOut_;
    uint32_t meshVersion_ = 0; /* on which he has last looked for his ground */

    Order order_ = 0;
    Order navigatedOrder_ = 0; /* the one for which the controller walks */
    Shared<const Destination> destination_;
    MovementSettings walkSettings_;
    MovementCallback onMovementComplete_;
    Vector3 aimedAt_{0}, followedTo_{0};
    float secondsToNextAim_ = 0;

    int finishedLoops_ = 0; /* of the emote that plays */
    bool runningExercise_ = false;
    Routine speedUp_;
};

}
