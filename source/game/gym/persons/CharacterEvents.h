/*  All that people do and others must know of. The logic never calls a view: the person manager passes these on to its
    presenter, and features listen to those that they need.

    An exercise ends in this order: CharacterFinishingExerciseEvent, the state ExerciseComplete,
    CharacterEndedExerciseEvent, and only then the piece is freed.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "engine/values/DateTime.h"
#include "game/gym/persons/AnimationSocial.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/rooms/RoomType.h"

#include <string_view>

namespace Quillfen::Liftora {

class Destination;
class Equipment;
class Exercise;
class Person;
enum class ExerciseInitiator;
enum class PersonState;

// Coming and going.
/*  Sent when he has his actor. The flag is true if he is from a save.  */
class CharacterBirthEvent : public StaticEvent<CharacterBirthEvent, Person&, bool, const Destination&> {};
/*  Sends his id; the manager still lists him.  */
class CharacterDeathEvent : public StaticEvent<CharacterDeathEvent, int> {};
class CharacterEnteredRoomEvent : public StaticEvent<CharacterEnteredRoomEvent, Person&> {};
/*  The flag is true if he has been sent away.  */
class CharacterLeavingRoomEvent : public StaticEvent<CharacterLeavingRoomEvent, Person&, bool> {};
class CharacterSentencedEvent : public StaticEvent<CharacterSentencedEvent, Person&> {};
/*  Sends the person who has taken the place of one of another kind.  */
class CharacterTypeChangedEvent : public StaticEvent<CharacterTypeChangedEvent, Person&> {};
class CharacterTransferEvent : public StaticEvent<CharacterTransferEvent, Person&, RoomType> {};
/*  Sends the name of the room that has no place for him, and of the kind that he would become there.  */
class CharacterCannotTransferEvent
    : public StaticEvent<CharacterCannotTransferEvent, Person&, std::string_view, std::string_view> {};

// Moving.
class MoveCharacterEvent : public StaticEvent<MoveCharacterEvent, Person&, Shared<const Destination>,
                                              const MovementSettings&, MovementCallback> {};
class StopCharacterEvent : public StaticEvent<StopCharacterEvent, Person&> {};
class TeleportCharacterEvent : public StaticEvent<TeleportCharacterEvent, Person&, const Destination&> {};
class ChangeCharacterMovementModeEvent : public StaticEvent<ChangeCharacterMovementModeEvent, Person&, MovementMode> {};
/*  Sends how often he does it, whether he turns to the camera, and who is told at the end.  */
class PlayEmoteAnimationEvent
    : public StaticEvent<PlayEmoteAnimationEvent, Person&, AnimationSocial, int, bool, Delegate<void()>> {};
class CharacterLookAtEvent : public StaticEvent<CharacterLookAtEvent, Person&, const Destination&, Delegate<void()>> {};

// Exercising. A time span is the duration, and a float the speed of the animation.
class CharacterSchedulePendingExerciseEvent
    : public StaticEvent<CharacterSchedulePendingExerciseEvent, Person&, Equipment&, const Exercise&, ExerciseInitiator,
                         TimeSpan> {};
class CharacterSwitchPendingExerciseEvent
    : public StaticEvent<CharacterSwitchPendingExerciseEvent, Person&, const Exercise&, TimeSpan> {};
class CharacterCancelPendingExerciseEvent
    : public StaticEvent<CharacterCancelPendingExerciseEvent, Person&, Equipment&> {};
class CharacterRefusedExerciseEvent
    : public StaticEvent<CharacterRefusedExerciseEvent, Person&, Equipment&, const Exercise&> {};
class CharacterStartExerciseEvent
    : public StaticEvent<CharacterStartExerciseEvent, Person&, Equipment&, const Exercise&, ExerciseInitiator, TimeSpan,
                         ExerciseFlags, float> {};
class CharacterSwitchExerciseEvent : public StaticEvent<CharacterSwitchExerciseEvent, Person&, const Exercise&, float> {
};
/*  So little time is left that skipping it is free.  */
class CharacterReadyToSkipExerciseEvent
    : public StaticEvent<CharacterReadyToSkipExerciseEvent, Person&, Equipment&, const Exercise&> {};
class CharacterFinishingExerciseEvent : public StaticEvent<CharacterFinishingExerciseEvent, Person&, Equipment&,
                                                           const Exercise&, ExerciseInitiator, ExerciseFlags> {};
/*  An exercise that was skipped before it began has no piece.  */
class CharacterEndedExerciseEvent : public StaticEvent<CharacterEndedExerciseEvent, Person&, Equipment*,
                                                       const Exercise&, ExerciseInitiator, ExerciseFlags> {};

// Changing.
/*  Sends the old state and the new one.  */
class CharacterStateChangedEvent : public StaticEvent<CharacterStateChangedEvent, Person&, PersonState, PersonState> {};
class CharacterAppearanceChangedEvent : public StaticEvent<CharacterAppearanceChangedEvent, Person&> {};
class CharacterLevelUpEvent : public StaticEvent<CharacterLevelUpEvent, Person&, int> {};
class CharacterExperienceUpdatedEvent : public StaticEvent<CharacterExperienceUpdatedEvent, Person&, int> {};
class VisitorQuestClaimedRequest : public StaticEvent<VisitorQuestClaimedRequest, Person&> {};

}
