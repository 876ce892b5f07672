/*
 * Checks the way from configuration texts to linked game tables. A Configured object plays a
 * service that answers at once, its texts stand before the shipped ones, and Fill reads them into
 * the tables. The tests cover clean shipped data, spoilt or forbidden data that falls back to the
 * shipped table, missing shipped tables, and the links between rows. Messages in the log are part
 * of what is checked, since they tell whoever edits a table where the mistake is.
 */
#include "game/core/config/DataTables.h"

#include "engine/LogLines.h"
#include "engine/files/TestFolder.h"
#include "engine/values/Texts.h"
#include "game/core/config/Configured.h"
#include "game/core/localization/LocalizationSpecialFormatter.h"
#include "game/features/career/CareerConfig.h"
#include "game/features/wheeloffortune/WheelOfFortuneConfig.h"
#include "game/player/storage/StorageDataConfig.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace Quillfen::Liftora {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
/*  Everything that the game fills from the configuration.  */
struct AllConfigurables {
    DataTables tables;
    StorageDataConfig storage;
    CareerConfig career;
    WheelOfFortuneConfig wheel;

    explicit AllConfigurables(Configured& configured) {
        // The same order holds in each test that uses this: tables, storage, career, wheel.
        for (IConfigurable* const object : std::initializer_list<IConfigurable*>{&tables, &storage, &career, &wheel})
            configured.Fill(*object);
    }
};

/*  Texts are taken as they are, and the juice café is not built.  */
bool IsReadAsTable(const std::string& key) {
    return key != "privacy_policy" && key != "terms_of_use" && key != "JuiceBar_FloorShop" &&
           !key.starts_with("Localization");
}
}

TEST(ShippedTables, AreReadWithoutAWarning) {
    LogLines log;
    Configured configured;
    const AllConfigurables all(configured);
    EXPECT_THAT(log.lines, IsEmpty());
    // The formatter takes its number from the career configuration, so this shows that filling has
    // reached it.
    EXPECT_EQ(LocalizationSpecialFormatter::CareerUnlockLevel(), std::to_string(all.career.general.levelToStart));
}

/*  Each key has somebody who reads it: he is the one who complains.  */
TEST(ShippedTables, StandInForEveryTableThatTheServiceSpoils) {
    // This one is needed for its side effect: it sets the resource folders that LoadAll reads
    // below.
    Configured shipped;
    IRemoteConfiguration::Texts spoilt;
    for (const auto& [key, text] : Resources::LoadAll<std::string>("BalanceTables"))
        if (IsReadAsTable(key)) spoilt.Set(key, "{");
    LogLines log;
    Configured configured(spoilt);
    const AllConfigurables all(configured);
    std::vector<std::string> unread;
    for (const auto& [key, text] : spoilt) {
        const std::string start = Format(" [Configuration] The service's {0} cannot be used", key);
        const auto names = [&](const std::string& line) {
            // The log may write a key in another case than the file name, so case is ignored.
            return IsSameWithoutCase(line.substr(0, start.size()), start);
        };
        // Exactly one complaint for each key: none would mean that nobody reads the table, two
        // that it is reported twice.
        if (std::ranges::count_if(log.lines, names) != 1) unread.push_back(key);
    }
    EXPECT_THAT(unread, IsEmpty());
    // Together with the check above this rules out lines about anything else.
    EXPECT_EQ(log.lines.size(), spoilt.Size());
    // These numbers come from the shipped tables, which have taken the place of the spoilt ones.
    EXPECT_EQ(all.tables.playerLevels.size(), 61u);
    EXPECT_EQ(all.career.general.levelToStart, 18);
}

