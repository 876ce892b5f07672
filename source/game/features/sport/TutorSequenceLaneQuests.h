/*  The lesson of the sport club: the board wants a trained athlete, the player trains the beginner who came with the
    hall, is spared the wait, and goes back to the board. Four more beginners are his reward.  */
#pragma once

#include "game/features/tutorials/TutorSequenceBase.h"

namespace Quillfen::Liftora {

class Equipment;
class IEquipmentManager;
class IPersonManager;
class IRoomManager;
class IStorage;
class LogicSportsmen;
class LogicTutorial;
class PersonSportsman;
class SportLaneQuestLogic;
namespace Signals {
class SaveRequested;
}

class TutorSequenceLaneQuests : public TutorSequenceBase {
public:
    std::string ID() const override { return "TutorSequenceLaneQuests"; }
    bool IsNeeded() const override;
    bool NeedBlockGameSave() const override { return true; }
    bool Init() override;
    void Start() override;

private:
    void CompleteSequence() override;

    void AddBoardSteps();
    void AddTrainingSteps();
    void AddSkipSteps();
    void AddClosingSteps();
    /*  Points at the board until its window is open.  */
    TutorStepLogic& AddStepAtBoard(const char* messageKey);
    TutorStepLogic& AddStepAtMachine(const char* messageKey);

    /*  Sees that there are the machine, an athlete and a bottle of water.  */
    void ProvideAllForTraining();
    /*  Until he trains, the machine's window comes back whenever it is closed.  */
    bool InsistOnTraining();
    bool InsistOnSkip();
    void ShortenTraining();
    Task<> GiveBeginners();
    Equipment& Machine() const;

    Inject<IRoomManager> roomManager{this};
    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<SportLaneQuestLogic> sportLaneQuestLogic{this};
    Inject<LogicSportsmen> logicSportsmen{this};
    Inject<IStorage> storage{this};
    Inject<LogicTutorial> logicTutorial{this};
    Inject<Signals::SaveRequested> saveRequested{this};

    Handle<PersonSportsman> targetSportsman_;
    bool isResumed_ = false; /* a long pause has saved in the middle of it, with what it had given by then */
};

}
