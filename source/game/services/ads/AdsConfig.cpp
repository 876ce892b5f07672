/*
 * Reads the settings for videos and answers two questions about them: which period holds for a
 * level, and which place has a given id. The Describe functions tie keys to members, and nested
 * records are read through their own. Once the rewarded places are read, those without an id are
 * filled from the default, so that the later search by id can find them. The interstitial places
 * get no such filling.
 */
#include "game/services/ads/AdsConfig.h"

#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"

#include <algorithm>
#include <array>
#include <type_traits>
#include <utility>

namespace Quillfen::Liftora {

namespace {
/*  All but the default one.  */
auto PlacesOf(auto& set) {
    using Place = std::conditional_t<std::is_const_v<std::remove_reference_t<decltype(set)>>, const PlacementConfig,
                                     PlacementConfig>;
    // The one list that both the filling and the search go through; a place that is missing here
    // is neither filled nor found. The length has to grow with it, as a length too great would
    // leave null pointers at the end. The pointers lead into the given set and are const when the
    // set is.
    return std::array<std::pair<std::string_view, Place*>, 11>{{
        {"TvBox", &set.tvBox},
        {"DailyQuestWindow", &set.dailyQuestWindow},
        {"WheelOfFortune", &set.wheelOfFortune},
        {"DoubleCoins", &set.doubleCoins},
        {"LevelUpReward", &set.levelUpReward},
        {"IdleTrainerReward", &set.idleTrainerReward},
        {"ExerciseSkip", &set.exerciseSkip},
        {"AssemblySkip", &set.assemblySkip},
        {"RepairSkip", &set.repairSkip},
        {"InteractableOfferClaim", &set.interactableOfferClaim},
        {"DynamicBankAdItemClaim", &set.dynamicBankAdItemClaim},
    }};
}
}

void AdsPeriodConfig::Describe(RecordType& record) {
    record.Field("startLevel", &AdsPeriodConfig::startLevel);
    record.Field("endLevel", &AdsPeriodConfig::endLevel);
    record.Field("impressions", &AdsPeriodConfig::impressions);
    record.Field("impressionsPayers", &AdsPeriodConfig::impressionsPayers);
    record.Field("resetTime", &AdsPeriodConfig::resetTime);
    // The keys of the two cooldowns begin with "ad", unlike the members they fill.
    record.Field("adCooldown", &AdsPeriodConfig::cooldown);
    record.Field("adHardCooldown", &AdsPeriodConfig::hardCooldown);
}

void AdsGlobalsConfig::Describe(RecordType& record) {
    record.Field("startLevel", &AdsGlobalsConfig::startLevel);
    // The order of the list counts: the first fitting period is taken, and the last one serves
    // levels that none fits.
    record.Field("periods", &AdsGlobalsConfig::periodConfigs);
    record.Field("removeAdsPurchaseId", &AdsGlobalsConfig::removeAdsPurchaseId);
}

void PlacementConfig::Describe(RecordType& record) {
    record.Field("placementStr", &PlacementConfig::placementStr);
    record.Field("minLevel", &PlacementConfig::minLevel);
    record.Field("placementSpecificCooldown", &PlacementConfig::placementSpecificCooldown);
}

void RewardedVideosPlacements::TvBox::Describe(RecordType& record) {
    // Takes over the id, level and cooldown of a plain place; the other special places do the same
    // before adding their own fields.
    record.Extend<PlacementConfig>();
    record.Field("reward", &TvBox::reward);
}

void RewardedVideosPlacements::DailyQuestWindow::Describe(RecordType& record) {
    record.Extend<PlacementConfig>();
    record.Field("reset", &DailyQuestWindow::reset);
}

void RewardedVideosPlacements::WheelOfFortune::Describe(RecordType& record) {
    record.Extend<PlacementConfig>();
    record.Field("views", &WheelOfFortune::views);
    record.Field("reset", &WheelOfFortune::reset);
    record.Field("freeReset", &WheelOfFortune::freeReset);
}

void RewardedVideosPlacements::DoubleCoins::Describe(RecordType& record) {
    record.Extend<PlacementConfig>();
    record.Field("minCoinsToStart", &DoubleCoins::minCoinsToStart);
}

void RewardedVideosPlacements::LevelUpReward::Describe(RecordType& record) {
    record.Extend<PlacementConfig>();
    record.Field("multiplierCurrency", &LevelUpReward::multiplierCurrency);
    record.Field("multiplierResource", &LevelUpReward::multiplierResource);
}

// Shared by the exercise, assembly and repair skips and by interactableOfferClaim.
void RewardedVideosPlacements::Skip::Describe(RecordType& record) {
    record.Extend<PlacementConfig>();
    record.Field("skipThreshold", &Skip::skipThreshold);
}

void RewardedVideosPlacements::Describe(RecordType& record) {
    record.Field("default", &RewardedVideosPlacements::defaultPlacement);
    record.Field("tvBox", &RewardedVideosPlacements::tvBox);
    record.Field("dailyQuestWindow", &RewardedVideosPlacements::dailyQuestWindow);
    record.Field("wheelOfFortune", &RewardedVideosPlacements::wheelOfFortune);
    record.Field("doubleCoins", &RewardedVideosPlacements::doubleCoins);
    record.Field("levelUpReward", &RewardedVideosPlacements::levelUpReward);
    record.Field("idleTrainerReward", &RewardedVideosPlacements::idleTrainerReward);
    record.Field("exerciseSkip", &RewardedVideosPlacements::exerciseSkip);
    record.Field("assemblySkip", &RewardedVideosPlacements::assemblySkip);
    record.Field("repairSkip", &RewardedVideosPlacements::repairSkip);
    record.Field("InteractableOfferClaim", &RewardedVideosPlacements::interactableOfferClaim);
    record.Field("DynamicBankAdItemClaim", &RewardedVideosPlacements::dynamicBankAdItemClaim);
    // Waits until all fields are read, so the default may stand anywhere among them.
    record.AfterReading(&RewardedVideosPlacements::FillFromDefault);
}

// Nothing is filled in afterwards: a place that the configuration lacks keeps an empty id, and
// GetConfigByPlacementId does not find it.
void InterstitialAdsPlacements::Describe(RecordType& record) {
    record.Field("FriendVisit", &InterstitialAdsPlacements::friendVisit);
    record.Field("DailyQuestClaim", &InterstitialAdsPlacements::dailyQuestClaim);
    record.Field("AchievementClaim", &InterstitialAdsPlacements::achievementClaim);
    record.Field("ExerciseStart", &InterstitialAdsPlacements::exerciseStart);
    record.Field("WindowOpen", &InterstitialAdsPlacements::windowOpen);
}

void RewardedAdsConfig::Describe(RecordType& record) {
    record.Field("globalSettings", &RewardedAdsConfig::globalSettings);
    record.Field("placementSettings", &RewardedAdsConfig::placementSettings);
}

void InterstitialAdsConfig::Describe(RecordType& record) {
    record.Field("globalSettings", &InterstitialAdsConfig::globalSettings);
    record.Field("placementSettings", &InterstitialAdsConfig::placementSettings);
}

const AdsPeriodConfig& AdsGlobalsConfig::GetPeriodConfigForLevel(int level) const {
    // Static because a reference to it is returned; it stands for an empty list, with all numbers
    // 0.
    static const AdsPeriodConfig none;
    // The end is not part of the range: with periods 1 to 10 and 10 to 20, level 10 belongs to the
    // second. Where ranges overlap, the earlier in the list wins.
    const auto found = std::ranges::find_if(
        periodConfigs, [level](const auto& period) { return period.startLevel <= level && level < period.endLevel; });
    if (found != periodConfigs.end()) return *found;
    // Serves levels below the first range and in gaps too, not just those past the end.
    return periodConfigs.empty() ? none : periodConfigs.back();
}

// The number added to the default's id keeps the filled places apart, or the search would find
// only the first of them. If the default is "video" and tvBox and repairSkip have no id, they
// become "video0" and "video1", in the order of PlacesOf.
void RewardedVideosPlacements::FillFromDefault() {
    int filled = 0;
    for (const auto& [name, place] : PlacesOf(*this)) {
        // Only the id decides. A place that has a minLevel but no id loses that minLevel to the
        // default, while fields of its own kind, such as the reward of tvBox, stay, since only the
        // PlacementConfig part is assigned.
        if (!place->placementStr.empty()) continue;
        Debug::LogError("Placement '{0}' was null. Using default placement instead.", name);
        *place = defaultPlacement;
        place->placementStr += std::to_string(filled++);
    }
}

// Compares whole ids and returns the first match, or null. The default place itself is not
// searched. The pointer leads into this record and is good only as long as the record lives.
const PlacementConfig* RewardedVideosPlacements::GetConfigByPlacementId(std::string_view id) const {
    if (id.empty()) return nullptr; // places without settings have no id
    for (const auto& [name, place] : PlacesOf(*this))
        if (place->placementStr == id) return place;
    return nullptr;
}

const PlacementConfig* InterstitialAdsPlacements::GetConfigByPlacementId(std::string_view id) const {
    if (id.empty()) return nullptr; // places without settings have no id
    // A place added to the record must be added here as well, or its id is never found.
    for (const PlacementConfig* const place :
         {&friendVisit, &dailyQuestClaim, &achievementClaim, &exerciseStart, &windowOpen})
        if (place->placementStr == id) return place;
    return nullptr;
}

}