TEST(DataTables, NameThePlaceAndTheRuleOfWhatIsWrong) {
    struct Case {
        std::string key, text, expected;
    };
    const Case cases[] = {
        {"playerLevels", "exp,reward\n0,5\n10,many\n",
         "playerLevels cannot be used: line 3, reward: a whole number is expected"},
        {"playerLevels", "exp,prise\n0,5\n", "playerLevels: nothing reads \"prise\""},
        {"Equipment", "id,ItemType\n1,Machine\n",
         "Equipment cannot be used: line 2, ItemType: a member of Subtype is expected"},
        {"EquipmentShop", R"([{"id": 1, "price": {"currencies": {"Coins": -5}}}])",
         "EquipmentShop cannot be used: [0].price.currencies: a price of 0 or more"},
        {"DecorShop", R"([{"price": {"resources": {"Expand_01": -1}}}])", "[0].price.resources: a price of 0 or more"},
        {"DecorShop", R"([{"price": {"resources": {"Expand_1": 1}}}])", "[0].price.resources: it asks for a resource"},
        {"_balance", "{\n\"Costs\": {,}}", "line 2"},
        {"EquipmentShop", R"([{"id": 1, "prise": {}}])", "EquipmentShop: [0]: nothing reads \"prise\""},
        {"offers", R"([{"id": "a", "triggers": [{"$type": "Moon, Liftora"}]}])", "offers[0] is left out: triggers[0]"},
    };
    for (const auto& [key, text, expected] : cases) {
        Configured configured({{key, text}});
        // Created after the configuration, so it gathers what filling says and not what the setup
        // may have said.
        LogLines log;
        DataTables tables;
        configured.Fill(tables);
        // Other lines may stand beside the expected one, as a small text can lack things that
        // other tables ask for.
        EXPECT_THAT(log.lines, testing::Contains(HasSubstr(expected))) << key;
    }
}

TEST(DataTables, RefuseWhatTheGameCannotRunOn) {
    struct Case {
        std::string key, text, rule;
    };
    // A good heading and first row; the cases add a faulty row, which is therefore row 2 in the
    // messages.
    const std::string rewards = "boxId,dropRate,countMin,countMax,reward\n1,1,1,1,Coins\n";
    // These texts can be parsed but break a rule of the game. Rows are counted without the heading
    // here: a capacity of 50 and then 0 is refused at row 2. Some cases are short of data, such as
    // three levels where 61 are needed, and others hold a value out of range, such as a countMin
    // of 5 above a countMax of 4.
    const Case cases[] = {
        {"playerLevels", "exp\n0\n", "two levels"},
        {"playerLevels", "exp\n0\n10\n10\n", "level 3 must need more"},
        {"playerLevels", "exp\n0\n10\n20\n", "needs 61 rows"},
        {"career", R"({"careeristExpBounds": [5, 10]})", "the first from no experience"},
        {"career_energy", "{}", "needs a row"},
        {"career_names", R"({"Male": ["Ivo"]})", "needs a row"},
        {"_actions", "id,tier\n", "needs a row"},
        {"_balance", "null", "a map or a list"},
        {"_balance", R"({"Costs": {"coinsToBucksRate": 0}})", "above 0"},
        {"_balance", "{}", "needs a reloadGamePauseTime"},
        {"DecorShop", R"([{"price": {"currencies": {"Ravurorra": 50}}}])", "Bad currency type"},
        {"DecorShop", R"([{"price": {"currencies": {"Resources": 50}}}])", "Bad currency type"},
        {"expand", "Expand Level,Room Name,Cost\n1,Club,-500\n", "level 1 of Club: a price"},
        {"TrainersUnlocks", "level,hirePrice\n9,-1\n", "row 1: a price"},
        {"TrainersUnlocks", "level,hirePrice\n", "needs a row"},
        {"DailyQuestSettings", R"({"QuestConfigs": [{"Type": "Exercise"}]})", "of the kind BackPack"},
        {"fruitTrees", "Name,Cost\napple,-1\n", "apple: a price"},
        {"fruitTrees", "Name,Type,Max Fruits\nfig,Fruit_01,0\n", "fig must bear a fruit"},
        {"juiceRecipes", "id,level\nJuice_02,10\n", "needs the apple juice"},
        {"ResourceShop", "id,bucks\nExpand_01,-3\n", "Expand_01 must cost"},
        {"_actions", "id,Interrupt option\n1,For_Free\n", "Invalid value 'For_Free'."},
        {"storageCapacity", "capacity\n50\n0\n", "row 2 needs a capacity"},
        {"storage_balance", "{}", "takes nothing in"},
        {"LastName", "id,Name,Male\n1,Okafor,true\n", "one for a woman"},
        {"dailyBonusRewards", rewards + "1,-1,1,1,Coins", "row 2: a dropRate"},
        {"dailyBonusRewards", rewards + "1,1,5,4,Coins", "row 2: countMin"},
        {"dailyBonusRewards", rewards + "1,1,1,1,Gold", "row 2: \"Gold\" is neither"},
    };
    for (const auto& [key, text, rule] : cases) {
        Configured configured({{key, text}});
        LogLines log;
        const AllConfigurables all(configured);
        // One line and no more: the service's table is refused as a whole, and the shipped one
        // that replaces it raises no complaint.
        EXPECT_THAT(log.lines, ElementsAre(AllOf(HasSubstr("The service's " + key), HasSubstr(rule))));
        // The shipped levels are in place, also where playerLevels was the table refused.
        EXPECT_EQ(all.tables.experienceLevels.size(), 61u);
    }
}

