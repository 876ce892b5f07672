/*
 * Ties the balance structs to the record system: each Describe pairs a key with a pointer to a
 * member. CharactersBalanceData is the root, and its fields lead to the trainer, movement and idle
 * records, which in turn hold movement settings or plain values. Key and member are separate
 * names, so a member can be renamed freely, while a changed key no longer matches data written
 * with the old one. A new member takes part only after it gets a line here.
 */
#include "game/gym/persons/CharactersBalanceData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// Shared by five fields of the trainers' record and ten of the movement record, so a key added or
// renamed here changes in all fifteen places.
void MovementSettings::Describe(RecordType& record) {
    record.Field("mode", &MovementSettings::mode);
    record.Field("blendAnimations", &MovementSettings::blendAnimations);
    record.Field("priorityDelta", &MovementSettings::priorityDelta);
    record.Field("numRetries", &MovementSettings::numRetries);
    record.Field("retryDelay", &MovementSettings::retryDelay);
}

// Ranges are described as two independent fields, Min and Max. Nothing here compares them, so
// whoever edits the values has to keep Min at or below Max.
void TrainersBalanceData::Describe(RecordType& record) {
    record.Field("supportAnimationLoops", &TrainersBalanceData::supportAnimationLoops);
    record.Field("prepareInteractionMinTime", &TrainersBalanceData::prepareInteractionMinTime);
    record.Field("prepareInteractionMaxTime", &TrainersBalanceData::prepareInteractionMaxTime);
    record.Field("supportBeginCooldownTime", &TrainersBalanceData::supportBeginCooldownTime);
    record.Field("supportCooldownMinTime", &TrainersBalanceData::supportCooldownMinTime);
    record.Field("supportCooldownMaxTime", &TrainersBalanceData::supportCooldownMaxTime);
    record.Field("interactionCloseEnoughDistance", &TrainersBalanceData::interactionCloseEnoughDistance);
    record.Field("awaitNearEquipmentTime", &TrainersBalanceData::awaitNearEquipmentTime);
    // Keys of nested movement settings begin with a capital although the members do not:
    // "ClientFollow" fills clientFollow. The plain values around them use the member's exact name.
    record.Field("TrainerMoveToClient", &TrainersBalanceData::trainerMoveToClient);
    record.Field("TrainerMoveToEquipment", &TrainersBalanceData::trainerMoveToEquipment);
    record.Field("ClientFollow", &TrainersBalanceData::clientFollow);
    record.Field("ClientFollowOneTime", &TrainersBalanceData::clientFollowOneTime);
    record.Field("ClientMoveToEquipmentToWork", &TrainersBalanceData::clientMoveToEquipmentToWork);
    record.Field("offlineExerciseMultiplyTimeMin", &TrainersBalanceData::offlineExerciseMultiplyTimeMin);
    record.Field("offlineExerciseMultiplyTimeMax", &TrainersBalanceData::offlineExerciseMultiplyTimeMax);
    record.Field("offlineTrainerActivationMinPassedTime", &TrainersBalanceData::offlineTrainerActivationMinPassedTime);
    record.Field("offlineExerciseAddTimeMin", &TrainersBalanceData::offlineExerciseAddTimeMin);
    record.Field("offlineExerciseAddTimeMax", &TrainersBalanceData::offlineExerciseAddTimeMax);
}

// Follows the same spelling as the trainers' record: capitals for the nested settings, member
// names for the three numbers at the end.
void MovementBalanceData::Describe(RecordType& record) {
    record.Field("Move", &MovementBalanceData::move);
    record.Field("MoveToEquipment", &MovementBalanceData::moveToEquipment);
    record.Field("MoveToEquipmentToWork", &MovementBalanceData::moveToEquipmentToWork);
    record.Field("MoveInQueue", &MovementBalanceData::moveInQueue);
    record.Field("IdleDefaultFollow", &MovementBalanceData::idleDefaultFollow);
    record.Field("IdleMove", &MovementBalanceData::idleMove);
    record.Field("IdleInteractionMove", &MovementBalanceData::idleInteractionMove);
    record.Field("EnteringRoom", &MovementBalanceData::enteringRoom);
    record.Field("LeavingRoom", &MovementBalanceData::leavingRoom);
    record.Field("PasserbyWalking", &MovementBalanceData::passerbyWalking);
    record.Field("temporarySpeedUpDuration", &MovementBalanceData::temporarySpeedUpDuration);
    record.Field("followDistanceThreshold", &MovementBalanceData::followDistanceThreshold);
    // The trainers' record has a key of the same name. The two do not clash, because each belongs
    // to its own record, and they have different defaults: 3 here, 3.5 there.
    record.Field("interactionCloseEnoughDistance", &MovementBalanceData::interactionCloseEnoughDistance);
}

// Describes one entry of the map in CharactersBalanceData, so these keys repeat for each class of
// person that has settings of its own.
void IdleSettingsBalanceData::Describe(RecordType& record) {
    record.Field("timeIdleUnselectedInitial", &IdleSettingsBalanceData::timeIdleUnselectedInitial);
    record.Field("timeIdleUnselectedToDoSomething", &IdleSettingsBalanceData::timeIdleUnselectedToDoSomething);
    record.Field("timeIdleUnselectedToDoNextAction", &IdleSettingsBalanceData::timeIdleUnselectedToDoNextAction);
    record.Field("idleWalkChancePerSecond", &IdleSettingsBalanceData::idleWalkChancePerSecond);
    record.Field("idleGreetingEmoteChancePerSecond", &IdleSettingsBalanceData::idleGreetingEmoteChancePerSecond);
    record.Field("idleInteractionChancePerSecond", &IdleSettingsBalanceData::idleInteractionChancePerSecond);
    record.Field("idleInteractionMinTime", &IdleSettingsBalanceData::idleInteractionMinTime);
    record.Field("idleInteractionMaxTime", &IdleSettingsBalanceData::idleInteractionMaxTime);
    record.Field("timeIdleSelectedInitial", &IdleSettingsBalanceData::timeIdleSelectedInitial);
    record.Field("timeIdleSelectedToDoSomething", &IdleSettingsBalanceData::timeIdleSelectedToDoSomething);
    record.Field("idleInteractionChanceInQueuePerSecond",
                 &IdleSettingsBalanceData::idleInteractionChanceInQueuePerSecond);
}

// The nesting of the data follows from here: the retries of an ordinary walk are found under
// "MovementBalanceData", then "Move", then "numRetries". The speed multipliers lie directly at
// this level.
void CharactersBalanceData::Describe(RecordType& record) {
    record.Field("TrainersBalanceData", &CharactersBalanceData::trainersBalanceData);
    record.Field("MovementBalanceData", &CharactersBalanceData::movementBalanceData);
    // Unlike its two neighbours this is a map, so one more level, the class name, stands between
    // this key and the idle fields.
    record.Field("IdleSettingsBalanceData", &CharactersBalanceData::idleSettingsBalanceData);
    record.Field("exerciseSpeedMultiplierMin", &CharactersBalanceData::exerciseSpeedMultiplierMin);
    record.Field("exerciseSpeedMultiplierMax", &CharactersBalanceData::exerciseSpeedMultiplierMax);
    // Three separate sets of one type: changing a value in one leaves the other two as they are.
    record.Field("exerciseSkipSettings", &CharactersBalanceData::exerciseSkipSettings);
    record.Field("exerciseSkipSettingsNoFree", &CharactersBalanceData::exerciseSkipSettingsNoFree);
    record.Field("skipAllSkipSettings", &CharactersBalanceData::skipAllSkipSettings);
}

}
