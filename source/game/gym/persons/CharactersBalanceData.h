/*  How people behave: their walks, what they do when nobody asks anything of them, and how trainers work.  */
#pragma once

#include "engine/values/Collections.h"
#include "engine/values/DateTime.h"
#include "game/core/config/SkipSettingsBalance.h"
#include "game/gym/persons/MovementSettings.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/* The numbers here are defaults for a record that is made without data. Movement settings have
   none written here and start as their own type defines. */
struct TrainersBalanceData {
    std::vector<int> supportAnimationLoops;
    float prepareInteractionMinTime = 2, prepareInteractionMaxTime = 10;
    float supportBeginCooldownTime = 1;
    float supportCooldownMinTime = 1, supportCooldownMaxTime = 5;
    float interactionCloseEnoughDistance = 3.5f;
    float awaitNearEquipmentTime = 4;
    MovementSettings trainerMoveToClient, trainerMoveToEquipment;
    MovementSettings clientFollow, clientFollowOneTime, clientMoveToEquipmentToWork;
    /* The default range only lengthens, and barely: 1000 seconds times these factors gives 1000 to
       1005. */
    float offlineExerciseMultiplyTimeMin = 1, offlineExerciseMultiplyTimeMax = 1.005f;
    /* These are TimeSpan values, not floats, so a number of seconds has to be multiplied by
       perSecond. The defaults are 10 seconds, and 5 to 20 for the added time. */
    TimeSpan offlineTrainerActivationMinPassedTime{10 * TimeSpan::perSecond};
    TimeSpan offlineExerciseAddTimeMin{5 * TimeSpan::perSecond}, offlineExerciseAddTimeMax{20 * TimeSpan::perSecond};
    static void Describe(RecordType& record);
};

struct MovementBalanceData {
    MovementSettings move, moveToEquipment, moveToEquipmentToWork, moveInQueue;
    MovementSettings idleDefaultFollow, idleMove, idleInteractionMove;
    MovementSettings enteringRoom, leavingRoom, passerbyWalking;
    float temporarySpeedUpDuration = 1;
    float followDistanceThreshold = 3;
    float interactionCloseEnoughDistance = 3;
    static void Describe(RecordType& record);
};

/*  Times are seconds, and chances are those in each second.  */
struct IdleSettingsBalanceData {
    float timeIdleUnselectedInitial = 9;
    float timeIdleUnselectedToDoSomething = 10, timeIdleUnselectedToDoNextAction = 5;
    /* With 0.1 in each second, the wait averages about ten seconds, and after ten seconds the
       chance that it has happened is 1 - 0.9^10, about 65%. */
    float idleWalkChancePerSecond = 0.1f;
    float idleGreetingEmoteChancePerSecond = 0.1f;
    float idleInteractionChancePerSecond = 0.1f;
    float idleInteractionMinTime = 3, idleInteractionMaxTime = 10;
    float timeIdleSelectedInitial = 9, timeIdleSelectedToDoSomething = 10;
    /* A tenth of the usual interaction chance, so about 100 seconds on average. */
    float idleInteractionChanceInQueuePerSecond = 0.01f;
    static void Describe(RecordType& record);
};

struct CharactersBalanceData {
    TrainersBalanceData trainersBalanceData;
    MovementBalanceData movementBalanceData;
    /*  The key is the class of the person, or one that it extends.  */
    Map<std::string, IdleSettingsBalanceData> idleSettingsBalanceData;
    /* By default a speed factor is never below 1 and at most 2.5% above it. */
    float exerciseSpeedMultiplierMin = 1, exerciseSpeedMultiplierMax = 1.025f;
    SkipSettingsBalance exerciseSkipSettings, exerciseSkipSettingsNoFree, skipAllSkipSettings;
    static void Describe(RecordType& record);
};

}
