/*  Settings of the growth fund, the piggy bank and the wheel of fortune.  */
#pragma once

#include "engine/values/Collections.h"
#include "engine/values/DateTime.h"
#include "engine/values/Decimal.h"
#include "game/core/config/IConfigurable.h"
#include "game/player/economy/Currency.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct GrowthFundPremiumConfig {
    int maxLevelForReward = 0;
    int iconId = 0;
    int totalColumnsOfRewards = 0;
    Decimal usdToRavuroraRate;
    std::string inAppId;
    Decimal priceInUsd;
    static void Describe(RecordType& record);
};

/*  What is saved of the fund: each reward that was taken, and whether its better half was bought.  */
struct GrowthFundUnitSaveData {
    std::string id;
    bool isCollected = false;
    static void Describe(RecordType& record);
};
struct GrowthFundSaveData {
    bool premiumIsBought = false;
    static void Describe(RecordType& record);
};

enum class ClaimButtonConditions { IAP, Ad };
enum class BasicOfferRewardType { Coins, RavUrora, Platinum };

/*  Saves hold the one that runs.  */
struct ProteinBankOfferTemplate {
    int unlockLevel = 0;
    std::vector<int> rewardMilestones, completeMilestonesRewardMultipliers;
    int offerActionValue = 0;
    int basicOfferRewardAmount = 0;
    TimeSpan timeForCompletion, repeatInterval;
    ClaimButtonConditions claimButtonCondition = ClaimButtonConditions::IAP;
    BasicOfferRewardType basicOfferRewardType = BasicOfferRewardType::Coins;
    std::vector<std::string> interactableOfferActions;
    int hudIconId = 0, actionIconId = 0;
    std::string inAppId;
    std::string descriptionTextId;
    static void Describe(RecordType& record);
};

struct ProteinBankOfferConfig {
    Map<std::string, ProteinBankOfferTemplate> templates; /* by name */
    int shopBankTextureId = 0;
    TimeSpan mandatoryDeadLine;
    bool offerIsEnabled = false;
    static void Describe(RecordType& record);
};

enum class WheelItemType { Currency, Juice, Fruit, SportResource, Expand, Storage, Repair };

struct WheelItemConfig {
    WheelItemType type{};
    std::string subtype; /* of a currency: which one */
    int value = 0;
    float levelCoefficient = 0; /* more for each level of the player */
    int dispersion = 0;         /* percent of the amount, half up and half down */
    int weight = 0;
    static void Describe(RecordType& record);
};

struct GeneralWoFConfig {
    std::vector<WheelItemConfig> items;
    static void Describe(RecordType& record);
};

class WheelOfFortuneConfig : public Object, public IConfigurable {
public:
    GeneralWoFConfig general;
    void Configure(ConfigTypeFiller& config) override;
};

}
