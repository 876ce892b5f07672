/*
 * Works out what the next copy of an item costs and whether the player's level allows it. GetLock
 * builds on Price, so the level that counts is that of the price now in force.
 */
#include "game/shop/catalog/ShopItem.h"

#include "game/core/localization/Loc.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/shop/catalog/ShopTables.h"
#include "game/shop/catalog/ShoppingProvider.h"

namespace Quillfen::Liftora {

namespace {
ItemPrice SoldFromLevel(ItemPrice price, int level) {
    price.level = level;
    return price;
}

std::vector<ItemPrice> SoldFromLevel(std::vector<ItemPrice> prices, int level) {
    for (ItemPrice& price : prices) price.level = level;
    return prices;
}
}

std::string ShopItem::LocalName() const { return Loc::Get(Name()); }

std::optional<ItemPrice> ShopItem::Price() const {
    if (multiPrice_.empty()) return price_;
    const int owned = shoppingProvider_->EquipmentManager().GetEquipmentsCount({.estateTypeID = id_});
    // With three prices, a player who owns 0, 1 or 5 pieces gets index 0, 1 or 2. An empty list
    // has returned above; here its size() - 1 would wrap round.
    return multiPrice_[std::min(static_cast<size_t>(owned), multiPrice_.size() - 1)];
}

Lock ShopItem::GetLock() const {
    const std::optional<ItemPrice> price = Price();
    // No price means no lock, and a player exactly at the price's level may buy.
    return price && shoppingProvider_->PlayerLevel() < price->level ? LevelLock(price->level) : NoLock();
}

// A row without a price gets a default ItemPrice, so that it still carries the level which GetLock
// compares.
EstateShopItem::EstateShopItem(const EquipDecorShopConfig& row, const EstateType& estate)
    : ShopItem(row.id, row.name, SoldFromLevel(row.priceConfig.value_or(ItemPrice()), estate.levelRequirement),
               SoldFromLevel(row.multiPriceConfigs, estate.levelRequirement))
    , estate_(&estate)
    , meshPrefab_(row.mesh) {}

}
