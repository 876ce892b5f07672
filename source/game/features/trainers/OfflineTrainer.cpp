/*
 * Replays the time between save and load for one room as a series of exercises. The constructor
 * notes from when each piece and each client is free; Simulate then serves clients in rounds until
 * a round brings nothing. Every exercise moves the free time of its client and its piece forward,
 * which is what orders the next round. The load time marks the end: whoever is free only from then
 * on takes no part.
 */
#include "game/features/trainers/OfflineTrainer.h"

#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/Equipment.h"

namespace Quillfen::Liftora {

namespace {
const TrainersBalanceData& OfflineBalance() { return DataTables::Instance().charactersBalanceData.trainersBalanceData; }

/*  The talk and the walk before an exercise take this long.  */
TimeSpan CalculateStartupDelay(TimeSpan duration) {
    // Two delays add up, one in proportion to the exercise and one fixed, and each is left out
    // unless its least value is positive and its most is not below that. An exercise of 60 s with
    // a factor of 1.2 gives 72 - 60 = 12 s, and 5 s added make 17 s.
    const TrainersBalanceData& balance = OfflineBalance();
    TimeSpan delay = TimeSpan::zero;
    if (const float least = balance.offlineExerciseMultiplyTimeMin, most = balance.offlineExerciseMultiplyTimeMax;
        least > 0 && most >= least)
        delay = TimeSpan::FromSeconds(duration.Seconds() * Random::Shared().Between(least, most)) - duration;
    if (const auto least = static_cast<float>(balance.offlineExerciseAddTimeMin.Seconds()),
        most = static_cast<float>(balance.offlineExerciseAddTimeMax.Seconds());
        least > 0 && most >= least)
        delay = delay + TimeSpan::FromSeconds(Random::Shared().Between(least, most));
    return delay;
}

/*  The entries that pass, in groups of those who are free at the same moment, the earliest first.  */
template <class Entry, class Test>
std::vector<std::vector<Entry*>> OrderAndGroup(std::vector<Entry>& entries, const Test& passes) {
    // Pointers into the caller's vector, so that Serve can change the entries themselves; the
    // vector must not grow while the groups are in use.
    std::vector<Entry*> ordered;
    for (Entry& entry : entries)
        if (passes(entry)) ordered.push_back(&entry);
    std::ranges::stable_sort(ordered, std::less(), &Entry::availableSince);

    std::vector<std::vector<Entry*>> groups;
    for (Entry* const entry : ordered) {
        // Only exactly equal times share a group: 10:00, 10:05 and 10:00 become one group of two
        // and one of one.
        if (groups.empty() || groups.back().front()->availableSince != entry->availableSince) groups.emplace_back();
        groups.back().push_back(entry);
    }
    return groups;
}
}

OfflineTrainer::OfflineTrainer(RoomType roomName, const Pieces& allEquipment, const Persons& allPersons,
                               DateTime loadTimeUtc, TimeSpan timePassedSinceSave)
    : loadTimeUtc_(loadTimeUtc)
    , saveTimeUtc_(loadTimeUtc - timePassedSinceSave)
    , currentTimePosition_(saveTimeUtc_) {
    Debug::Log("Offline trainer is trying to simulate: {0}, since last save: {1}", loadTimeUtc.Text(),
               timePassedSinceSave.Text());
    // After too short an absence both lists stay empty, and Simulate ends in its first round.
    if (timePassedSinceSave < OfflineBalance().offlineTrainerActivationMinPassedTime) return;

    for (const auto& [id, piece] : allEquipment)
        if (piece->IsPotentiallyAvailableForUse() && piece->RoomName() == roomName)
            equipment_.push_back({piece.get(), GetInitialEquipmentAvailability(*piece, allPersons)});
    for (const auto& [id, person] : allPersons)
        if (auto* const client = dynamic_cast<PersonTrainerClient*>(person.get());
            client && client->GetRoomType() == roomName && client->Trainer())
            clients_.push_back({client, GetInitialPersonAvailability(*client)});
}

// A usable piece is free from the save on, and one in use when its user is done. For any other the
// load time is given, which keeps it out of the replay.
DateTime OfflineTrainer::GetInitialEquipmentAvailability(const Equipment& piece, const Persons& allPersons) const {
    if (piece.IsUsable()) return saveTimeUtc_;
    // Looks through all persons and not only clients_, since somebody without a trainer may hold
    // the piece too.
    for (const auto& [id, person] : allPersons)
        if (person->IsTraining() && person->WorkoutEquipmentId() == piece.Id())
            return GetInitialPersonAvailability(*person);
    return loadTimeUtc_;
}

DateTime OfflineTrainer::GetInitialPersonAvailability(const Person& person) const {
    // An exercise that ended before the save must not make him free before it, or training would
    // be replayed for time already lived.
    if (person.IsTraining()) return std::max(person.EndTime(), saveTimeUtc_);
    return person.Data().IsPlayerControllable() ? saveTimeUtc_ : loadTimeUtc_;
}

bool OfflineTrainer::CanTrainOffline(const OfflineTrainerClient& client) const {
    // Asked again in each round, because an exercise just replayed may have completed the quest.
    const VisitorQuestLogic* const quest = client.person ? client.person->VisitorQuest() : nullptr;
    return client.availableSince < loadTimeUtc_ && quest && !quest->Completed() && !quest->Claimed();
}

bool OfflineTrainer::CanBeUsedOffline(const OfflineEquipment& piece) const {
    return piece.availableSince < loadTimeUtc_ && piece.equipment->IsPotentiallyAvailableForUse();
}

void OfflineTrainer::Simulate() {
    while (ServeEarliestClients()) {}
}

// Serves the first group in which anybody can train and then returns, since the new free times
// have made the other groups out of date. A group without success is passed over, and once the
// position has moved beyond it, its clients are not tried again.
bool OfflineTrainer::ServeEarliestClients() {
    const auto waits = [this](const OfflineTrainerClient& client) {
        return client.availableSince >= currentTimePosition_ && CanTrainOffline(client);
    };
    for (const std::vector<OfflineTrainerClient*>& group : OrderAndGroup(clients_, waits)) {
        currentTimePosition_ = group.front()->availableSince;
        bool hasProgress = false;
        // Serve stands on the right of |=, so every client of the group gets his turn even after
        // one has succeeded.
        for (OfflineTrainerClient* const client : group) hasProgress |= Serve(*client);
        if (hasProgress) return true;
    }
    return false;
}

bool OfflineTrainer::Serve(OfflineTrainerClient& client) {
    const auto isFree = [this](const OfflineEquipment& piece) { return CanBeUsedOffline(piece); };
    for (const std::vector<OfflineEquipment*>& group : OrderAndGroup(equipment_, isFree)) {
        std::vector<Equipment*> pieces;
        for (const OfflineEquipment* const entry : group) pieces.push_back(entry->equipment.Get());
        // All pieces free at the same moment are offered together, and the client chooses among
        // them. Only if none suits him does a later group get its chance.
        const auto training = client.person->SelectTrainingEquipmentCandidateAndExercise(pieces);
        if (!training) continue;

        // pieces runs parallel to group, so the place of the chosen piece also finds its entry.
        OfflineEquipment& piece = *group[std::ranges::find(pieces, training->equipment) - pieces.begin()];
        const TimeSpan duration = training->exercise->duration;
        // Both must be free: a piece free at 10:10 and a client free at 10:05 with a delay of 20 s
        // start at 10:10:20.
        const DateTime start = std::max(piece.availableSince, client.availableSince) + CalculateStartupDelay(duration);
        // Another group may still do, because its exercise can bring a shorter delay.
        if (start >= loadTimeUtc_) continue;
        const ExerciseEnd end = client.person->DoOfflineExercise(*training->equipment, *training->exercise, start,
                                                                 loadTimeUtc_, ExerciseInitiator::Trainer);
        if (end == ExerciseEnd::Failed) continue;

        // An exercise still running at the load time holds both until then, which takes them out
        // of the remaining rounds.
        client.availableSince = piece.availableSince = end == ExerciseEnd::Ended ? start + duration : loadTimeUtc_;
        return true;
    }
    return false;
}

}
