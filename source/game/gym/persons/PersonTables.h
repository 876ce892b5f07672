/*  Tables of names, clothes and words for people, and of what trainers are paid.  */
#pragma once

#include "game/gym/persons/body/PersonAppearance.h"
#include "game/player/economy/Cost.h"

#include <string>

namespace Quillfen::Liftora {

struct PersonName {
    int id = 0;
    std::string name;
    bool male = false, female = false; /* some names suit both */
    static void Describe(RecordType& record);
};

struct TrainerName {
    int id = 0;
    std::string name;
    static void Describe(RecordType& record);
};

/*  Something that a guest says.  */
struct PersonPhrase {
    std::string locId;
    std::string phraseText; /* in English, for who reads the table */
    static void Describe(RecordType& record);

    std::string Text() const;
};

/*  One body part's clothes (or head), and whom they suit.  */
struct Costume {
    bool anyViewType = false;
    PersonAppearance::ViewType viewType{};
    int viewTypeIndex = 0;
    PersonAppearance::BodyPart::PartType partType{};
    PersonAppearance::Gender gender{};
    bool anyRace = false;
    PersonAppearance::Race race{};
    int textureId = 0, meshId = 0;
    static void Describe(RecordType& record);
};

struct TrainerLevels {
    int exp = 0, clients = 0, coinsBonus = 0;
    static void Describe(RecordType& record);
};

struct TrainerUnlock {
    int level = 0; /* the player's */
    int count = 0; /* of trainers that there can be then */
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
