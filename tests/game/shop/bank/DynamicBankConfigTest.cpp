/*
 * Checks that a bank item stands for either money or a resource, and that its type can be read
 * from JSON by name or by number.
 */
#include "game/shop/bank/DynamicBankConfig.h"

#include "engine/records/RecordType.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

TEST(DynamicBankOptionalItem, IsEitherMoneyOrAResource) {
    for (const auto& [name, number] : EnumerationOf<OptionalItemType>().Members()) {
        const DynamicBankOptionalItem item{1, static_cast<OptionalItemType>(number)};
        // Unequal booleans mean that exactly one of the two holds.
        EXPECT_NE(IsMoney(item.GetCurrency()), item.GetCommodity().IsActive()) << name;
    }
    std::vector<DynamicBankOptionalItem> items;
    ReadJson(Json::Parse(R"([{"OptionalItemType": "SkipIts"}, {"OptionalItemType": 13}])"), items);
    EXPECT_EQ(items[0].GetCurrency(), CurrencyType::SkipIts);
    EXPECT_EQ(items[1].GetCommodity(), CommodityType::Apple);
}

}
