/*  Catches up with what trainers and their clients did while the game was closed.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "game/core/util/AutoKeyIntDictionary.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

class Equipment;
class Person;

class IOfflineTrainer {
public:
    virtual ~IOfflineTrainer() = default;
    virtual void Simulate() = 0;
};

class IOfflineTrainingProvider {
public:
    virtual ~IOfflineTrainingProvider() = default;
    /*  Notes how the gym stands now. None if there is nothing to catch up with.  */
    virtual std::unique_ptr<IOfflineTrainer> Create(RoomType roomName,
                                                    const AutoKeyIntDictionary<Owned<Equipment>>& allEquipment,
                                                    const AutoKeyIntDictionary<Owned<Person>>& allPersons,
                                                    DateTime loadTimeUtc, TimeSpan timePassedSinceSave) = 0;
};

}
