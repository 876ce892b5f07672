/*  All balance tables of the game: DataTables::Instance().exercises. They are filled once as the game starts and only
    read after that. What they hold is explained in content/README.md and beside the records.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Collections.h"
#include "game/core/config/BalanceData.h"
#include "game/core/config/FeatureConfigs.h"
#include "game/core/config/IConfigurable.h"
#include "game/features/achievements/RankAchievementTables.h"
#include "game/features/dailybonus/DailyBonusTables.h"
#include "game/features/dailyquests/DailyQuestSettings.h"
#include "game/features/juicebar/JuiceBarTables.h"
#include "game/features/news/PublicNewsConfig.h"
#include "game/features/sport/SportTables.h"
#include "game/features/trainers/TrainerTables.h"
#include "game/features/visitors/VisitorQuestBalance.h"
#include "game/gym/equipment/EquipmentUpgradeInfo.h"
#include "game/gym/equipment/EstateType.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/PersonTables.h"
#include "game/gym/rooms/RoomTables.h"
#include "game/player/profile/PlayerLevelData.h"
#include "game/services/ads/AdsConfig.h"
#include "game/shop/bank/DynamicBankConfig.h"
#include "game/shop/catalog/ShopTables.h"
#include "game/shop/growthfund/GrowthFundConfig.h"
#include "game/shop/offers/SpecialOfferInfo.h"
#include "game/shop/proteinbank/ProteinBankOfferConfig.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct ResourceShopInfo {
    int bucks = 0; /* what one is worth in RavUrora */
    static void Describe(RecordType& record);
};

class DataTables : public Object, public IConfigurable, public IExerciseProvider, public IEstateTypeProvider {
public:
    static DataTables& Instance();

    // The whole game.
    BalanceData balanceData;
    TechnicalSettings technicalSettings;
    CheckConnectionConfig checkConnectionConfig;
    std::vector<FeatureConfig> features;
    std::string privacyPolicy, termsOfUse; /* in English; the first begins with a line that holds its version */
    std::vector<PublicNewsConfig> publicNews;

    // The player.
    std::vector<PlayerLevelData> playerLevels;       /* from level 1 */
    std::vector<int> experienceLevels;               /* the same levels, by their experience alone */
    Map<std::string, ResourceShopInfo> resourceShop; /* by the id of the resource */
    std::vector<DailyBonusDay> dailyBonusDays;
    Map<int, DailyBonusBox> dailyBonusBoxes;

    // Rooms and machines.
    Map<RoomExpandInfo::Key, RoomExpandInfo> expand;
    std::vector<StyleCapacity> styleCapacity;
    std::vector<CapacityLevels> capacityLevels;
    Map<int, Shared<EstateType>> estateTypes;
    Map<int, Shared<Exercise>> exercises;
    Map<int, LevelRequirement> levelRequirements;
    Map<EquipmentUpgradeInfo::Key, EquipmentUpgradeInfo> equipmentUpgrades;

    // People.
    CharactersBalanceData charactersBalanceData;
    Map<int, PersonName> personFirstNames, personFirstNamesMale, personFirstNamesFemale;
    Map<int, PersonName> personLastNames, personLastNamesMale, personLastNamesFemale;
    std::vector<PersonPhrase> personsPhrases;
    std::vector<Costume> costumes;
    Map<int, TrainerName> trainerNames;
    std::vector<TrainerLevels> trainerLevels;
    std::vector<TrainerUnlock> trainerUnlocks;
    TrainerIdleReward trainerIdleReward;

    // Quests.
    VisitorQuestBalance visitorQuestBalance;
    DailyQuestSettings dailyQuestSettings;
    std::vector<RankAchievementTableData> rankAchievements;
    std::vector<RankAchievementTableDataSocial> rankAchievementsSocial; /* the same rows */
    Map<int, RankReward> rankReward;

    // Juice bar and sport club.
    std::vector<JuiceRecipesTableData> juiceRecipes;
    std::vector<FruitTreeDefinition> fruitTrees;
    std::vector<SportExercise> sportExercises;
    Map<SportsmanType, SportsmanData> sportsmen;
    std::vector<SportsmenStorageCapacity> sportsmenStorageCapacity; /* by the level of the bench */
    std::vector<SportCostume> sportCostumes;
    std::vector<LaneQuestsCount> laneQuestsCounts;

    // Shops and offers.
    std::vector<EquipDecorShopConfig> shopEquip, shopDecor;
    std::vector<InteriorShopConfig> floorShop, wallShop;
    std::vector<SportResourceConfig> sportResources;
    std::vector<SportEquipConfig> sportEquipment;
    std::vector<BankItemConfig> bankConfig;
    BankShopConfig bankShopConfig;
    DynamicBankConfig dynamicBankConfig;
    Map<std::string, IAPEntryData> iapEntries; /* by the id that other tables use */
    std::vector<SpecialOfferInfo> specialOffers;
    std::vector<RemoteSpecialOfferStorage> specialOffersStorage;
    GrowthFundPremiumConfig growthFundPremiumConfig;
    ProteinBankOfferConfig proteinBankOfferConfig;

    // Videos.
    RewardedAdsConfig rewardedAdsConfig;
    InterstitialAdsConfig interstitialAdsConfig;
    std::vector<OfferWallConfig> offerWallConfigs;

    Handle<const Exercise> GetExercise(int id) const override;
    Handle<const EstateType> GetEstateType(int id) const override;

    void Configure(ConfigTypeFiller& config) override;
    void PostProcess() override;

private:
    std::vector<DailyBonusReward> dailyBonusRewards_;

    void SplitNames();
    void FillDailyBonusBoxes();
    void LinkExercises();
    void LinkPrices();
    void LinkSportExercises();
};

}
