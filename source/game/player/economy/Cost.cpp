/*
 * Builds, counts and saves a price made of a type, one value and a map of resources, and converts
 * it to an ItemPrice for payment. The type decides which parts count: the value or the resources
 * may be filled and still be ignored. Code that reads the fields directly must therefore look at
 * the type first.
 */
#include "game/player/economy/Cost.h"

#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

Cost::Cost(std::string_view kind, int value, int level) {
    // Any other kind leaves the defaults in place: type None, value 0 and level 0, even if a level
    // was given.
    if (kind == "Coins" || kind == "Bucks")
        *this = Cost(kind == "Coins" ? CoinsOnly : BucksOnly, value, level);
    else
        Debug::LogError("Wrong cost type in constructor");
}

void Cost::Describe(RecordType& record) {
    record.Field("type", &Cost::type);
    record.Field("value", &Cost::value);
    record.Field("level", &Cost::level);
    // An id that is not known makes this field fail instead of being dropped, and the record then
    // keeps it in unread.
    record.Field("resources", &Cost::resources).As<KnownCommodities>();
    record.Keep(&Cost::unread);
}

void Cost::AddResource(CommodityType kind, int count) {
    // Adds to what is already there and leaves the type alone, so under CoinsOnly the resource is
    // stored but not charged.
    if (count > 0 && kind.IsActive()) resources.GetOrAdd(kind) += count;
}

int Cost::ResourceCount() const {
    int all = 0;
    for (const auto& [kind, count] : resources)
        if (kind.IsActive()) all += count;
    return all;
}

// The constructor from a kind and a count also puts the count into value. Leaving value out for
// ResourcesOnly keeps 3 bricks at 3, not 6; ResourcesAndCoins with 500 and 3 bricks gives 503.
int Cost::GetAllAmount() const { return (type == ResourcesOnly ? 0 : value) + (HasResources() ? ResourceCount() : 0); }

bool Cost::IsFree() const { return !(HasValue() && value != 0) && !(HasResources() && !resources.IsEmpty()); }

ItemPrice Cost::ToItemPrice() const {
    ItemPrice price;
    if (type == None) return price;
    price.level = level;
    // Only BucksOnly asks for RavUrora; ResourcesAndCoins takes its value in coins. A value of 0
    // still makes an entry, which ItemPrice::IsFree ignores.
    if (HasValue()) price.currencies = {{type == BucksOnly ? CurrencyType::RavUrora : CurrencyType::Coins, value}};
    if (HasResources())
        for (const auto& [kind, count] : resources) price.resources.push_back({kind, count});
    return price;
}

std::optional<CommodityType> Cost::GetCommodityType() const {
    if (resources.IsEmpty()) return std::nullopt;
    return resources.begin()->first;
}

std::string Cost::GetSprite() const {
    if (type == CoinsOnly || type == BucksOnly) return GetIcon();
    if (type == ResourcesOnly && GetCommodityType()) return GetCommodityType()->GetIcon();
    Debug::LogError("Cost : no sprite for this type");
    return {};
}

std::string Cost::ToString() const { return PrintHelper::FormatCurrencyAmount(value); }

}
