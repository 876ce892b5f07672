/*
 * Runs a trainer's round as a state machine that OnUpdate moves on, one step per call. For each
 * client he walks over, talks, leads him to a machine and queues the exercise; once the workout
 * runs he walks back, and MeetClient then turns to cheering instead of talk. Walks are child
 * tasks, while talk, waiting and rest run on the one timeout_ that Begin sets and IsOver counts
 * down. trainingPersonId_ ties the step to a client, and a change of client starts the steps
 * afresh. firstFailedToTrainCandidateId_ outlives such changes, to notice a whole round without
 * success.
 */
#include "game/features/trainers/TaskTrainerWork.h"

#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentDestination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/view/ICharacterActor.h"

namespace Quillfen::Liftora {

namespace {
const TrainersBalanceData& WorkBalance() { return DataTables::Instance().charactersBalanceData.trainersBalanceData; }

void LookAt(Person& person, const Person& other, Delegate<void()> onTurned = {}) {
    CharacterLookAtEvent::Send(person, PersonDestination(other.Id(), 1), std::move(onTurned));
}

// The emote has no end of its own, so whoever starts a talk must later send StopCharacterEvent to
// both, as EndConversation does.
void TalkTo(Person& person, const Person& other) {
    StopCharacterEvent::Send(person);
    LookAt(person, other);
    PlayEmoteAnimationEvent::Send(person, AnimationSocial::Dialog_Random, endlessEmote, /*rotateTowardsCamera=*/false,
                                  {});
}
}

// The cast is unchecked, so this task may be given only to a PersonTrainer.
PersonTrainer& TaskTrainerWork::Trainer() const { return static_cast<PersonTrainer&>(GetPerson()); }

bool TaskTrainerWork::IsInterruptable() const { return !Trainer().CurrentTrainingClient(); }

CharacterTask::UpdateResult TaskTrainerWork::OnUpdate(float dt) {
    PersonTrainerClient* const client = Trainer().CurrentTrainingClient();
    // A new task may find that the trainer already has a current client. It adopts him instead of
    // moving on to the next.
    if (client && trainingPersonId_ == Constants::InvalidId) trainingPersonId_ = client->Id();
    // Covers a client who has left or been replaced in the middle of a step; the pointer is
    // fetched anew on each update for this reason.
    if (!client || client->Id() != trainingPersonId_) return GoToNextClient();

    switch (state_) {
    case State::Initial:
        // One who trains already keeps his tasks, as a reset would cost him the exercise that he
        // is to be cheered for.
        if (!client->IsTraining()) client->ResetTasks();
        WalkToTrainingClient(*client);
        break;
    case State::WalkToClient: MeetClient(*client); break;
    case State::Conversation: return IsOver(dt) ? EndConversation(*client) : UpdateResult::Running;
    case State::WalkToEquipment:
        LookAt(Trainer(), *client);
        Begin(State::AwaitClientNearEquipment, WorkBalance().awaitNearEquipmentTime);
        break;
    case State::AwaitClientNearEquipment:
        // While the client is still walking the clock gets 0 and stands still, so the waiting time
        // counts only from his arrival.
        if (IsOver(client->FindTask<TaskGoto>() ? 0 : dt)) Begin(State::QueueTraining);
        break;
    case State::QueueTraining: QueueTraining(*client); break;
    case State::WaitForTrainingStart: WaitForTrainingStart(*client, dt); break;
    case State::RotatingTowardsClientForSupport:
    case State::TrainSupport:
        if (!client->IsTraining() || WasPushedAside()) EndSupport(); // he comes back after his rest
        break;
    case State::SupportCooldown:
        if (IsOver(dt)) Begin(State::Finished);
        break;
    case State::Finished: return GoToNextClient();
    }
    return UpdateResult::Running;
}

bool TaskTrainerWork::OnChildFinished(bool isCanceled, CharacterTask& child) {
    const auto* const walk = dynamic_cast<const TaskGoto*>(&child);
    // Only the walk to the machine needs this. After a failed walk to the client, MeetClient
    // notices the distance by itself.
    if (state_ == State::WalkToEquipment && walk && isCanceled) {
        Debug::Log("Failed to work to equipment (maybe it was sold!), resetting! Result: {0}.", NameOf(walk->Result()));
        Begin(State::Finished);
    }
    return true;
}

CharacterTask::UpdateResult TaskTrainerWork::GoToNextClient() {
    StopCharacterEvent::Send(Trainer());
    Trainer().SetClientsFollow(std::nullopt);
    if (!Trainer().SelectNextTrainingClient()) return UpdateResult::Complete;
    trainingPersonId_ = Trainer().CurrentTrainingClient()->Id();
    // The choice made for the last client must not reach this one. The mark of the first failure
    // stays, since it has to last for the whole round.
    equipmentCandidate_ = nullptr;
    exerciseCandidate_ = nullptr;
    Begin(State::Initial);
    return UpdateResult::Running;
}

void TaskTrainerWork::Begin(State state, float seconds) {
    // Without seconds the timeout is 0, so the next IsOver is true at once.
    state_ = state;
    timeout_ = seconds;
}

bool TaskTrainerWork::IsOver(float dt) {
    // Each call takes time off, so ask only once per update.
    timeout_ -= dt;
    return timeout_ <= 0;
}

void TaskTrainerWork::WalkToTrainingClient(PersonTrainerClient& client) {
    // All clients are told to follow first, and then the one he is heading for is taken out, or
    // the two would chase each other.
    Trainer().SetClientsFollow(WorkBalance().clientFollowOneTime);
    client.StopFollowing();
    Equipment* const inUse = client.IsTraining() ? client.WorkoutEquipment() : nullptr;
    Shared<const Destination> destination =
        inUse ? Person::DestinationOf(*inUse) : std::make_shared<PersonDestination>(client.Id(), 1);
    // The state is set before the walk is added, because OnChildFinished judges a finished walk by
    // state_.
    Begin(State::WalkToClient);
    AddTask(Trainer(),
            Make<TaskGoto>(std::move(destination), WorkBalance().trainerMoveToClient, Interruption::Forbidden));
}

void TaskTrainerWork::MeetClient(PersonTrainerClient& client) {
    if (client.IsTraining()) return SupportTrainingClient(client);

    const TrainersBalanceData& balance = WorkBalance();
    if (RoomCoordinates::Distance(Trainer().Position(), client.Position()) > balance.interactionCloseEnoughDistance) {
        Debug::Log("Not close enough to start conversation with a client (training: {0}), skipping it.",
                   client.IsTraining());
        // No seconds are given, so the next update ends a talk that never began and goes straight
        // on to choosing a machine.
        return Begin(State::Conversation);
    }
    TalkTo(Trainer(), client);
    TalkTo(client, Trainer());
    Begin(State::Conversation,
          Random::Shared().Between(balance.prepareInteractionMinTime, balance.prepareInteractionMaxTime));
}

CharacterTask::UpdateResult TaskTrainerWork::EndConversation(PersonTrainerClient& client) {
    StopCharacterEvent::Send(Trainer());
    StopCharacterEvent::Send(client);
    // Chosen only now, after the talk, so that it reflects which machines are free at this moment.
    if (const auto training = client.SelectTrainingEquipmentCandidateAndExercise(client.AllEquipment())) {
        WalkEveryoneToEquipment(*training, client);
        return UpdateResult::Running;
    }
    // With clients 7, 8 and 9 all failing, 7 is marked, 8 and 9 leave the mark alone, and back at
    // 7 the round is closed. He gives up only if CanTrainSomebody agrees; otherwise another round
    // begins.
    if (firstFailedToTrainCandidateId_ == client.Id() && !Trainer().CanTrainSomebody()) {
        Trainer().FailedToTrainAnyClient();
        return UpdateResult::Canceled;
    }
    // If the first one has left meanwhile, the round would never come back to him.
    if (!Trainer().IsTrainingClient(firstFailedToTrainCandidateId_)) firstFailedToTrainCandidateId_ = client.Id();
    Begin(State::Finished);
    return UpdateResult::Running;
}

void TaskTrainerWork::WalkEveryoneToEquipment(const PersonTrainerClient::Training& training,
                                              PersonTrainerClient& client) {
    constexpr float roomForTheClient = -4; // the trainer stops so many of his radii short of the machine
    equipmentCandidate_ = training.equipment;
    exerciseCandidate_ = training.exercise;
    Trainer().SetClientsFollow(WorkBalance().clientFollowOneTime);
    // Comes after the call for all clients, so that this one ends up with his own settings for
    // following.
    client.Follow(Trainer().Id(), WorkBalance().clientFollow);
    Begin(State::WalkToEquipment);
    AddTask(Trainer(), Make<TaskGoto>(std::make_shared<EquipmentDestination>(*training.equipment, /*exerciseTier=*/-1,
                                                                             roomForTheClient),
                                      WorkBalance().trainerMoveToEquipment, Interruption::Forbidden));
}

void TaskTrainerWork::QueueTraining(PersonTrainerClient& client) {
    Trainer().SetClientsFollow(std::nullopt);
    // The handle may have become empty during the walk. A client who gets his exercise clears the
    // mark of failure, so the count of a fruitless round starts anew.
    if (equipmentCandidate_ &&
        client.TryToUseEquipment(*equipmentCandidate_, *exerciseCandidate_, ExerciseInitiator::Trainer,
                                 exerciseCandidate_->duration, WorkBalance().clientMoveToEquipmentToWork)) {
        firstFailedToTrainCandidateId_ = Constants::InvalidId;
        return Begin(State::WaitForTrainingStart, WorkBalance().supportBeginCooldownTime);
    }
    const auto other = client.SelectTrainingEquipmentCandidateAndExercise(client.AllEquipment());
    // A second machine is tried only if it differs from the one just refused; the same one again
    // would send them round in circles.
    if (other && other->equipment != equipmentCandidate_.Get())
        WalkEveryoneToEquipment(*other, client);
    else
        Begin(State::Finished);
}

void TaskTrainerWork::WaitForTrainingStart(PersonTrainerClient& client, float dt) {
    if (!client.IsTraining()) { // the player has skipped the exercise, or sold the machine
        Debug::Log("Something wrong, client ({0}) is not in Workout or WorkoutPending state, skipping. State: {1}",
                   client.Id(), NameOf(client.State()));
        return Begin(State::Finished);
    }
    // The clock runs only in the Workout state, as the first test stops the second from being
    // called. A client still on his way to the machine does not use up the delay.
    if (client.State() == PersonState::Workout && IsOver(dt)) WalkToTrainingClient(client);
}

void TaskTrainerWork::SupportTrainingClient(PersonTrainerClient& client) {
    firstFailedToTrainCandidateId_ = Constants::InvalidId;
    const std::vector<int>& loopsByTier = WorkBalance().supportAnimationLoops;
    const int tier = client.WorkoutExercise() ? client.WorkoutExercise()->tier : 1;
    // The tier is an index into the table: with three entries, tiers 0 to 2 read their own count,
    // and tier 3 falls back to one loop.
    const int loopCount = tier >= 0 && tier < std::ssize(loopsByTier) ? loopsByTier[tier] : 1;

    StopCharacterEvent::Send(Trainer());
    cheersFrom_ = Trainer().GetActor()->Position();
    // Set before the turn is requested, since Cheer does nothing in any other state, even if the
    // answer comes at once.
    Begin(State::RotatingTowardsClientForSupport);
    LookAt(Trainer(), client, {this, [this, id = client.Id(), loopCount] { Cheer(id, loopCount); }});
}

void TaskTrainerWork::Cheer(int clientId, int loopCount) {
    // The turn may finish after the step was cut short or the client changed; such a late call
    // must not start a cheer.
    if (state_ != State::RotatingTowardsClientForSupport || clientId != trainingPersonId_) return;
    Begin(State::TrainSupport);
    const auto onCheered = [this, clientId] {
        if (state_ == State::TrainSupport && clientId == trainingPersonId_) EndSupport();
    };
    PlayEmoteAnimationEvent::Send(Trainer(), AnimationSocial::Support, loopCount, /*rotateTowardsCamera=*/false,
                                  {this, onCheered});
}

bool TaskTrainerWork::WasPushedAside() const {
    constexpr float step = 0.4f; // metres
    // Measured from where he stood when support began, not from the last update, so small pushes
    // add up: two of 0.3 in the same direction end the cheer.
    return glm::distance(Trainer().GetActor()->Position(), cheersFrom_) > step;
}

void TaskTrainerWork::EndSupport() {
    // The state changes before the stop is sent, so if stopping the emote calls onCheered, its
    // test fails and the rest is not started twice.
    Begin(State::SupportCooldown,
          Random::Shared().Between(WorkBalance().supportCooldownMinTime, WorkBalance().supportCooldownMaxTime));
    StopCharacterEvent::Send(Trainer());
}

}
