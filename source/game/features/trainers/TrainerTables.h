/*  Trainers' names and levels, what they cost and what they earn.  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/player/economy/Cost.h"

#include <string>

namespace Quillfen::Liftora {

struct TrainerName {
    int id = 0;
    std::string name;
    static void Describe(RecordType& record);
};

struct TrainerLevels {
    int exp = 0, clients = 0, coinsBonus = 0;
    static void Describe(RecordType& record);
};

struct TrainerUnlock {
    int level = 0; /* the player's level */
    int count = 0; /* how many trainers there can be then */
    int hirePrice = 0;
    Cost::CostType priceType = Cost::None;
    static void Describe(RecordType& record);

    Cost Price() const { return Cost(priceType, hirePrice, level); }
};

/*  What trainers earn while nobody plays.  */
struct TrainerIdleReward {
    float minimumThresholdInSeconds = 0;
    int ravUroraCost = 0;
    float coinsAmountPowerCoefficient = 0, coinsAmountCorrectionCoefficient = 0;
    float hardLimitDurationInSeconds = 0;
    float multiplyCoefficient = 0;
    static void Describe(RecordType& record);
};

}
