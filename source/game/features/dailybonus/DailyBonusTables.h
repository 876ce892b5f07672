/*  What the daily bonus gives: for each level band its days, for each day a box, for each box rewards with weights.  */
#pragma once

#include "game/player/economy/Cost.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct DailyBonusReward {
    int boxId = 0;
    int dropRate = 0; /* its weight in the box */
    int countMin = 0, countMax = 0;
    std::string reward; /* "Coins", "Bucks" or the id of a resource */
    static void Describe(RecordType& record);

    Cost CostOf(int count) const;
    /*  A new amount each time.  */
    Cost GetReward() const;
};

struct DailyBonusBox {
    std::vector<DailyBonusReward> rewards;

    /*  None, and a log line, when nothing in the box has a weight.  */
    const DailyBonusReward* GetRandomReward() const;
};

struct DailyBonusDay {
    int day = 1;   /* within its band */
    int level = 1; /* the player's, from which on the band holds */
    int box = -1;  /* in DataTables::dailyBonusBoxes; -1 is none */
    static void Describe(RecordType& record);

    /*  The day's boxes in turn, shuffled anew for each round. None for a day without a box.  */
    const DailyBonusBox* GetRandomBox();
    std::vector<DailyBonusBox> boxes;
    size_t boxIdx = 0; /* of the next one; never saved */
};

}
