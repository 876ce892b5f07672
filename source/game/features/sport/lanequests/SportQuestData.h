/*  What is saved of the quests of the sport club.  */
#pragma once

#include "game/features/quests/QuestData.h"
#include "game/features/sport/SportTables.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

enum class SportQuestRewardType { Coin, Platinum, FitPoints, Resource, Experience, Ravurora };
/*  Older saves name two of them otherwise.  */
inline void Describe(Enumeration& names, SportQuestRewardType) {
    names.Alias("LeaderboardScore", SportQuestRewardType::FitPoints);
    names.Alias("Expirience", SportQuestRewardType::Experience);
}

struct SportQuestReward {
    SportQuestRewardType rewardType{};
    CommodityType itemId; /* of a resource */
    int count = 0;
    static void Describe(RecordType& record);

    /*  Rewards are listed in the order of their types.  */
    bool operator<(const SportQuestReward& other) const { return rewardType < other.rewardType; }
};

struct SportQuestData : BaseQuestData {
    std::string questTypeId; /* also the key of its name */
    std::vector<SportQuestReward> rewards;
    Unread unread; /* rewards that only another version of the game knows */

    SportQuestData()
        : BaseQuestData(QuestType::Sport) {}
    static void Describe(RecordType& record);
};

/*  A quest that knows how long it is until the next one comes. Nothing shipped uses it yet.  */
struct SportTimeQuestData : SportQuestData {
    std::optional<TimerFloat> newQuestTimer;
    static void Describe(RecordType& record);
};

struct SportLaneQuestData : SportQuestData {
    bool isQuestClaimed = false; /* always; claimed tells it */
    static void Describe(RecordType& record);
};

struct SportObjectiveData : BaseQuestObjectiveData {
    SportsmanType sportsmanType{};
    static void Describe(RecordType& record);
};

}
