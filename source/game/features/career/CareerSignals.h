/*  What happens to talents, and at their events.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/gym/exercises/Stats.h"
#include "game/player/skip/ISkippable.h"

namespace Quillfen::Liftora {

class CareerEvent;
class Careerist;
class Exercise;
class TrainingSequence;

struct CareeristEnergyPurchasedArgs {
    std::string need; /* "Program", "Exercise" or "SportEvent" */
    int cost = 0;     /* in RavUrora */
};

struct MiniGameOptions {
    Handle<Careerist> careerist;
    Shared<const CareerEvent> event;
    std::string scene, level;
    bool autoPlay = false;
    bool showTutorial = false;              /* the race explains itself, and pays less for a win */
    Map<ExerciseType, float> suitabilities; /* 0 is just what the event asks, 1 fully trained */
};

struct MiniGameResults {
    Handle<Careerist> careerist;
    std::string scene, level;
    int place = 0, result = 0, xp = 0;
};

namespace Signals {
/*  Sent before the program's clock starts.  */
class TrainingSequenceStarted : public Signal<Handle<TrainingSequence>, Handle<Careerist>> {};
/*  It has been collected.  */
class TrainingSequenceEnded : public Signal<Handle<TrainingSequence>, Handle<Careerist>> {};
class SingleExerciseStarted : public Signal<Handle<Careerist>, Handle<const Exercise>> {};
class CareeristStatsChanged : public Signal<Handle<Careerist>> {};
class CareeristStatLevelUp : public Signal<ExerciseType, Handle<Careerist>> {};
/*  The player has confirmed a level.  */
class CareeristLevelUp : public Signal<Handle<Careerist>> {};
/*  His experience or level has changed.  */
class CareeristUpdate : public Signal<Handle<Careerist>> {};
class CareeristReadyToLevelUp : public Signal<Handle<Careerist>> {};
class CareeristEnergyPurchased : public Signal<const CareeristEnergyPurchasedArgs&> {};
class SingleExerciseSkipped : public Signal<SkipPerformedData> {};
class TrainingProgramSkipped : public Signal<SkipPerformedData> {};

/*  Begins a race whose energy has been spent.  */
class StartMiniGame : public Signal<const MiniGameOptions&> {};
class MiniGameStarted : public Signal<> {};
class MiniGameComplete : public Signal<const MiniGameResults&> {};
/*  The result of a race has been closed, with nothing left to collect.  */
class MiniGameCompleteWithoutRewards : public Signal<> {};
}

}
