/*  Replays, while a save is loaded, the exercises that the trainers would have given their clients since it was made.
    Clients are served in the order in which they become free, on the suitable piece that is free first. Each is a real
    exercise with all its events; the last ones may still be running when the game starts.  */
#pragma once

#include "game/features/trainers/IOfflineTrainingProvider.h"

#include <vector>

namespace Quillfen::Liftora {

class PersonTrainerClient;

class OfflineTrainer : public IOfflineTrainer {
public:
    using Pieces = AutoKeyIntDictionary<Owned<Equipment>>;
    using Persons = AutoKeyIntDictionary<Owned<Person>>;

    OfflineTrainer(RoomType roomName, const Pieces& allEquipment, const Persons& allPersons, DateTime loadTimeUtc,
                   TimeSpan timePassedSinceSave);

    void Simulate() override;

private:
    /*  Whoever is not free before the load time is out.  */
    struct OfflineTrainerClient {
        Handle<PersonTrainerClient> person;
        DateTime availableSince;
    };
    struct OfflineEquipment {
        Handle<Equipment> equipment;
        DateTime availableSince;
    };

    DateTime GetInitialEquipmentAvailability(const Equipment& piece, const Persons& allPersons) const;
    DateTime GetInitialPersonAvailability(const Person& person) const;
    bool CanTrainOffline(const OfflineTrainerClient& client) const;
    bool CanBeUsedOffline(const OfflineEquipment& piece) const;

    /*  Both tell whether an exercise was done.  */
    bool ServeEarliestClients();
    bool Serve(OfflineTrainerClient& client);

    const DateTime loadTimeUtc_, saveTimeUtc_;
    DateTime currentTimePosition_; /* clients who were free before it have found nothing to do */
    std::vector<OfflineTrainerClient> clients_;
    std::vector<OfflineEquipment> equipment_;
};

class OfflineTrainerFactory : public Object, public IOfflineTrainingProvider {
    std::unique_ptr<IOfflineTrainer> Create(RoomType roomName, const OfflineTrainer::Pieces& allEquipment,
                                            const OfflineTrainer::Persons& allPersons, DateTime loadTimeUtc,
                                            TimeSpan timePassedSinceSave) override {
        return std::make_unique<OfflineTrainer>(roomName, allEquipment, allPersons, loadTimeUtc, timePassedSinceSave);
    }
};

}
