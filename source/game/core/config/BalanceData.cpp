/*
 * Ties the members of the balance structs to the names they have in a record, by pairs of a string
 * and a pointer to member. BalanceData::Describe is the root, and the structs it names describe
 * the next level themselves, so that a value has a path such as Quests, LaneQuests,
 * enableSkipButton. The compiler checks the pointers but not the strings: a member can be renamed
 * freely, a key only together with the data. Groups have keys with a capital letter, single values
 * and skip settings with a small one.
 */
#include "game/core/config/BalanceData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// BalanceData holds this type in eight places, among them quests, equipment, the juice bar, rooms
// and the shop. A key that is changed here changes in all eight, so their data has to follow
// together.
void SkipSettingsBalance::Describe(RecordType& record) {
    record.Field("skipCostPerMinute", &SkipSettingsBalance::skipCostPerMinute);
    record.Field("freeSkipThreshold", &SkipSettingsBalance::freeSkipThreshold);
    record.Field("skipRatio", &SkipSettingsBalance::skipRatio);
    record.Field("param1", &SkipSettingsBalance::param1);
    record.Field("param2", &SkipSettingsBalance::param2);
    record.Field("skipPower", &SkipSettingsBalance::skipPower);
    record.Field("skipCostConst", &SkipSettingsBalance::skipCostConst);
    record.Field("minSkipCost", &SkipSettingsBalance::minSkipCost);
    record.Field("maxSkipCost", &SkipSettingsBalance::maxSkipCost);
    record.Field("skipForAdDelayInMinutes", &SkipSettingsBalance::skipForAdDelayInMinutes);
}

// The member is a TimeSpan and no plain number, so the data has to hold what the record accepts
// for a span of time.
void BalanceData::GameCoreBalance::Describe(RecordType& record) {
    record.Field("reloadGamePauseTime", &GameCoreBalance::reloadGamePauseTime);
}
void BalanceData::CostsBalance::Describe(RecordType& record) {
    record.Field("coinsToBucksRate", &CostsBalance::coinsToBucksRate);
    record.Field("platinumToBucksRate", &CostsBalance::platinumToBucksRate);
    record.Field("skipItsToBucksRate", &CostsBalance::skipItsToBucksRate);
}
// The key startLevel occurs again in TimeQuests. The two do not clash, since each belongs to its
// own struct: Offers, startLevel and Quests, TimeQuests, startLevel.
void BalanceData::OffersBalance::Describe(RecordType& record) {
    record.Field("startLevel", &OffersBalance::startLevel);
}

void BalanceData::QuestsBalance::DailyQuestsBalance::Describe(RecordType& record) {
    record.Field("questSkipSettings", &DailyQuestsBalance::questSkipSettings);
}
void BalanceData::QuestsBalance::TimeQuestsBalance::Describe(RecordType& record) {
    record.Field("startLevel", &TimeQuestsBalance::startLevel);
}
// A whole record and a plain switch side by side: the first opens the ten keys of
// SkipSettingsBalance one level deeper, the second is a value of its own.
void BalanceData::QuestsBalance::LaneQuestsBalance::Describe(RecordType& record) {
    record.Field("cooldownQuestSkipSettings", &LaneQuestsBalance::cooldownQuestSkipSettings);
    record.Field("enableSkipButton", &LaneQuestsBalance::enableSkipButton);
}
// These keys differ from their members in the first letter, DailyQuests against dailyQuests, so
// neither can be derived from the other by copying.
void BalanceData::QuestsBalance::Describe(RecordType& record) {
    record.Field("DailyQuests", &QuestsBalance::dailyQuests);
    record.Field("TimeQuests", &QuestsBalance::timeQuests);
    record.Field("LaneQuests", &QuestsBalance::laneQuests);
}

// A new feature's level needs a line here as well as a member in the struct; without the line the
// member compiles but the record does not know it.
void BalanceData::StartLevelsBalance::Describe(RecordType& record) {
    record.Field("showRateUs", &StartLevelsBalance::showRateUs);
    record.Field("agency", &StartLevelsBalance::agency);
    record.Field("visitorQuests", &StartLevelsBalance::visitorQuests);
    record.Field("skipIts", &StartLevelsBalance::skipIts);
    record.Field("decor", &StartLevelsBalance::decor);
    record.Field("skipAll", &StartLevelsBalance::skipAll);
    record.Field("growthFund", &StartLevelsBalance::growthFund);
    record.Field("achievements", &StartLevelsBalance::achievements);
    record.Field("settings", &StartLevelsBalance::settings);
    record.Field("shop", &StartLevelsBalance::shop);
    record.Field("leaderboard", &StartLevelsBalance::leaderboard);
}
void BalanceData::SocialBalance::Describe(RecordType& record) {
    record.Field("facebookConnectReward", &SocialBalance::facebookConnectReward);
}

