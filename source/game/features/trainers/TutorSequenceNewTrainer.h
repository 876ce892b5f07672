/*  The arrival of a trainer who has just been hired: his car stops before the gym, he greets the queue, which applauds,
    and runs in. Then the player may give him another name. It is this scene that makes him.  */
#pragma once

#include "game/features/tutorials/TutorSequenceBase.h"

namespace Quillfen::Liftora {

class ICutScenesDirector;
class IPersonManager;
class IRoomManager;
class Person;
class Selections;
class TrainerHiring;

class TutorSequenceNewTrainer : public TutorSequenceBase {
    std::string ID() const override { return "TutorSequenceNewTrainer"; }
    bool IsRepeatable() const override { return true; }
    void Start() override;
    void CompleteSequence() override;

    void ShowClub();
    Task<> GetOutOfCar();
    void Greet();
    void Applaud();
    void GetIntoGym();
    void OfferRenaming();
    void CommonFinalizer();
    bool IsClubActive() const;

    Inject<IRoomManager> roomManager{this};
    Inject<IPersonManager> personManager{this};
    Inject<Selections> selections{this};
    Inject<ICutScenesDirector> cutScenesDirector{this};
    Inject<TrainerHiring> hiring{this};

    std::vector<Handle<Person>> inQueuePersons_;
    Handle<Person> trainer_;
};

}