TEST(DataTables, AreLinkedWithoutAShippedTableThatIsGoneOrBroken) {
    const TestFolder folder;
    const FilePath shipped = folder / "BalanceTables";
    // A copy is spoilt, so the game's own content stays untouched.
    std::filesystem::copy("content/BalanceTables", shipped);
    std::filesystem::remove(shipped / "_actions.csv");
    std::filesystem::remove(shipped / "_balance.json");
    std::ofstream(shipped / "dailyBonusRewards.csv") << "boxId,reward\n1\n";
    Configured configured({}, folder.Path());
    LogLines log;
    DataTables tables;
    configured.Fill(tables);
    // The lines must come in this order, which follows the order in which the tables are read.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("There is no _balance"),
                                       HasSubstr("The shipped dailyBonusRewards cannot be used: line 2"),
                                       HasSubstr("There is no _actions")));
    // Without a shipped balance the built-in value must still be above 0, as a rate of 0 is
    // refused when it comes from the service.
    EXPECT_GT(tables.balanceData.costs.coinsToBucksRate, 0);
    // Prices are linked although the actions and the balance are gone.
    EXPECT_TRUE(tables.GetEstateType(1)->price);
    EXPECT_EQ(tables.experienceLevels.size(), 61u);
}

TEST(DataTables, FollowTheServiceInTheSmallThings) {
    // Smaller lists may shrink or be empty without the shipped ones coming back; the game can run
    // on them.
    Configured configured({{"career", R"({"levelToStart": 7, "careeristExpBounds": [0, 10]})"},
                           {"features", "[null]"},
                           {"InterstitialAds", "{}"}});
    const AllConfigurables all(configured);
    EXPECT_EQ(LocalizationSpecialFormatter::CareerUnlockLevel(), "7");
    // A null element is left out and does not become an empty feature.
    EXPECT_THAT(all.tables.features, IsEmpty());
    EXPECT_FALSE(all.tables.interstitialAdsConfig.placementSettings.GetConfigByPlacementId(""));
}

