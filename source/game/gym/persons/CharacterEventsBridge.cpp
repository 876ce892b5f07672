/*
 * Subscribes to the static events that people raise and hands each one to the presenter, mostly
 * reducing the person, the equipment and the exercise to ids and plain values. Control runs one
 * way: nothing comes back to whoever raised the event, except through the completion callbacks
 * that travel along. The handlers keep no state between events; they share only the presenter and
 * the analytics service. They capture the bridge itself, so none of them may run once it is gone.
 */
#include "game/gym/persons/CharacterEventsBridge.h"

#include "game/gym/equipment/Equipment.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/Person.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr float shortestSkipOffer = 5; /* seconds; less is not worth a tap */
}

// Subscribing waits for injection because the exercise handlers use the injected analytics. The
// three groups subscribe to different events, so their order is free.
void CharacterEventsBridge::OnInjected() {
    ForwardChanges();
    ForwardMovement();
    ForwardExercises();
}

void CharacterEventsBridge::ForwardChanges() {
    CharacterStateChangedEvent::Event.Add(this, [this](Person& person, PersonState oldState, PersonState newState) {
        presenter_->OnCharacterStateChangedEvent(person.Id(), oldState, newState);
    });
    // Death carries a bare id, where the other events of this group carry the person.
    CharacterDeathEvent::Event.Add(this, [this](int id) { presenter_->DestroyCharacterRequest(id); });
    CharacterEnteredRoomEvent::Event.Add(
        this, [this](Person& person) { presenter_->OnCharacterEnteredRoomEvent(person.Id()); });
    CharacterLeavingRoomEvent::Event.Add(
        this, [this](Person& person, bool kicked) { presenter_->OnCharacterLeavingRoomEvent(person.Id(), kicked); });
    // Somebody who becomes another kind is a new object under the same id. The id alone would not
    // show that, so the person is passed with it.
    CharacterTypeChangedEvent::Event.Add(
        this, [this](Person& person) { presenter_->OnCharacterTypeChangedEvent(person.Id(), person); });
    CharacterAppearanceChangedEvent::Event.Add(
        this, [this](Person& person) { presenter_->OnCharacterAppearanceChangedEvent(person.Id()); });
    CharacterTransferEvent::Event.Add(
        this, [this](Person& person, RoomType room) { presenter_->TransferCharacterRequest(person.Id(), room); });
    CharacterLevelUpEvent::Event.Add(
        this, [this](Person& person, int level) { presenter_->OnCharacterLevelUpEvent(person.Id(), level); });
}

void CharacterEventsBridge::ForwardMovement() {
    // Destination and callback arrive by value and are moved on, so the presenter becomes their
    // holder. Nothing here runs onComplete: the sender hears of the arrival only if the presenter
    // calls it.
    MoveCharacterEvent::Event.Add(this, [this](Person& person, Shared<const Destination> destination,
                                               const MovementSettings& settings, MovementCallback onComplete) {
        presenter_->MoveCharacterRequest(person.Id(), std::move(destination), settings, std::move(onComplete));
    });
    StopCharacterEvent::Event.Add(this, [this](Person& person) { presenter_->StopCharacterRequest(person.Id()); });
    TeleportCharacterEvent::Event.Add(this, [this](Person& person, const Destination& destination) {
        presenter_->TeleportCharacterRequest(person.Id(), destination);
    });
    ChangeCharacterMovementModeEvent::Event.Add(this, [this](Person& person, MovementMode mode) {
        presenter_->ChangeCharacterMovementModeRequest(person.Id(), mode);
    });
    PlayEmoteAnimationEvent::Event.Add(this, [this](Person& person, AnimationSocial emote, int loopCount,
                                                    bool rotateTowardsCamera, Delegate<void()> onComplete) {
        presenter_->PlayEmoteAnimationRequest(person.Id(), emote, loopCount, rotateTowardsCamera,
                                              std::move(onComplete));
    });
    CharacterLookAtEvent::Event.Add(
        this, [this](Person& person, const Destination& destination, Delegate<void()> onComplete) {
            presenter_->PersonLookAtRequest(person.Id(), destination, std::move(onComplete));
        });
}

