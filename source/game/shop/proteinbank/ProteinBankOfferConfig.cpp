#include "game/shop/proteinbank/ProteinBankOfferConfig.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void ProteinBankOfferTemplate::Describe(RecordType& record) {
    record.Field("UnlockLevel", &ProteinBankOfferTemplate::unlockLevel);
    record.Field("RewardMilestones", &ProteinBankOfferTemplate::rewardMilestones);
    record.Field("CompleteMilestonesRewardMultipliers", &ProteinBankOfferTemplate::completeMilestonesRewardMultipliers);
    record.Field("OfferActionValue", &ProteinBankOfferTemplate::offerActionValue);
    record.Field("BasicOfferRewardAmount", &ProteinBankOfferTemplate::basicOfferRewardAmount);
    record.Field("TimeForCompletion", &ProteinBankOfferTemplate::timeForCompletion);
    record.Field("RepeatInterval", &ProteinBankOfferTemplate::repeatInterval);
    record.Field("ClaimButtonCondition", &ProteinBankOfferTemplate::claimButtonCondition);
    record.Field("BasicOfferRewardType", &ProteinBankOfferTemplate::basicOfferRewardType);
    record.Field("InteractableOfferActions", &ProteinBankOfferTemplate::interactableOfferActions);
    record.Field("HudIconId", &ProteinBankOfferTemplate::hudIconId);
    record.Field("ActionIconId", &ProteinBankOfferTemplate::actionIconId);
    record.Field("InAppId", &ProteinBankOfferTemplate::inAppId);
    record.Field("DescriptionTextId", &ProteinBankOfferTemplate::descriptionTextId);
}

void ProteinBankOfferConfig::Describe(RecordType& record) {
    record.Field("Templates", &ProteinBankOfferConfig::templates);
    record.Field("ShopBankTextureId", &ProteinBankOfferConfig::shopBankTextureId);
    record.Field("MandatoryDeadLine", &ProteinBankOfferConfig::mandatoryDeadLine);
    record.Field("OfferIsEnabled", &ProteinBankOfferConfig::offerIsEnabled);
}

}
