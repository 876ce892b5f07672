/*  What is for sale: machines, decor, paints, packs of money, and the products of the store behind them.  */
#pragma once

#include "engine/values/Decimal.h"
#include "game/player/economy/ItemPrice.h"

#include <optional>
#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct EquipDecorShopConfig {
    int id = 0; /* of its EstateType */
    std::string name, mesh;
    std::optional<ItemPrice> priceConfig;
    std::vector<ItemPrice> multiPriceConfigs; /* of the first piece, the second … */
    static void Describe(RecordType& record);
};

/*  The paint of a floor or a wall.  */
struct InteriorShopConfig {
    int id = 0;
    bool inheritFromDefaultShop = false;
    std::optional<ItemPrice> priceConfig;
    int level = 0;
    static void Describe(RecordType& record);
};

enum class BankBadgeType { None, Best, Popular };

struct BankItemConfig {
    int id = 0;
    std::string name;
    int coins = 0, bucks = 0, skipIts = 0;
    std::string iapProductId;
    std::optional<ItemPrice> priceConfig;
    std::string badge; /* a BankBadgeType */
    int percent = 0;
    static void Describe(RecordType& record);

    /*  What it gives.  */
    std::vector<Currency> Values() const;
};

struct BankShopConfig {
    float oneTimeOfferCoefficient = 0;
    static void Describe(RecordType& record);
};

enum class ProductType { Consumable, NonConsumable, Subscription };

/*  A product of the store, for real money.  */
struct IAPEntryData {
    std::string marketId;
    ProductType productType{};
    bool active = false;
    Decimal defaultCost;
    static void Describe(RecordType& record);
};

}
