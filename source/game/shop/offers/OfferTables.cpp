/*
 * Maps the settings of three features, and what is saved of the growth fund, to the keys of their
 * records. The records nest: the piggy bank's config holds its templates, and the wheel's document
 * holds a list of items, each described by its own type. Only the wheel also asks for its document
 * here, by name. The keys are a contract with the data, so a member can be renamed alone, but a
 * key only together with the tables and saves that use it.
 */
#include "game/shop/offers/OfferTables.h"

#include "game/core/config/ConfigTypeFiller.h"

namespace Quillfen::Liftora {

void GrowthFundPremiumConfig::Describe(RecordType& record) {
    record.Field("MaxLevelForReward", &GrowthFundPremiumConfig::maxLevelForReward);
    record.Field("IconId", &GrowthFundPremiumConfig::iconId);
    record.Field("TotalColumnsOfRewards", &GrowthFundPremiumConfig::totalColumnsOfRewards);
    // Key and member differ in more than the first letter: the key has a capital U in the middle.
    // The data has to follow the key.
    record.Field("UsdToRavUroraRate", &GrowthFundPremiumConfig::usdToRavuroraRate);
    record.Field("InAppId", &GrowthFundPremiumConfig::inAppId);
    record.Field("PriceInUsd", &GrowthFundPremiumConfig::priceInUsd);
}

void GrowthFundUnitSaveData::Describe(RecordType& record) {
    record.Field("Id", &GrowthFundUnitSaveData::id);
    record.Field("IsCollected", &GrowthFundUnitSaveData::isCollected);
}

// The purchase is one flag of its own; the rewards taken are separate records with an id each, so
// neither implies the other.
void GrowthFundSaveData::Describe(RecordType& record) {
    record.Field("PremiumIsBought", &GrowthFundSaveData::premiumIsBought);
}

// These keys serve the config and the saves alike, since the running template is saved. Changing
// one also affects an offer that a player has already begun.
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

// The wheel's keys are in lower case with underscores, unlike those of the other tables here.
void WheelItemConfig::Describe(RecordType& record) {
    record.Field("type", &WheelItemConfig::type);
    record.Field("subtype", &WheelItemConfig::subtype);
    record.Field("value", &WheelItemConfig::value);
    record.Field("level_coefficient", &WheelItemConfig::levelCoefficient);
    // The key names the unit that the member leaves out. A value of 20 on an amount of 100 means a
    // span from 90 to 110.
    record.Field("dispersion_percents", &WheelItemConfig::dispersion);
    record.Field("weight", &WheelItemConfig::weight);
}

void GeneralWoFConfig::Describe(RecordType& record) { record.Field("items", &GeneralWoFConfig::items); }

// The document as a whole is read into general, so its root is the record with "items" in it.
void WheelOfFortuneConfig::Configure(ConfigTypeFiller& config) { config.Document("WheelOfFortune", general); }

}
