/*
 * Checks how money, resources and costs are turned into prices and into one common value, and how
 * currencies and commodities are written and read. Conversion rates and shop prices come from
 * DataTables, which is shared by the whole process. The price tests therefore fill in the tables
 * first and empty them afterwards, while the tests of currencies and commodities do without them.
 */
#include "game/player/economy/Cost.h"

#include "engine/LogLines.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/format/LegacyTypeNames.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Quillfen::Liftora {

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct PricesTest : testing::Test {
    PricesTest() {
        // The rates are those of coins, platinum and SkipIts, in this order: 150 coins are worth
        // 1.5, rounded up to 2, and 3 platinum are worth 6.
        tables.balanceData.costs = {0.01f, 2, 3};
        tables.resourceShop = {{"Expand_01", {4}}, {"Sport_05", {5}}};
        tables.sportResources = {{.id = CommodityType::Kimono, .bucks = 6}};
    }
    // Other tests in the same run would otherwise find these prices.
    ~PricesTest() override {
        tables.balanceData.costs = {};
        tables.resourceShop.Clear();
        tables.sportResources.clear();
    }
    DataTables& tables = DataTables::Instance();
};
}

TEST_F(PricesTest, EverythingHasAValueInRavUroraRoundedUp) {
    const std::pair<Currency, int> cases[] = {
        {Coins(0), 0}, {Coins(100), 1}, {Coins(150), 2}, {Platinum(3), 6}, {SkipIts(2), 6}, {RavUrora(7), 7},
    };
    for (const auto& [money, worth] : cases) EXPECT_EQ(money.ToRavUrora(), worth) << money.amount;

    tables.balanceData.costs.coinsToBucksRate = 0.1f;
    // 0.1f is slightly more than 0.1. Multiplied by 10 in float it rounds to exactly 1, but in
    // double a small rest remains, which rounding up would turn into 2.
    EXPECT_EQ(Coins(10).ToRavUrora(), 1) << "in double precision it would be 2";

    LogLines log;
    ItemPrice price(Coins(10));
    price.resources = {{CommodityType::Brick, 2}, {CommodityType::Kimono, 3}, {CommodityType::Ink, 1}};
    // 10 coins give 1, two bricks at 4 give 8 and three kimonos at 5 give 15. Ink has no price in
    // the tables, so it adds nothing and its id, Storage_03, is logged.
    EXPECT_EQ(price.ToRavUrora(), 1 + 8 + 15);
    // Here the 6 from sportResources counts, and not the 5 from resourceShop that the sum above
    // used.
    EXPECT_EQ(CurrencyExchange::PriceInRavurora(CommodityType::Kimono, 3), 18) << "the sport shop's price";
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Storage_03")));

    constexpr int most = std::numeric_limits<int>::max();
    price.resources = {{CommodityType::Brick, most}};
    // Four times the largest int does not fit. The sum stops at the limit, where an overflow could
    // make it negative.
    EXPECT_EQ(price.ToRavUrora(), most) << "an absurd price does not turn into a gift";
}

TEST_F(PricesTest, CostsBecomePrices) {
    Cost both(Cost::ResourcesAndCoins, 100, 4);
    EXPECT_FALSE(both.IsFree());
    both.AddResource(CommodityType::Brick, 2);
    both.AddResource(CommodityType::Brick, 3);
    both.AddResource(CommodityType::Ink, 0);
    both.AddResource(CommodityType::Unknown, 3);
    // Bricks added twice are one entry of 5, and neither an amount of 0 nor an unknown type leaves
    // a trace: 100 + 5 = 105.
    EXPECT_EQ(both.GetAllAmount(), 105);
    ItemPrice expected(Coins(100), 4);
    expected.resources = {{CommodityType::Brick, 5}};
    EXPECT_EQ(both.ToItemPrice(), expected);
    EXPECT_EQ(both.GetCommodityType(), CommodityType::Brick);
    EXPECT_EQ(Cost("Coins", 12500, 1).ToString(), "12,500");

    EXPECT_TRUE(Cost(Cost::ResourcesAndCoins).IsFree());
    // The kind decides before the amount does: with None, the 5 is ignored and the price is empty.
    EXPECT_TRUE(Cost(Cost::None, 5).IsFree());
    EXPECT_EQ(Cost(Cost::None, 5).ToItemPrice(), ItemPrice());
    EXPECT_TRUE(Cost(Cost::BucksOnly, 5).ToItemPrice().IsBucksOnly());
    EXPECT_TRUE(Cost(CommodityType::Saw, 2).ToItemPrice().IsResourcesOnly());
    // An empty price has no coins either, so it does not pass for one in coins only.
    EXPECT_FALSE(ItemPrice().IsCoinsOnly());
}

TEST(Currencies, AreMadeOfWhatIsMoney) {
    EXPECT_EQ(CurrencyFactory::Create(CurrencyType::RavUrora, 0), RavUrora(0));
    EXPECT_THROW(CurrencyFactory::Create(CurrencyType::Coins, -1), std::invalid_argument);
    // Zero is a valid amount and a negative one is not. Resources are a CurrencyType too, but no
    // money can be made of them.
    EXPECT_THROW(CurrencyFactory::Create(CurrencyType::Resources, 5), std::invalid_argument);
}

TEST(Currencies, AreSavedAsClassesOfTheirOwn) {
    const Serializer saves(Rules::Save);
    const Json saved = saves.Write<Currency>(Coins(5));
    EXPECT_EQ(saved.Write(), R"({"$type":"Quillfen.Liftora.Currencies.Coins, Liftora.Currencies","Amount":5})");
    // A plain Currency takes on the kind named by "$type", so the same variable holds coins first
    // and SkipIts later.
    Currency read;
    saves.Read(saved, read);
    EXPECT_EQ(read, Coins(5));
    // Has to come before the read below, whose "$type" differs in namespace and assembly from the
    // form written above.
    RegisterLegacyTypeNames();
    saves.Read(Json::Parse(R"({"$type": "Quillfen.Liftora.Logic.Currencies.SkipIts, Liftora", "Amount": 2})"), read);
    EXPECT_EQ(read, SkipIts(2));
    EXPECT_THROW(saves.Read(Json::Parse(R"({"$type": "Quillfen.Liftora.Wallet, Liftora"})"), read), JsonError);
}

TEST(CommodityTypes, GoByTheirIds) {
    EXPECT_EQ(CommodityType::AsStorableType("Storage_03"), CommodityType::Ink);
    EXPECT_EQ(CommodityType::AsStorableType("Juice_08"), CommodityType::HormoneHelper);
    EXPECT_EQ(CommodityType::AsStorableType("Expand_04"), CommodityType::Drill);
    EXPECT_EQ(CommodityType::GetUsingName("Pelota").Id(), "Sport_09");
    Map<CommodityType, int> amounts;
    ReadJson(Json::Parse(R"({"Fruit_01": 2, "Moon": 1})"), amounts);
    // An unknown id does not make the reading fail. Its amount is kept under "None".
    EXPECT_EQ(WriteJson(amounts).Write(), R"({"Fruit_01":2,"None":1})");
    EXPECT_FALSE(CommodityType::AsStorableType("Moon").IsActive());
}

}
