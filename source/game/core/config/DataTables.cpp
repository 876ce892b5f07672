/*
 * Reads the balance tables and joins them to each other. Configure binds each key to a member,
 * many with a rule from the top of this file. A rule throws before the member is touched, so the
 * filler can turn to another source. PostProcess needs the members that Configure filled: it drops
 * and splits rows, groups rewards into boxes, and sets links and prices on the machines and
 * exercises. A table may still be empty by then, so the linking steps have to cope with that.
 */
#include "game/core/config/DataTables.h"

#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/framework/Debug.h"
#include "game/features/dailyquests/DailyQuestType.h"

#include <algorithm>

namespace Quillfen::Liftora {

using namespace TableRules;

namespace {
void BalanceIsWhole(const BalanceData& balance) {
    // The names bind to the members of costs by position, so their order here must follow the
    // declaration. A rate added there stops this line from compiling until it is named here.
    const auto& [coins, platinum, skipIts] = balance.costs;
    Require(coins > 0 && platinum > 0 && skipIts > 0, "Costs: every rate must be above 0");
    Require(balance.gameCore.reloadGamePauseTime > TimeSpan::zero, "GameCore: it needs a reloadGamePauseTime");
    const auto& [experience, earnings] = balance.equipment.upgrades;
    Require(!experience.empty() && !earnings.empty(), "Equipment: it needs the multipliers of the upgrades");
}

void ResourcesHaveWorth(const Map<std::string, ResourceShopInfo>& rows) {
    HasRows(rows);
    for (const auto& [id, row] : rows) Require(row.bucks > 0, "{0} must cost something", id);
}

// Zero is a valid price, and one negative part is enough to refuse the table: prices of 500, 0, 0,
// -1 and 0 have the minimum -1.
void ExpansionsAreNoGifts(const Map<RoomExpandInfo::Key, RoomExpandInfo>& rows) {
    HasRows(rows);
    for (const auto& [key, row] : rows)
        Require(std::min({row.cost, row.resource1, row.resource2, row.resource3, row.resource4}) >= 0,
                "level {0} of {1}: a price is not negative", key.expandLevel, key.roomName);
}

void TrainersAreNoGifts(const std::vector<TrainerUnlock>& rows) {
    HasRows(rows);
    // Rows are reported counting from 1, so the entry at index 0 is called row 1 in the log.
    for (size_t at = 0; at < rows.size(); ++at)
        Require(rows[at].hirePrice >= 0, "row {0}: a price is not negative", at + 1);
}

// Without HasRows an empty table passes; the rule only looks at trees that are there.
void TreesCanBeSold(const std::vector<FruitTreeDefinition>& rows) {
    for (const FruitTreeDefinition& row : rows) {
        Require(row.costAmount >= 0 && row.resourceCost >= 0, "{0}: a price is not negative", row.name);
        Require(row.type.IsActive() && row.maxFruits > 0, "{0} must bear a fruit", row.name);
    }
}

// The count is 0 for an empty table too, so this needs no separate HasRows.
void RecipesSuitTheLesson(const std::vector<JuiceRecipesTableData>& rows) {
    Require(std::ranges::count(rows, CommodityType(CommodityType::AppleJuice), &JuiceRecipesTableData::id) > 0,
            "it needs the apple juice, which the lesson makes");
}

// One row with both flags satisfies the rule, and an empty table fails it. A table that passes
// leaves SplitNames at least one name for each of its two halves.
void NamesSuitEverybody(const Map<int, PersonName>& names) {
    bool male = false, female = false;
    for (const auto& [id, name] : names) {
        male |= name.male;
        female |= name.female;
    }
    Require(male && female, "it needs a name for a man and one for a woman");
}

/*  The generator asks for these by name; of all others it takes what there is.  */
void QuestsCanBeDrawn(const DailyQuestSettings& settings) {
    using enum DailyQuestType;
    for (const DailyQuestType type : {BackPack, ClaimDailyReward, Exercise})
        Require(settings.GetConfig(type), "it needs quests of the kind {0}", NameOf(type));
}

void RewardsCanBeDrawn(const std::vector<DailyBonusReward>& rewards) {
    HasRows(rewards);
    for (size_t at = 0; at < rewards.size(); ++at) {
        const DailyBonusReward& row = rewards[at];
        // A rate of exactly 0 passes; only a negative one is refused.
        Require(row.dropRate >= 0, "row {0}: a dropRate is not negative", at + 1);
        // Equal bounds are allowed: 2 to 5 and 3 to 3 pass, while 3 to 2 and -1 to 4 fail.
        Require(0 <= row.countMin && row.countMin <= row.countMax, "row {0}: countMin lies from 0 to countMax", at + 1);
        // Tries the reward with a count of one: if its cost comes to nothing, the name in the row
        // stands for nothing that can be given.
        Require(row.CostOf(1).GetAllAmount() > 0, "row {0}: \"{1}\" is neither money nor a resource", at + 1,
                row.reward);
    }
}
}

void ResourceShopInfo::Describe(RecordType& record) { record.Field("bucks", &ResourceShopInfo::bucks); }

// The texts are the column names of the table, so renaming a member must leave them as they are.
void PlayerLevelData::Describe(RecordType& record) {
    record.Field("exp", &PlayerLevelData::exp);
    record.Field("reward", &PlayerLevelData::reward);
    record.Field("dailyquest_coins", &PlayerLevelData::dailyquestCoins);
    record.Field("dailyquest_exp", &PlayerLevelData::dailyquestExp);
    record.Field("lvl", &PlayerLevelData::lvl);
    record.Field("resource_1", &PlayerLevelData::resource1);
    record.Field("resource_2", &PlayerLevelData::resource2);
}

// Built at the first call and the same object from then on, so what is filled at the start is what
// later callers read.
DataTables& DataTables::Instance() {
    static DataTables shared;
    return shared;
}

// An id that is not in the table gives null, so callers must check before use.
Handle<const Exercise> DataTables::GetExercise(int id) const {
    const auto* const found = exercises.Find(id);
    return found ? found->get() : nullptr;
}
Handle<const EstateType> DataTables::GetEstateType(int id) const {
    const auto* const found = estateTypes.Find(id);
    return found ? found->get() : nullptr;
}

void DataTables::Configure(ConfigTypeFiller& config) {
    RegisterTriggers(); // offers name them

    config.Document("_balance", balanceData, BalanceIsWhole);
    config.Document("technical_settings", technicalSettings);
    config.Document("check_connection", checkConnectionConfig);
    config.Documents("features", features);
    config.Text("privacy_policy", privacyPolicy);
    config.Text("terms_of_use", termsOfUse);
    config.Document("public_news", publicNews);

    // The rule captures config because it compares two sources. If the shipped table has 50 rows,
    // one of 49 is refused and one of 50 or 60 passes, provided its experience rises. With no
    // shipped table the count is 0 and only LevelsRise limits it.
    config.Table("playerLevels", playerLevels, [&config](const std::vector<PlayerLevelData>& rows) {
        LevelsRise(rows);
        const size_t reached = config.CountShippedRows("playerLevels"); // perhaps by a player
        Require(rows.size() >= reached, "it needs {0} rows, as the shipped table has", reached);
    });
    config.Table("ResourceShop", resourceShop, ResourcesHaveWorth);
    config.Table("dailyBonusDays", dailyBonusDays, HasRows);
    // Goes to a private member, since the game reads the rewards grouped as dailyBonusBoxes, which
    // FillDailyBonusBoxes builds from it.
    config.Table("dailyBonusRewards", dailyBonusRewards_, RewardsCanBeDrawn);

    config.Table("expand", expand, ExpansionsAreNoGifts);
    config.Table("style", styleCapacity, HasRows);
    config.Table("Capacity", capacityLevels, HasRoom);
    config.Table("Equipment", estateTypes, HasRows);
    config.Table("_actions", exercises, HasRows);
    // Has no rule, so an empty table is accepted; LinkExercises then finds no requirement to copy.
    config.Table("LevelRequirementForExercise", levelRequirements);
    config.Table("equipmentUpgrades", equipmentUpgrades);

    config.Document("CharactersBalanceData", charactersBalanceData);
    config.Table("FirstName", personFirstNames, NamesSuitEverybody);
    config.Table("LastName", personLastNames, NamesSuitEverybody);
    config.Table("personsPhrases", personsPhrases, HasRows);
    config.Table("costumes", costumes, HasRows);
    config.Table("TrainerNames", trainerNames, HasRows);
    config.Table("trainerLevels", trainerLevels, LevelsRise);
    config.Table("TrainersUnlocks", trainerUnlocks, TrainersAreNoGifts);
    config.Document("TrainerIdleReward", trainerIdleReward);

    config.Document("VisitorQuestBalance", visitorQuestBalance);
    config.Document("DailyQuestSettings", dailyQuestSettings, QuestsCanBeDrawn);
    config.Table("RankAchievement", rankAchievementsSocial);
    config.Table("rankReward", rankReward);

    config.Table("juiceRecipes", juiceRecipes, RecipesSuitTheLesson);
    config.Table("fruitTrees", fruitTrees, TreesCanBeSold);
    config.Table("sportExercises", sportExercises);
    config.Table("sportsmen", sportsmen);
    config.Table("SportListCapacity", sportsmenStorageCapacity, HasRoom);
    config.Table("sportCostumes", sportCostumes);
    config.Table("LaneQuestsCount", laneQuestsCounts);

    config.Document("EquipmentShop", shopEquip);
    config.Document("DecorShop", shopDecor);
    config.Document("FloorShop", floorShop);
    config.Document("WallShop", wallShop);
    config.Document("SportResourceShop", sportResources);
    config.Document("SportEquipShop", sportEquipment);
    // Read row by row, so one bad entry costs only itself and not the whole bank; the offers below
    // are read the same way.
    config.Rows("Bank_", bankConfig);
    config.Document("BankShop", bankShopConfig);
    config.Document("DynamicBankConfig", dynamicBankConfig);
    config.Table("IAP_iOS", iapEntries);
    config.Rows("offers", specialOffers);
    config.Documents("firebase_offer_storage", specialOffersStorage);
    config.Document("GrowthFundPremiumConfig", growthFundPremiumConfig);
    config.Document("ProteinBankOfferConfig", proteinBankOfferConfig);

    config.Document("RewardedAds", rewardedAdsConfig);
    config.Document("InterstitialAds", interstitialAdsConfig);
    config.Documents("offerwall", offerWallConfigs);
}

void DataTables::PostProcess() {
    // FeatureConfig::Describe lets an entry without a type through as an empty text; such entries
    // are removed here.
    std::erase_if(features, [](const FeatureConfig& feature) { return feature.type.empty(); });
    SplitNames();
    FillDailyBonusBoxes();
    LinkExercises();
    LinkPrices();
    LinkSportExercises();
    rankAchievements.assign(rankAchievementsSocial.begin(), rankAchievementsSocial.end());
    // Rebuilt from nothing, so its length equals that of playerLevels. Levels with exp 0, 100 and
    // 250 give {0, 100, 250}, with level 1 at index 0.
    experienceLevels.clear();
    for (const PlayerLevelData& level : playerLevels) experienceLevels.push_back(level.exp);
}

void DataTables::SplitNames() {
    // A name with both flags goes into both maps and one with neither into none. Ids are kept, so
    // a name has the same id in the full map and in its half. Clearing first keeps names of an
    // earlier run out.
    const auto split = [](const Map<int, PersonName>& names, Map<int, PersonName>& male, Map<int, PersonName>& female) {
        male.Clear();
        female.Clear();
        for (const auto& [id, name] : names) {
            if (name.male) male.Set(id, name);
            if (name.female) female.Set(id, name);
        }
    };
    split(personFirstNames, personFirstNamesMale, personFirstNamesFemale);
    split(personLastNames, personLastNamesMale, personLastNamesFemale);
}

void DataTables::FillDailyBonusBoxes() {
    dailyBonusBoxes.Clear();
    // With no rewards every day would lack its box, and the loop below would log an error for each
    // of them.
    if (dailyBonusRewards_.empty()) return; // the log has said why
    for (const DailyBonusReward& reward : dailyBonusRewards_)
        dailyBonusBoxes.GetOrAdd(reward.boxId).rewards.push_back(reward);
    // Runs after the loop above has ended, so that a day is given a box with all its rewards. A
    // day whose box number no reward names is logged and its boxes stay as they were.
    for (DailyBonusDay& day : dailyBonusDays)
        if (const DailyBonusBox* const box = dailyBonusBoxes.Find(day.box))
            day.boxes = {*box};
        else
            Debug::LogError("[Configuration] dailyBonusDays: day {0} of level {1} has no box", day.day, day.level);
}

void DataTables::LinkExercises() {
    if (exercises.IsEmpty()) return; // the log has said why
    // Links both ways: each type gets its exercises by tier, and an exercise gets the type it is
    // trained on.
    for (const auto& [key, type] : estateTypes) {
        const bool isTrainedOn =
            type->itemType == EstateType::Subtype::Training || type->itemType == EstateType::Subtype::ActiveDecor;
        for (size_t tier = 0; tier < type->exercisesIds.size(); ++tier) {
            const int id = type->exercisesIds[tier];
            // A negative id marks a tier without an exercise: {12, -1, 14} fills the places 0 and
            // 2 and passes over 1 without a log line.
            if (id < 0) continue;
            const Shared<Exercise>* const exercise = exercises.Find(id);
            if (!exercise) {
                Debug::LogError("[Configuration] Equipment: {0} ({1}) has an exercise {2}, which is not in _actions",
                                key, type->locNameId, id);
                continue;
            }
            type->exercises[tier] = exercise->get();
            // Types of other kinds may refer to an exercise too, but must not put themselves in as
            // its equipment or take over its stats.
            if (!isTrainedOn) continue;
            (*exercise)->equipment = type.get();
            // Goes by the tier written in the exercise itself, not by its place in the list of
            // ids.
            if ((*exercise)->tier == 3) type->stats = (*exercise)->stats;
        }
    }
    // Requirements are matched by locNameId, not by the key of their map. The first match is
    // copied and the search stops there; an exercise without a match keeps the requirement it has.
    for (const auto& [id, exercise] : exercises)
        for (const auto& [key, requirement] : levelRequirements)
            if (requirement.locNameId == exercise->locNameId) {
                exercise->levelRequirement = requirement;
                break;
            }
}

void DataTables::LinkPrices() {
    for (const auto& [shop, kind] :
         {std::pair(&shopEquip, EstateType::Subtype::Training), std::pair(&shopDecor, EstateType::Subtype::Decor)}) {
        // A row counts only if its id is known, the type is of the kind this shop sells, and no
        // price is set yet. So if two rows price id 7, the first one holds. Rows that fail this
        // are skipped without a log line.
        for (const EquipDecorShopConfig& row : *shop) {
            const Shared<EstateType>* const type = estateTypes.Find(row.id);
            const bool isSold = type && (*type)->itemType == kind && !(*type)->price;
            if (!isSold) continue;
            (*type)->price = row.priceConfig;
            (*type)->multiPrice = row.multiPriceConfigs;
        }
    }
}

void DataTables::LinkSportExercises() {
    // trainTo is the key of the sportsman that the exercise leads to. If the table has no such
    // sportsman, sportLocNameId stays as it was.
    for (SportExercise& exercise : sportExercises)
        if (const SportsmanData* const to = sportsmen.Find(exercise.trainTo)) exercise.sportLocNameId = to->locNameId;
}

}
