/*
 * Keeps a person occupied while no other task has him. An update first counts the seconds he has
 * been left alone, then sees to following a leader, and only after that may draw a chat, a
 * greeting or a stroll. Walks and chats are added as child tasks, and an idleType other than Idle
 * keeps OnUpdate from starting another. What a finished walk leaves in caughtUp_ tells the next
 * updates whether a follower is really behind.
 */
#include "game/gym/persons/tasks/TaskIdle.h"

#include "game/core/util/RandomChoice.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/tasks/TaskInteraction.h"
#include "game/gym/rooms/RoomZone.h"

namespace Quillfen::Liftora {

void TaskIdle::OnActivated() {
    settings_ = GetPerson().IdleSettings();
    // The count has a head start: with 5 here and 8 as the time to do something, the first draw
    // may come after 3 seconds. Once he has been disturbed he counts from 0 instead.
    unattendedSeconds_ = settings_ ? settings_->timeIdleUnselectedInitial : 0;
    GetPerson().idleType = IdleType::Idle;
}

void TaskIdle::OnDeactivated() {
    unattendedSeconds_ = 0;
    TaskInteraction::Release(GetPerson()); // somebody may be talking to him
}

CharacterTask::UpdateResult TaskIdle::OnUpdate(float dt) {
    const Person& person = GetPerson();
    const bool isLeftAlone = person.CanPerformIdleRoutines() && !person.IsFollowing() && !person.IsSelected();
    unattendedSeconds_ = isLeftAlone ? unattendedSeconds_ + dt : 0;
    // isLeftAlone was taken before KeepFollowing may end the following, so somebody whose leader
    // is gone draws nothing in this update and begins to count in the next.
    if (person.idleType != IdleType::Idle || KeepFollowing()) return UpdateResult::Running;
    if (isLeftAlone && settings_ && unattendedSeconds_ >= settings_->timeIdleUnselectedToDoSomething) DrawActivity(dt);
    return UpdateResult::Running;
}

TaskIdle::Pair TaskIdle::PlacesWith(const Person& leader) const { return {GetPerson().Position(), leader.Position()}; }

/*  Places are whole cells, so whoever has just caught up may still seem to be behind. He
    waits until one of them moves.  */
bool TaskIdle::OnChildFinished(bool isCanceled, CharacterTask& child) {
    const Person& person = GetPerson();
    const Person* const leader =
        person.IsFollowing() ? person.Manager().GetPerson(person.FollowingPersonId()) : nullptr;
    // After a chat or a canceled walk the pair is emptied, and the distance alone decides again.
    const bool hasWalked = !isCanceled && dynamic_cast<const TaskGoto*>(&child);
    caughtUp_ = leader && hasWalked ? std::optional(PlacesWith(*leader)) : std::nullopt;
    return true;
}

bool TaskIdle::KeepFollowing() {
    Person& person = GetPerson();
    if (!person.IsFollowing()) return false;
    const Person* const leader = person.Manager().GetPerson(person.FollowingPersonId());
    if (!leader) {
        person.StopFollowing();
        return false;
    }

    const MovementBalanceData& balance = Person::MovementBalance();
    const bool isBehind =
        RoomCoordinates::Distance(person.Position(), leader->Position()) >= balance.followDistanceThreshold &&
        caughtUp_ != PlacesWith(*leader);
    // True also when he is near enough or can't take a task just now; he still counts as a
    // follower, and the next update looks again.
    if (!isBehind || !person.CanSetTask()) return true;

    const MovementSettings settings = person.FollowMovementSettings().value_or(balance.idleDefaultFollow);
    person.idleType = IdleType::IdleWalking;
    AddTask(person,
            Make<TaskGoto>(std::make_shared<PersonDestination>(leader->Id(), 0.75f * balance.followDistanceThreshold),
                           settings, Interruption::Allowed));
    // With a limited number of retries he is sent to the leader once, and the following ends as
    // soon as the walk is added. Below 0 he remains a follower, and later updates send further
    // walks.
    if (settings.numRetries >= 0) person.StopFollowing();
    return true;
}

void TaskIdle::DrawActivity(float dt) {
    // The drawn index is cast to IdleSelector, so the entries must stand in its order. The queue
    // has the first one alone, which is Interaction in both arrays.
    const float inTheRoom[] = {settings_->idleInteractionChancePerSecond, settings_->idleGreetingEmoteChancePerSecond,
                               settings_->idleWalkChancePerSecond};
    const float inTheQueue[] = {settings_->idleInteractionChanceInQueuePerSecond};
    const int drawn =
        GetPerson().CanPerformFullIdle() ? SelectFromArray(inTheRoom, dt) : SelectFromArray(inTheQueue, dt);
    if (drawn < 0) return;

    switch (static_cast<IdleSelector>(drawn)) {
    case IdleSelector::Interaction:
        // Without a partner the count stays as it is, so the next update may draw again at once.
        if (!StartChat()) return;
        break;
    case IdleSelector::Greeting:
        PlayEmoteAnimationEvent::Send(GetPerson(), AnimationSocial::Greeting, 1, /*rotateTowardsCamera=*/true, {});
        break;
    case IdleSelector::Walk: Stroll(); break;
    }
    // With 8 seconds to do something and 3 to the next action the count is set to 5, and 3 more
    // seconds alone make a draw possible.
    unattendedSeconds_ = settings_->timeIdleUnselectedToDoSomething - settings_->timeIdleUnselectedToDoNextAction;
}

bool TaskIdle::StartChat() {
    Person& person = GetPerson();
    const auto& all = person.Manager().Persons();
    auto next = std::next(all.begin(), Random::Shared().Whole(0, static_cast<int>(all.Size())));
    const Person* partner = nullptr; // the first from there on; in a crowd he is soon found
    // The number left ends the loop, not the iterator, which wraps round: of 5 persons with a
    // start at 3 it looks at 3, 4, 0, 1 and 2.
    for (size_t left = all.Size(); left > 0 && !partner; --left, ++next) {
        if (next == all.end()) next = all.begin();
        const Person& other = *next->second;
        if (&other != &person && TaskInteraction::CanBegin(person, other)) partner = &other;
    }
    if (!partner) return false;

    const float seconds = Random::Shared().Between(std::max(settings_->idleInteractionMinTime, 0.001f),
                                                   settings_->idleInteractionMaxTime);
    // Unlike for a walk, idleType is not changed here: TaskInteraction::OnStart refuses whoever
    // isn't Idle, and sets the marker itself.
    AddTask(person, Make<TaskInteraction>(*partner, AnimationSocial::Dialog_Random, seconds));
    return true;
}

void TaskIdle::Stroll() {
    Person& person = GetPerson();
    const std::string_view zone = person.Zones().idle.empty() ? RoomZone::wholeRoom : person.Zones().idle;
    person.idleType = IdleType::IdleWalking;
    AddTask(person, Make<TaskGoto>(Person::ZoneOf(zone, person.GetRoomType()), Person::MovementBalance().idleMove,
                                   Interruption::Allowed));
}

}