// The two lists are separate keys of equal standing, so whoever adds a level of upgrades has to
// extend both in the data.
void BalanceData::EquipmentBalance::UpgradesBalance::Describe(RecordType& record) {
    record.Field("experienceRewardMultipliers", &UpgradesBalance::experienceRewardMultipliers);
    record.Field("coinsRewardMultipliers", &UpgradesBalance::coinsRewardMultipliers);
}
// Assembly and repair have the same ten keys below them but separate values, so one can be tuned
// without the other.
void BalanceData::EquipmentBalance::Describe(RecordType& record) {
    record.Field("Upgrades", &EquipmentBalance::upgrades);
    record.Field("sellMultiplier", &EquipmentBalance::sellMultiplier);
    record.Field("sellUpgradeMultiplier", &EquipmentBalance::sellUpgradeMultiplier);
    record.Field("assemblySkipSettings", &EquipmentBalance::assemblySkipSettings);
    record.Field("repairSkipSettings", &EquipmentBalance::repairSkipSettings);
}

void BalanceData::TutorialBalance::Describe(RecordType& record) {
    record.Field("levelForDetailAnalytics", &TutorialBalance::levelForDetailAnalytics);
}
void BalanceData::JuiceBarBalance::Describe(RecordType& record) {
    record.Field("unlockOrderSlotStartPrice", &JuiceBarBalance::unlockOrderSlotStartPrice);
    record.Field("juiceOrderSkipSettings", &JuiceBarBalance::juiceOrderSkipSettings);
    record.Field("fruitTreeSkipSettings", &JuiceBarBalance::fruitTreeSkipSettings);
}
// The level and both delays are floats, the days a list of whole numbers.
void BalanceData::NotificationsBalance::Describe(RecordType& record) {
    record.Field("initNotificationsLevel", &NotificationsBalance::initNotificationsLevel);
    record.Field("initNotificationsLevelUpDelay", &NotificationsBalance::initNotificationsLevelUpDelay);
    record.Field("initNotificationsStartupDelay", &NotificationsBalance::initNotificationsStartupDelay);
    record.Field("dailyActiveRemainderDays", &NotificationsBalance::dailyActiveRemainderDays);
}
void BalanceData::RoomsBalance::Describe(RecordType& record) {
    record.Field("unlockOrExpandSkipSettings", &RoomsBalance::unlockOrExpandSkipSettings);
}
void BalanceData::ShopBalance::Describe(RecordType& record) {
    record.Field("sportResourceItemSkipSettings", &ShopBalance::sportResourceItemSkipSettings);
}
// The root names this group SkipForBucksAndAdSettings, not after the type, so the path is
// SkipForBucksAndAdSettings, useShowBoth.
void BalanceData::ShowBothSkipForBucksAndAdBalance::Describe(RecordType& record) {
    record.Field("useShowBoth", &ShowBothSkipForBucksAndAdBalance::useShowBoth);
}

// The thirteen groups of the document's top level. Each struct named here needs a Describe of its
// own.
void BalanceData::Describe(RecordType& record) {
    record.Field("GameCore", &BalanceData::gameCore);
    record.Field("Costs", &BalanceData::costs);
    record.Field("Offers", &BalanceData::offers);
    record.Field("Quests", &BalanceData::quests);
    record.Field("StartLevels", &BalanceData::startLevels);
    record.Field("Social", &BalanceData::social);
    record.Field("Equipment", &BalanceData::equipment);
    record.Field("Tutorial", &BalanceData::tutorial);
    record.Field("JuiceBar", &BalanceData::juiceBar);
    record.Field("Notifications", &BalanceData::notifications);
    record.Field("Rooms", &BalanceData::rooms);
    record.Field("Shop", &BalanceData::shop);
    record.Field("SkipForBucksAndAdSettings", &BalanceData::skipForBucksAndAdSettings);
}

// A root of its own, which no group of BalanceData contains. The key writes ECPM in capitals,
// unlike the member.
void TechnicalSettings::Describe(RecordType& record) {
    record.Field("sendAdECPMToFirebase", &TechnicalSettings::sendAdEcpmToFirebase);
}

}
