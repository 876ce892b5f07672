/*
 * Looks after one place for a guest and works out how it stands. SetClient changes the guest and
 * the id in the trainer's record together, while State asks the lock, the guest and his quest anew
 * each time, so no state is stored that could go stale.
 */
#include "game/features/trainers/TrainingClientLogic.h"

#include "engine/records/Enumeration.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/visitors/VisitorQuestLogic.h"

namespace Quillfen::Liftora {

TrainingClientLogic::TrainingClientLogic(Shared<PersonTrainerData> personData, int idx, PersonTrainerClient* client,
                                         LockTest isLocked, int lvlUnlock)
    : personData_(std::move(personData))
    , idx_(idx)
    , isLocked_(std::move(isLocked))
    , lvlUnlock_(lvlUnlock) {
    // Overwrites the id that the record held for this place.
    SetClient(client);
}

PersonTrainerClient* TrainingClientLogic::Client() const { return client_.Get(); }

void TrainingClientLogic::SetClient(PersonTrainerClient* client) {
    client_ = client;
    // at() throws if the record has no entry for this place, so clientIds must be long enough
    // beforehand.
    personData_->clientIds.at(idx_) = client ? client->Id() : Constants::InvalidId;
}

const VisitorQuestLogic* TrainingClientLogic::Quest() const { return client_ ? client_->VisitorQuest() : nullptr; }

TrainerClientType TrainingClientLogic::State() const {
    // The lock is tested first, so a locked place counts as Locked even with a guest.
    if (isLocked_(idx_)) return TrainerClientType::Locked;
    if (!Assigned()) return TrainerClientType::Empty;
    return Completed() ? TrainerClientType::Done : TrainerClientType::InProgress;
}

// A guest without a quest counts as done, though his goal is then 0.
bool TrainingClientLogic::Completed() const { return Assigned() && (!Quest() || Quest()->Completed()); }
int TrainingClientLogic::IterationsGoal() const { return Quest() ? Quest()->IterationsGoal() : 0; }
int TrainingClientLogic::IterationsDone() const { return Quest() ? Quest()->IterationsDone() : 0; }

std::string TrainingClientLogic::ToString() const {
    return client_ ? Format("{0} ({1})", client_->Id(), client_->Name()) : std::string(NameOf(State()));
}

}
