/*  One of a trainer's places for a guest. The trainer's record holds the guest's id, and is kept in step.  */
#pragma once

#include "game/gym/persons/PersonData.h"

#include <string>

namespace Quillfen::Liftora {

class PersonTrainerClient;
class VisitorQuestLogic;

enum class TrainerClientType { Locked, Empty, InProgress, Done };

class TrainingClientLogic {
public:
    using LockTest = Delegate<bool(int idx)>;

    TrainingClientLogic(Shared<PersonTrainerData> personData, int idx, PersonTrainerClient* client, LockTest isLocked,
                        int lvlUnlock);

    PersonTrainerClient* Client() const;
    /*  None empties the place.  */
    void SetClient(PersonTrainerClient* client);

    TrainerClientType State() const;
    bool Assigned() const { return Client() != nullptr; }
    bool Completed() const;
    /*  The guest's wishes: all, and those that are met.  */
    int IterationsGoal() const;
    int IterationsDone() const;
    /*  The trainer's level that opens the place; 0 if none does.  */
    int LvlUnlock() const { return lvlUnlock_; }

    std::string ToString() const;

private:
    const VisitorQuestLogic* Quest() const;

    Shared<PersonTrainerData> personData_;
    Handle<PersonTrainerClient> client_;
    int idx_;
    LockTest isLocked_;
    int lvlUnlock_;
};

}
