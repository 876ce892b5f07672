/*
 * Draws the gift of a day in three steps: GetRandomBox takes the day's next box, GetRandomReward
 * picks one of its rewards by weight, and GetReward draws an amount and turns it into a Cost.
 */
#include "game/features/dailybonus/DailyBonusTables.h"

#include "engine/records/RecordType.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

void DailyBonusReward::Describe(RecordType& record) {
    record.Field("boxId", &DailyBonusReward::boxId);
    record.Field("dropRate", &DailyBonusReward::dropRate);
    record.Field("countMin", &DailyBonusReward::countMin);
    record.Field("countMax", &DailyBonusReward::countMax);
    record.Field("reward", &DailyBonusReward::reward);
}

void DailyBonusDay::Describe(RecordType& record) {
    record.Field("day", &DailyBonusDay::day);
    record.Field("level", &DailyBonusDay::level);
    record.Field("box1", &DailyBonusDay::box);
}

Cost DailyBonusReward::CostOf(int count) const {
    if (reward == "Coins") return Cost(Cost::CoinsOnly, count);
    if (reward == "Bucks") return Cost(Cost::BucksOnly, count);
    return Cost(CommodityType::AsStorableType(reward), count);
}

Cost DailyBonusReward::GetReward() const { return CostOf(Random::Shared().Whole(countMin - 1, countMax) + 1); }

const DailyBonusReward* DailyBonusBox::GetRandomReward() const {
    double total = 0;
    for (const DailyBonusReward& reward : rewards) total += reward.dropRate;
    // Weights 50, 30 and 20 with a roll of 60: the first leaves 10, the second takes it to -20 and
    // is chosen. A weight of 0 can't push the roll below 0, so such a reward is not drawn.
    int roll = Random::Shared().Whole(0, HoldWhole(total));
    for (const DailyBonusReward& reward : rewards)
        if ((roll -= reward.dropRate) < 0) return &reward;
    Debug::LogError("DailyBonusReward ACHTUNG!!! Nothing in the box has a weight, so nothing is drawn");
    return nullptr;
}

const DailyBonusBox* DailyBonusDay::GetRandomBox() {
    if (boxes.empty()) return nullptr;
    if (boxIdx == 0) Shuffle(boxes);
    // Hands out the old index and stores the next: with three boxes 0, 1, 2 and then 0, which
    // brings on the next shuffle.
    return &boxes[std::exchange(boxIdx, (boxIdx + 1) % boxes.size())];
}

}