void CharacterEventsBridge::ForwardExercises() {
    // A pending exercise is named by its id, whereas a started or switched one is described by its
    // tier and animation.
    CharacterSchedulePendingExerciseEvent::Event.Add(this, [this](Person& person, Equipment& equipment,
                                                                  const Exercise& exercise, ExerciseInitiator initiator,
                                                                  TimeSpan duration) {
        presenter_->OnCharacterSchedulePendingExerciseEvent(person.Id(), equipment.Id(), exercise.id, initiator,
                                                            duration);
    });
    CharacterSwitchPendingExerciseEvent::Event.Add(
        this, [this](Person& person, const Exercise& exercise, TimeSpan duration) {
            presenter_->OnCharacterSwitchPendingExerciseEvent(person.Id(), exercise.id, duration);
        });
    CharacterCancelPendingExerciseEvent::Event.Add(this, [this](Person& person, Equipment& equipment) {
        presenter_->OnCharacterCancelPendingExerciseEvent(person.Id(), equipment.Id());
    });
    CharacterRefusedExerciseEvent::Event.Add(
        this, [this](Person& person, Equipment& equipment, const Exercise& exercise) {
            presenter_->OnCharacterRefusedExerciseEvent(person.Id(), equipment.Id(), exercise.id);
        });
    // The presenter is told first and for every start, restored or not; only the report below
    // depends on the flags.
    CharacterStartExerciseEvent::Event.Add(this, [this](Person& person, Equipment& equipment, const Exercise& exercise,
                                                        ExerciseInitiator initiator, TimeSpan duration,
                                                        ExerciseFlags flags, float speed) {
        presenter_->StartExerciseRequest(person.Id(), equipment.Id(), exercise.tier, exercise.characterAnimation,
                                         initiator, duration, flags, speed);
        // A run with the Restored bit is shown but not reported as a new start. Flags are a set,
        // so StartsInOffline | Restored is 5, and 5 & 4 is not zero: it returns here. Moving this
        // check above the presenter's call would leave restored exercises without their
        // StartExerciseRequest.
        if (HasFlag(flags, ExerciseFlags::Restored)) return;
        analytics->DetailedGameEvent("Start Exercise", {{"Equipment Name", equipment.GetEstateType().locNameId},
                                                        {"Exercise Name", exercise.locNameId}});
    });
    // This event has no flags, so every switch is reported, and no equipment, so the report names
    // the exercise alone.
    CharacterSwitchExerciseEvent::Event.Add(this, [this](Person& person, const Exercise& exercise, float speed) {
        presenter_->SwitchExerciseRequest(person.Id(), exercise.tier, exercise.characterAnimation, speed);
        analytics->DetailedGameEvent("Switch Exercise", {{"Exercise Name", exercise.locNameId}});
    });
    CharacterReadyToSkipExerciseEvent::Event.Add(
        this, [this](Person& person, Equipment& equipment, const Exercise& exercise) {
            // A trainer's client is never offered a skip. He counts as a visitor too, so the test
            // has to ask for the client interface. For others the bound itself is excluded: 5
            // seconds left gives no offer, 5.5 does.
            if (dynamic_cast<IPersonTrainerClientInfo*>(&person) || person.TimeLeft() <= shortestSkipOffer) return;
            presenter_->OnCharacterReadyToSkipExerciseEvent(person.Id(), equipment.Id(), exercise.id);
        });
    // Equipment is a pointer here, unlike in the other events, since an exercise can end without
    // one. The presenter then gets Constants::InvalidId and has to expect it. It also receives the
    // whole exercise instead of single fields.
    CharacterEndedExerciseEvent::Event.Add(this, [this](Person& person, Equipment* equipment, const Exercise& exercise,
                                                        ExerciseInitiator initiator, ExerciseFlags flags) {
        presenter_->EndExerciseRequest(person.Id(), equipment ? equipment->Id() : Constants::InvalidId, exercise,
                                       initiator, flags);
    });
}

}
