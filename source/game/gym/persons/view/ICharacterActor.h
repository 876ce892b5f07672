/*  A person on screen, as the presenter drives him. What is queued runs one after the other; a walk or a stop cuts
    short the emotes, turns and walks before it. Every callback may be empty.  */
#pragma once

#include "game/gym/persons/AnimationSocial.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/IPersonView.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/world/IActor.h"

namespace Quillfen::Liftora {

class CharacterPortrait;
class ICharacterActor;
class Destination;
class IEquipmentInteractionProvider;

enum class CharacterCursorType { Player, Autobot, NPC };

/*  What the presenter shares among all its characters.  */
class ICharacterActorSharedDataProvider {
public:
    virtual ~ICharacterActorSharedDataProvider() = default;
    /*  The one ring of that type, which the selected actor borrows; null if there is none.  */
    virtual SceneObject* GetCursorObject(CharacterCursorType type) const = 0;
    virtual std::optional<Vector3> GetWorldPositionForDestination(const IPersonView& forPerson,
                                                                  const Destination& destination) const = 0;
    virtual std::optional<Vector3> GetLookAtPositionForDestination(const ICharacterActor& forActor,
                                                                   const Destination& destination) const = 0;
    virtual bool IsInZoneOf(const Destination& destination, const IPersonView& person) const = 0;
};

class ICharacterActor : public virtual IActor<int>, public IPersonView {
public:
    virtual void Init(ICharacterActorSharedDataProvider& sharedDataProvider, IPersonInfo& personInfo,
                      RoomConductor& roomConductor, DisplayMode displayMode,
                      Shared<const RuntimeCharacterSetupData> setup, const Vector3& worldPosition,
                      const Turn& rotation) = 0;
    virtual IPersonInfo& PersonInfo() const = 0;
    Vector3 Position() const override = 0;

    virtual void Move(Shared<const Destination> destination, const MovementSettings& settings,
                      MovementCallback onComplete) = 0;
    virtual void StopMovement() = 0;
    virtual void TeleportTo(const Vector3& worldPosition) = 0;
    virtual void ChangeMovementMode(MovementMode mode) = 0;
    virtual void TransferToRoom(RoomConductor& roomConductor) = 0;

    virtual void UpdateCharacterType(IPersonInfo& personInfo) = 0;
    virtual void UpdateAppearance() = 0;
    /*  Made when it is first asked for. Null if his setup has none.  */
    virtual CharacterPortrait* GetPortrait() = 0;

    virtual void QueuePlayEmoteAnimation(AnimationSocial animationId, int loopCount, bool rotateTowardsCamera,
                                         Delegate<void()> onComplete = {}) = 0;
    virtual void QueueLookAt(const Vector3& worldLookAtPosition, Delegate<void()> onComplete) = 0;
    virtual void QueueEquipmentExercise(int equipmentId, IEquipmentInteractionProvider& equipment, int exerciseTier,
                                        int exerciseAnimation, ExerciseFlags flags, float speed) = 0;
    virtual void QueueSwitchEquipmentExercise(IEquipmentInteractionProvider& equipment, int exerciseTier,
                                              int exerciseAnimation, float speed) = 0;
    virtual void QueueEquipmentExerciseEnd(int equipmentId, IEquipmentInteractionProvider& equipment,
                                           ExerciseFlags flags) = 0;
    virtual void SpeedUpExercise(float speed) = 0;

    /*  His id, his cell, and his heading in degrees.  */
    Event<int, RoomCoordinates, float> onCharacterActorPositionUpdated;
};

}
