/*  A trainer's work, one client after the other: he walks over and talks to him, leads him to a machine, cheers him on
    and rests a moment. The task is complete when no client has a wish left, and canceled when he has been to
    all of them and found no machine.  */
#pragma once

#include "game/features/trainers/PersonTrainerClient.h"

namespace Quillfen::Liftora {

class TaskTrainerWork : public CharacterTask {
    enum class State {
        Initial,
        WalkToClient,
        Conversation,
        WalkToEquipment,
        AwaitClientNearEquipment,
        QueueTraining,
        WaitForTrainingStart,
        RotatingTowardsClientForSupport,
        TrainSupport,
        SupportCooldown,
        Finished,
    };

    bool IsInterruptable() const override;
    UpdateResult OnUpdate(float dt) override;
    bool OnChildFinished(bool isCanceled, CharacterTask& child) override;

    PersonTrainer& Trainer() const;
    UpdateResult GoToNextClient();
    void Begin(State state, float seconds = 0);
    /*  Counts down the seconds of the step.  */
    bool IsOver(float dt);

    // The steps, in their order.
    void WalkToTrainingClient(PersonTrainerClient& client);
    void MeetClient(PersonTrainerClient& client);
    UpdateResult EndConversation(PersonTrainerClient& client);
    void WalkEveryoneToEquipment(const PersonTrainerClient::Training& training, PersonTrainerClient& client);
    void QueueTraining(PersonTrainerClient& client);
    void WaitForTrainingStart(PersonTrainerClient& client, float dt);
    void SupportTrainingClient(PersonTrainerClient& client);
    void Cheer(int clientId, int loopCount);
    /*  True if those who found no other way past him have pushed him aside.  */
    bool WasPushedAside() const;
    void EndSupport();

    State state_ = State::Initial;
    float timeout_ = 0; /* seconds */
    int trainingPersonId_ = Constants::InvalidId;
    Vector3 cheersFrom_{0};
    Handle<Equipment> equipmentCandidate_;
    Handle<const Exercise> exerciseCandidate_;
    int firstFailedToTrainCandidateId_ = Constants::InvalidId; /* since he last had any success */
};

}
