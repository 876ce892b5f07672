/*  The kinds of daily quests: saves keep their numbers, the settings their names. DailyQuestKinds.cpp has a class for
    each.  */
#pragma once

namespace Quillfen::Liftora {

enum class DailyQuestType {
    Stats,
    Exercise,
    ExerciseTier,
    ExerciseTotal,
    Equipment,
    VisitorQuest,
    BackPack,
    ClaimDailyReward,
    VideoAd,
    BuyEquip,
};

}
