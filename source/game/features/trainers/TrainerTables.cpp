/*
 * Ties the trainers' table records to their data: each Describe pairs a field's name in the data
 * with the member that holds it. The quoted names are independent of the C++ ones, so renaming a
 * member must not change them, and a new member needs its own line here.
 */
#include "game/features/trainers/TrainerTables.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void TrainerName::Describe(RecordType& record) {
    record.Field("id", &TrainerName::id);
    // The capital letter is part of the data's name, unlike the member's.
    record.Field("Name", &TrainerName::name);
}

void TrainerLevels::Describe(RecordType& record) {
    record.Field("exp", &TrainerLevels::exp);
    record.Field("clients", &TrainerLevels::clients);
    record.Field("coinsBonus", &TrainerLevels::coinsBonus);
}

void TrainerUnlock::Describe(RecordType& record) {
    record.Field("level", &TrainerUnlock::level);
    record.Field("count", &TrainerUnlock::count);
    record.Field("hirePrice", &TrainerUnlock::hirePrice);
    // Price() joins this type with hirePrice and level into one Cost.
    record.Field("price_type", &TrainerUnlock::priceType);
}

void TrainerIdleReward::Describe(RecordType& record) {
    record.Field("minimumThresholdInSeconds", &TrainerIdleReward::minimumThresholdInSeconds);
    record.Field("ravUroraCost", &TrainerIdleReward::ravUroraCost);
    record.Field("coinsAmountPowerCoefficient", &TrainerIdleReward::coinsAmountPowerCoefficient);
    record.Field("coinsAmountCorrectionCoefficient", &TrainerIdleReward::coinsAmountCorrectionCoefficient);
    record.Field("hardLimitDurationInSeconds", &TrainerIdleReward::hardLimitDurationInSeconds);
    record.Field("multiplyCoefficient", &TrainerIdleReward::multiplyCoefficient);
}

}
