/*
 * Runs a chat between two persons from the side of the one who began it. OnStart marks him and
 * either begins the talk on the spot or sends him to the partner, in which case the report of the
 * walk leads on to BeginTalking. From then on OnUpdate checks that the two still belong together
 * and counts the seconds down. CleanUp gives the markers back, so that both can be chosen for
 * another chat.
 */
#include "game/gym/persons/tasks/TaskInteraction.h"

#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/tasks/TaskGoto.h"

namespace Quillfen::Liftora {

TaskInteraction::TaskInteraction(const Person& otherPerson, AnimationSocial emote, float emoteSeconds)
    : otherPersonId_(otherPerson.Id())
    , emote_(emote)
    , secondsLeft_(emoteSeconds) {}

bool TaskInteraction::IsInteractionPossible(const Person& person, const Person& other) {
    const bool areAlike = person.State() == other.State() && person.GetRoomType() == other.GetRoomType();
    if (!areAlike || person.IsSelected() || other.IsSelected()) return false;
    // In a queue nobody walks up to the other, so they must be near already. Elsewhere distance is
    // no matter here, and BeginTalking checks it after the walk. AreTalking asks all this again,
    // so selecting either of them ends the chat.
    if (person.IsInQueue()) return IsCloseEnough(person, other);
    return person.State() == PersonState::Idle && other.CanSetTask();
}

bool TaskInteraction::IsCloseEnough(const Person& person, const Person& other) {
    return RoomCoordinates::Distance(person.Position(), other.Position()) <=
           Person::MovementBalance().interactionCloseEnoughDistance;
}

bool TaskInteraction::CanBegin(const Person& person, const Person& other) {
    // Looks at the marker of the other one alone: when BeginTalking asks, the person's own is
    // already IdleInteraction. OnStart therefore checks his own separately.
    return other.idleType == IdleType::Idle && IsInteractionPossible(person, other) && !other.FindTask<TaskGoto>();
}

void TaskInteraction::Release(Person& person) {
    // Whoever has no part in a chat is left as he is, so TaskIdle may call this for anybody, and
    // CleanUp may run twice.
    if (person.idleType != IdleType::IdleInteraction) return;
    person.idleType = IdleType::Idle;
    StopCharacterEvent::Send(person);
}

Person* TaskInteraction::Partner() const { return GetPerson().Manager().GetPerson(otherPersonId_); }

bool TaskInteraction::OnStart() {
    Person& person = GetPerson();
    const Person* const partner = Partner();
    if (!partner || person.idleType != IdleType::Idle || !CanBegin(person, *partner)) return false;

    person.idleType = IdleType::IdleInteraction;
    if (!person.CanPerformFullIdle()) return BeginTalking();
    // Set before the event is sent: if the walk ended while it is being sent, a later assignment
    // would undo what OnWalkEnded has written, and OnUpdate would wait without end.
    isWalking_ = true;
    MoveCharacterEvent::Send(person, std::make_shared<PersonDestination>(otherPersonId_, 1.0f),
                             Person::MovementBalance().idleInteractionMove, {this, &TaskInteraction::OnWalkEnded});
    return true;
}

void TaskInteraction::OnWalkEnded(int, MovementResult result) {
    isWalking_ = false;
    if (result != MovementResult::Complete || !BeginTalking()) Abort();
}

bool TaskInteraction::BeginTalking() {
    Person& person = GetPerson();
    Person* const partner = Partner();
    // The partner was not marked during the walk. He may have been selected, have walked off or
    // have begun another chat, so everything is checked once more.
    if (!partner || !CanBegin(person, *partner) || !IsCloseEnough(person, *partner)) return false;

    partner->idleType = IdleType::IdleInteraction;
    hasPartnerJoined_ = true;
    for (const auto& [speaker, listener] : {std::pair(&person, partner), std::pair(partner, &person)}) {
        CharacterLookAtEvent::Send(*speaker, PersonDestination(listener->Id(), 1.0f), {});
        PlayEmoteAnimationEvent::Send(*speaker, emote_, endlessEmote, /*rotateTowardsCamera=*/false, {});
    }
    return true;
}

bool TaskInteraction::AreTalking() const {
    const Person& person = GetPerson();
    const Person* const partner = Partner();
    return partner && person.idleType == IdleType::IdleInteraction && partner->idleType == IdleType::IdleInteraction &&
           IsInteractionPossible(person, *partner) && IsCloseEnough(person, *partner);
}

CharacterTask::UpdateResult TaskInteraction::OnUpdate(float dt) {
    if (isWalking_) return UpdateResult::Running;
    const bool areTalking = AreTalking();
    // With 0.05 seconds left and a dt of 0.1 the rest is -0.05, and the chat is complete. The
    // result is kept in areTalking because CleanUp resets the markers from which it was found.
    if (areTalking && (secondsLeft_ -= dt) > 0) return UpdateResult::Running;
    CleanUp();
    return areTalking ? UpdateResult::Complete : UpdateResult::Canceled;
}

void TaskInteraction::CleanUp() {
    Person* const partner =
        std::exchange(hasPartnerJoined_, false) ? Partner() : nullptr; // one who has not joined may be in another chat
    // Wiped after the partner has been looked up. A second run, say at deactivation after OnUpdate
    // has cleaned up, finds hasPartnerJoined_ false and leaves him alone, even if he is in a new
    // chat by then.
    otherPersonId_ = Constants::InvalidId;
    if (partner) Release(*partner);
    Release(GetPerson());
}

}