TEST(DataTables, JoinTheListsOfAllKeysThatBeginAlike) {
    // Keys that begin with bank_ in any case are joined in one list. An empty list adds nothing,
    // and an object where a list is expected is skipped with a line in the log, while its
    // neighbours still count.
    Configured configured({{"Bank_", R"([{"id": 1}])"},
                           {"bank_none", "[]"},
                           {"Bank_bad", "{}"},
                           {"BANK_sale", R"([{"id": 2}])"},
                           {"offers", " "}});
    LogLines log;
    DataTables tables;
    configured.Fill(tables);
    EXPECT_THAT(tables.bankConfig,
                ElementsAre(testing::Field(&BankItemConfig::id, 1), testing::Field(&BankItemConfig::id, 2)));
    EXPECT_THAT(tables.specialOffers, IsEmpty()) << "the service has taken the shipped ones away";
    // The empty bank_none and the blank offers are allowed, so one line is left.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("bank_bad")));
}

TEST(DataTables, RowsKnowEachOther) {
    LogLines log;
    // A tiny set of tables whose rows refer to one another, with two broken references on purpose:
    // exercise 99 does not exist, and day 3 has no box.
    Configured configured({
        {"_actions", "id,locNameId,tier,Arms exp\n1,walk,1,5\n2,run,3,30\n3,sit,1,\n"},
        {"Equipment", "id,ItemType,ex1,ex2,ex3\n7,Training,1,2,99\n8,Chair,3,,\n"},
        {"LevelRequirementForExercise", "id,locNameId,level_required\n1,run,12\n"},
        {"EquipmentShop",
         R"([{"id": 7, "price": {"currencies": {"Coins": 50}}, "multiprice": [{"level": 1}, {"level": 2}]}])"},
        {"DecorShop", R"([{"id": 7, "price": {"currencies": {"Coins": 1}}}])"},
        {"FirstName", "id,Name,Male,Female\n1,Alex,true,true\n2,Tom,true,\n"},
        {"dailyBonusDays", "day,level,box1\n1,4,1\n2,4,1\n3,4,-1\n"},
        {"dailyBonusRewards", "boxId,dropRate,countMin,countMax,reward\n1,1,5,5,Coins\n"},
    });
    DataTables tables;
    configured.Fill(tables);
    const auto machine = tables.GetEstateType(7);
    // The link goes both ways: the machine lists its exercises, and each of those points back to
    // it.
    EXPECT_EQ(machine->exercises[1]->equipment, machine);
    // Exercise 1 has tier 1 and gives 5, exercise 2 has tier 3 and gives 30, so the machine shows
    // 30.
    EXPECT_EQ(machine->stats.Get(ExerciseType::Arms), 30) << "those of the hardest exercise";
    // The requirement is matched by locNameId and not by id: its row has id 1 but names run, which
    // is exercise 2.
    EXPECT_EQ(machine->exercises[1]->levelRequirement.level, 12);
    // Both shops sell something with id 7; the machine must take its price from EquipmentShop, not
    // the 1 coin of DecorShop.
    EXPECT_EQ(machine->price->AmountOf(CurrencyType::Coins), 50);
    EXPECT_EQ(machine->multiPrice.size(), 2u);
    EXPECT_FALSE(tables.GetExercise(3)->equipment) << "nobody trains on a chair";
    EXPECT_FALSE(tables.GetExercise(99));
    // Alex fits both lists and Tom the male one, which makes two names and one.
    EXPECT_EQ(tables.personFirstNamesMale.Size(), 2u);
    EXPECT_EQ(tables.personFirstNamesFemale.Size(), 1u);
    EXPECT_EQ(tables.dailyBonusBoxes[1].rewards.size(), 1u);
    EXPECT_EQ(tables.dailyBonusDays[0].GetRandomBox()->rewards.size(), 1u);
    // A box of -1 means none, so a caller must expect an empty result.
    EXPECT_FALSE(tables.dailyBonusDays[2].GetRandomBox());
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("day 3 of level 4 has no box"), HasSubstr("has an exercise 99")));

    // Filling again into the same object must replace the rows and their links, not add to them.
    configured.Fill(tables);
    EXPECT_EQ(tables.dailyBonusBoxes[1].rewards.size(), 1u) << "nothing doubles when the game starts anew";
}

}
