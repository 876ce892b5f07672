/*
 * Ties the members of the catalogue's rows to the field names that records use, and turns the
 * amounts of a pack into currencies. Each Describe pairs a string with a member, and the two may
 * differ: a member can be renamed freely, but a changed string no longer matches the data.
 */
#include "game/shop/catalog/ShopTables.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void EquipDecorShopConfig::Describe(RecordType& record) {
    record.Field("id", &EquipDecorShopConfig::id);
    record.Field("name", &EquipDecorShopConfig::name);
    record.Field("mesh_prefab", &EquipDecorShopConfig::mesh);
    // The member is optional, so a row without a price can be told from one with a default price.
    record.Field("price", &EquipDecorShopConfig::priceConfig);
    record.Field("multiprice", &EquipDecorShopConfig::multiPriceConfigs);
}

void InteriorShopConfig::Describe(RecordType& record) {
    record.Field("id", &InteriorShopConfig::id);
    record.Field("inherit", &InteriorShopConfig::inheritFromDefaultShop);
    record.Field("price", &InteriorShopConfig::priceConfig);
    record.Field("level", &InteriorShopConfig::level);
}

void BankItemConfig::Describe(RecordType& record) {
    record.Field("id", &BankItemConfig::id);
    record.Field("name", &BankItemConfig::name);
    record.Field("coins", &BankItemConfig::coins);
    record.Field("bucks", &BankItemConfig::bucks);
    record.Field("skipIts", &BankItemConfig::skipIts);
    record.Field("iapId", &BankItemConfig::iapProductId);
    record.Field("price", &BankItemConfig::priceConfig);
    // Kept as plain text; this mapping doesn't check it against BankBadgeType.
    record.Field("badge", &BankItemConfig::badge);
    record.Field("percent", &BankItemConfig::percent);
}

// Amounts of zero or less are left out and the order is fixed: 500 coins, 0 bucks and 2 skipIts
// give two entries, coins first. A pack without amounts gives an empty list.
std::vector<Currency> BankItemConfig::Values() const {
    std::vector<Currency> values;
    for (const Currency& value : {Currency(Coins(coins)), Currency(RavUrora(bucks)), Currency(SkipIts(skipIts))})
        if (value.amount > 0) values.push_back(value);
    return values;
}

void BankShopConfig::Describe(RecordType& record) {
    record.Field("oneTimeOfferCoefficient", &BankShopConfig::oneTimeOfferCoefficient);
}

void IAPEntryData::Describe(RecordType& record) {
    record.Field("market_id", &IAPEntryData::marketId);
    record.Field("product_type", &IAPEntryData::productType);
    record.Field("active", &IAPEntryData::active);
    record.Field("default_cost", &IAPEntryData::defaultCost);
}

}
