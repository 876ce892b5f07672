/*
 * Reads and writes shop prices, answers questions about them and converts them to RavUrora. JSON
 * holds the amounts as maps, while the price keeps lists, so two converters translate and refuse
 * bad entries on reading. There are two ways to a worth in RavUrora: ItemPrice::ToRavUrora uses
 * the resource shop alone, while PriceOfGap lets the sport shop's price go first. The two can
 * differ for the same price, so they are not interchangeable.
 */
#include "game/player/economy/ItemPrice.h"

#include "engine/records/RecordType.h"
#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/ClampedSum.h"
#include "game/player/economy/PriceOfGap.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  Lists of amounts, which tables write as maps.  */
struct MoneyByType {
    static void Read(const Json& from, std::vector<Currency>& into, Reading& reading) {
        Map<std::string, int> amounts;
        reading.Read(from, amounts);
        into.clear();
        for (const auto& [name, amount] : amounts) {
            // The keys are read as plain text so that MoneyNamed can refuse a name that is no
            // money, such as "Resources".
            const CurrencyType type = MoneyNamed(name);
            if (amount < 0) Unexpected(amount, "a price of 0 or more");
            into.push_back({type, amount});
        }
    }
    static Json Write(const std::vector<Currency>& value, Writing& writing) {
        Map<CurrencyType, int> amounts;
        for (const auto& [type, amount] : value) amounts.Set(type, amount);
        return writing.Write(amounts);
    }
};

struct ResourcesByType {
    static void Read(const Json& from, std::vector<Commodity>& into, Reading& reading) {
        Map<CommodityType, int> amounts;
        reading.Read(from, amounts);
        into.clear();
        for (const auto& [type, amount] : amounts) {
            if (amount < 0) Unexpected(amount, "a price of 0 or more");
            // AsStorableType gives Unknown for an id it does not know, and IsActive is false for
            // that and for None.
            if (!type.IsActive()) throw JsonError("it asks for a resource that there is not"); // it would be free
            into.push_back({type, amount});
        }
    }
    static Json Write(const std::vector<Commodity>& value, Writing& writing) {
        Map<CommodityType, int> amounts;
        for (const auto& [type, amount] : value) amounts.Set(type, amount);
        return writing.Write(amounts);
    }
};

bool IsNothing(const auto& part) { return part.amount == 0; }
}

void ItemPrice::Describe(RecordType& record) {
    record.Field("currencies", &ItemPrice::currencies).As<MoneyByType>();
    record.Field("resources", &ItemPrice::resources).As<ResourcesByType>();
    record.Field("level", &ItemPrice::level);
}

bool ItemPrice::IsFree() const {
    // A price with no entries is free too, as all_of holds for an empty list. The level plays no
    // part.
    return std::ranges::all_of(currencies, IsNothing<Currency>) && std::ranges::all_of(resources, IsNothing<Commodity>);
}

bool ItemPrice::IsOnly(CurrencyType type) const {
    // Counts entries, not amounts: a single entry of 0 coins is still "coins only", and a second
    // entry, even of 0, is not.
    return resources.empty() && currencies.size() == 1 && currencies[0].type == type;
}

int ItemPrice::AmountOf(CurrencyType type) const {
    const auto found = std::ranges::find(currencies, type, &Currency::type);
    return found == currencies.end() ? 0 : found->amount;
}

/*  All things count at the resource shop's price. PriceOfGap prefers the sport shop's, if that sells them.  */
int ItemPrice::ToRavUrora() const {
    // A double lets the sum pass the range of int without overflow; it becomes an int only at the
    // end. Each currency is rounded up before it is added, so worths of 2.5 and 1.5 make 5, not 4.
    double worth = 0;
    for (const Currency& currency : currencies) worth += currency.ToRavUrora();
    for (const auto& [type, amount] : resources)
        worth += static_cast<double>(amount) * CurrencyExchange::PriceInRavurora(type);
    return HoldWhole(worth);
}

int PriceOfGap(const ItemPrice& gap, GemRounding rounding) {
    // The total goes through ClampedSum at each step. A worth of 2.5 counts as 3 with Up and as 2
    // with CutOff; the rounding mode does not touch resources, whose prices are whole.
    int total = 0;
    for (const Currency& money : gap.currencies)
        total = ClampedSum(total, rounding == GemRounding::Up
                                      ? money.ToRavUrora()
                                      : Truncate(money.BucksExchangeRate() * static_cast<float>(money.amount)));
    for (const auto& [kind, amount] : gap.resources)
        total = ClampedSum(total, CurrencyExchange::PriceInRavurora(kind, amount));
    return total;
}

int CurrencyExchange::PriceInRavurora(CommodityType kind) {
    // The shop's rows are found by id, not by kind. Without a row the resource adds nothing to a
    // total, and the log is the only sign of it.
    if (const ResourceShopInfo* const row = DataTables::Instance().resourceShop.Find(kind.Id())) return row->bucks;
    Debug::LogError("Cost : no price for resource {0}", kind.Id());
    return 0;
}

int CurrencyExchange::PriceInRavurora(CommodityType kind, int amount) {
    const DataTables& tables = DataTables::Instance();
    const auto sold = std::ranges::find(tables.sportResources, kind, &SportResourceConfig::id);
    // With 4 in the sport shop and 5 in the resource shop, three units cost 12 here but 15 in
    // ItemPrice::ToRavUrora. The resource shop is asked only when the sport shop lacks the kind,
    // so no needless error is logged.
    const int unitPrice = sold != tables.sportResources.end() ? sold->bucks : PriceInRavurora(kind);
    // Multiplied as double, since the product of two ints may not fit an int.
    return HoldWhole(static_cast<double>(amount) * unitPrice);
}

}
