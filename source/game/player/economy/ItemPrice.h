/*  What something costs: money, things from the storage, or both. Lists of the shops are read into it:

        {"currencies": {"Coins": 250}, "resources": {"Expand_01": 2}, "level": 4}  */
#pragma once

#include "game/player/economy/CommodityType.h"
#include "game/player/economy/Currency.h"

#include <vector>

namespace Quillfen::Liftora {

struct ItemPrice {
    std::vector<Currency> currencies;
    std::vector<Commodity> resources;
    int level = 0; /* the player's, from which on it is sold */

    ItemPrice() = default;
    explicit ItemPrice(Currency currency, int level = 0)
        : currencies{currency}
        , level(level) {}
    /*  What a view shows before it has a price.  */
    static ItemPrice Default() { return ItemPrice(Coins(1)); }
    static void Describe(RecordType& record);

    bool IsFree() const;
    bool IsCoinsOnly() const { return IsOnly(CurrencyType::Coins); }
    bool IsBucksOnly() const { return IsOnly(CurrencyType::RavUrora); }
    bool IsResourcesOnly() const { return currencies.empty() && !resources.empty(); }
    /*  Nothing of a currency that it does not ask for.  */
    int AmountOf(CurrencyType type) const;
    /*  All of it, paid in RavUrora.  */
    int ToRavUrora() const;
    bool operator==(const ItemPrice&) const = default;

private:
    bool IsOnly(CurrencyType type) const;
};

/*  What things are worth in RavUrora, with which a player may pay for whatever he lacks.  */
class CurrencyExchange {
public:
    /*  The price of one unit in the resource shop; 0, and an error in the log, if it has none.  */
    static int PriceInRavurora(CommodityType kind);
    /*  The sport shop's price holds if it sells the resource, else that of the resource shop.  */
    static int PriceInRavurora(CommodityType kind, int amount);
    static int CoinsToRavUrora(int coins) { return Coins(coins).ToRavUrora(); }
};

}
