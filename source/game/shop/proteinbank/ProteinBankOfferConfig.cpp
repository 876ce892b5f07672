/*
 * Turns settings into templates and points into rewards. The Describe methods tie each setting to
 * its name in the record. For a running template, Counts decides whether an action adds points,
 * MilestoneIndexAt turns the points into the place of a milestone, and RewardAt turns that place
 * into money. IsValid states what the other two rely on: milestones that ascend from above zero,
 * and a multiplier for each of them.
 */
#include "game/shop/proteinbank/ProteinBankOfferConfig.h"

#include "engine/records/RecordType.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"

namespace Quillfen::Liftora {

void ProteinBankOfferTemplate::Describe(RecordType& record) {
    // The strings are the names in the record. As saves hold a template too, renaming one here
    // touches a bank that already runs as well as the settings.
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

bool ProteinBankOfferTemplate::IsValid() const {
    // Actions are kept as text, so a misspelt one shows up here and makes the whole template
    // invalid.
    const auto isKnown = [](const std::string& name) {
        return std::ranges::any_of(EnumerationOf<InteractableOfferActionType>().Members(),
                                   [&](const auto& action) { return action.name == name; });
    };
    // The tests for emptiness come first: all_of is true of an empty list, and [0] needs an
    // element. With the list sorted, a first milestone above 0 puts them all above 0. Equal
    // neighbours and spare multipliers pass.
    return !interactableOfferActions.empty() && std::ranges::all_of(interactableOfferActions, isKnown) &&
           !rewardMilestones.empty() && rewardMilestones[0] > 0 && std::ranges::is_sorted(rewardMilestones) &&
           completeMilestonesRewardMultipliers.size() >= rewardMilestones.size();
}

bool ProteinBankOfferTemplate::Counts(InteractableOfferActionType action) const {
    return std::ranges::count(interactableOfferActions, NameOf(action)) > 0;
}

size_t ProteinBankOfferTemplate::MilestoneIndexAt(int points) const {
    // With milestones 100, 200 and 300, 250 points reach two and give index 1. Both 50 and 100
    // points give 0, so the index alone does not tell whether the first milestone has been
    // reached.
    const auto reached = std::ranges::count_if(rewardMilestones, [=](int milestone) { return milestone <= points; });
    return reached > 0 ? reached - 1 : 0;
}

Currency ProteinBankOfferTemplate::RewardAt(size_t milestoneIndex) const {
    // A basic amount of 50 with multipliers 1, 2 and 4 gives 200 at index 2. An index past the
    // multipliers throws.
    return {MoneyNamed(NameOf(basicOfferRewardType)),
            basicOfferRewardAmount * completeMilestonesRewardMultipliers.at(milestoneIndex)};
}

void ProteinBankOfferConfig::Describe(RecordType& record) {
    record.Field("Templates", &ProteinBankOfferConfig::templates).SkipBroken();
    record.Field("ShopBankTextureId", &ProteinBankOfferConfig::shopBankTextureId);
    record.Field("MandatoryDeadLine", &ProteinBankOfferConfig::mandatoryDeadLine);
    record.Field("OfferIsEnabled", &ProteinBankOfferConfig::offerIsEnabled);
}

}
