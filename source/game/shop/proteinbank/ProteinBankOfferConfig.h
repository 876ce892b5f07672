/*  Settings of the piggy bank.  */
#pragma once

#include "engine/records/RecordType.h"
#include "engine/values/Collections.h"
#include "engine/values/DateTime.h"
#include "game/player/economy/Currency.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

enum class InteractableOfferActionType;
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

    /*  It has known actions, and milestones that ascend, each with its multiplier.  */
    bool IsValid() const;
    bool Counts(InteractableOfferActionType action) const;
    /*  The place of the highest milestone that so many points reach; of the first while they reach none.  */
    size_t MilestoneIndexAt(int points) const;
    Currency RewardAt(size_t milestoneIndex) const;
};

struct ProteinBankOfferConfig {
    Map<std::string, ProteinBankOfferTemplate> templates; /* by name */
    int shopBankTextureId = 0;
    TimeSpan mandatoryDeadLine;
    bool offerIsEnabled = false;
    static void Describe(RecordType& record);
};

}
