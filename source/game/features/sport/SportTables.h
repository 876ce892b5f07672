/*  Tables of the sport club: its athletes, what makes them better, and what is sold for it.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/gym/persons/body/PersonAppearance.h"
#include "game/player/economy/Cost.h"
#include "game/player/economy/ItemPrice.h"
#include "game/player/storage/StorageDataConfig.h"

#include <optional>
#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  The grades, from the lowest on.  */
enum class SportsmanType {
    Sportsman_0,
    Sportsman_1,
    Sportsman_2,
    Sportsman_3,
    Sportsman_4,
    Sportsman_5,
    Sportsman_6,
    Sportsman_7,
    Sportsman_8,
    Sportsman_9,
    Sportsman_10,
    Sportsman_11,
    Sportsman_12,
};

struct SportsmanData {
    std::string locNameId;
    int coins = 0; /* what he is worth at the agency */
    int bucks = 0; /* his price on the spot */
    static void Describe(RecordType& record);
};

/*  How many sportsmen of a grade a price or a shortage has.  */
struct SportsmanCostUnit {
    SportsmanType type{};
    int count = 1;
};

/*  What turns an athlete of one grade into one of the next.  */
struct SportExercise {
    static constexpr int InvalidId = -1;

    int id = 0;
    int equipmentId = 0;
    int exerciseTier = 0;
    SportsmanType trainFrom{}, trainTo{};
    CommodityType needCommodity; /* one for each time */
    TimeSpan duration;
    int leverRequired = 0;      /* the player's level */
    std::string sportLocNameId; /* of the grade that it leads to; linked when all tables are there */
    static void Describe(RecordType& record);
};

/*  The first exercise of the table that leads to a grade; null if none does.  */
const SportExercise* FindTrainingTo(SportsmanType type);
/*  The grades to which the exercises lead that are open at a level, each once.  */
std::vector<SportsmanType> TrainableTypesAt(int playerLevel);

using SportsmenStorageCapacity = StorageCapacity;

struct SportCostume {
    SportsmanType sportsmanType{};
    PersonAppearance::Gender gender{};
    PersonAppearance::BodyPart::PartType bodyPart{};
    int costumeId = 0;
    static void Describe(RecordType& record);
};

/*  How many lane quests there are at once.  */
struct LaneQuestsCount {
    int startLevel = 0, questsCount = 0;
    static void Describe(RecordType& record);
};

struct SportEquipConfig {
    int id = 0; /* of its EstateType */
    std::string name;
    std::optional<ItemPrice> priceConfig;
    std::vector<ItemPrice> multiPriceConfigs; /* of the first piece, the second … */
    std::string mesh;
    int requiredUpgradeLevel = 0; /* of the club */
    std::string roomLocId;        /* the name of its hall */
    static void Describe(RecordType& record);
};

struct SportResourceConfig {
    CommodityType id;
    std::string name;
    float unlockTimeSeconds = 0; /* until it is sold again */
    int bucks = 0;               /* what one is worth in RavUrora */
    std::optional<ItemPrice> priceConfig;
    static void Describe(RecordType& record);
};

}
