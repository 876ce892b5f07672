/*
 * Keeps the player's commodities and the level of his storage in data_, and measures both against
 * the tables of StorageDataConfig. AddCommodities and SpendCommodities work alike: they note the
 * old count in cachedWallet, change the map, report the gain or loss, and leave saving and
 * announcing to OnCountChanged. The level is an index into the capacity rows, so upgrading raises
 * the index and the room follows from the table. The wallet is asked only when a lack is to be
 * priced.
 */
#include "game/player/storage/Storage.h"

#include "game/core/framework/Debug.h"
#include "game/core/util/ClampedSum.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/KnownCommodities.h"
#include "game/player/economy/PriceOfGap.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/storage/StorageDataConfig.h"
#include "game/player/storage/StorageEvents.h"
#include "game/player/storage/StorageSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
const auto& AcceptedKinds() { return StorageDataConfig::Instance().storageBalance.resources; }
const std::vector<StorageCapacity>& CapacityRows() { return StorageDataConfig::Instance().storageCapacity; }
}

void StorageSaveModel::Describe(RecordType& record) {
    record.Field("resources", &StorageSaveModel::resources).As<KnownCommodities>();
    record.Field("capacityIdx", &StorageSaveModel::capacityIdx);
    record.Keep(&StorageSaveModel::unread);
}

// Puts a loaded save in order. Entries below 1 are dropped, so that a kind in the map is one the
// player has.
bool Storage::Deserialize(StorageSaveModel save) {
    data_ = std::move(save);
    data_.resources.RemoveWhere([](CommodityType, int count) { return count < 1; });
    // A negative index would turn into a huge one when made unsigned, and Capacity would then take
    // the last row.
    if (data_.capacityIdx < 0) {
        Debug::LogError("storage capacityIdx < 0");
        data_.capacityIdx = 0;
    }
    return true;
}

// Kinds that the balance does not accept stay in the save but take up no room.
int Storage::CountTotal() const {
    int total = 0;
    for (const auto& [kind, count] : data_.resources)
        if (AcceptedKinds().Has(kind)) total = ClampedSum(total, count);
    return total;
}

int Storage::Capacity() const {
    if (CapacityRows().empty()) return 0;
    // An index past the end takes the last row: with 5 rows, 7 reads row 4. A table that has
    // become shorter thus does no harm to a save.
    return CapacityRows()[std::min<size_t>(data_.capacityIdx, CapacityRows().size() - 1)].capacity;
}

float Storage::CapacityRatio() const {
    if (Capacity() <= 0) {
        Debug::LogError("Storage capacity can't be zero");
        return 1;
    }
    // Held at 1 because forced additions can overfill the storage: 120 things in room for 100
    // would give 1.2.
    return std::min(static_cast<float>(CountTotal()) / static_cast<float>(Capacity()), 1.f);
}

// It is all or nothing: one kind that is not accepted refuses the whole set. With 45 things in
// room for 50, a set of 3 and 2 passes and a set of 3 and 3 does not.
bool Storage::CanAcceptCommoditiesCompletely(const Amounts& required) const {
    if (required.IsEmpty()) return true;
    int sum = 0;
    for (const auto& [kind, count] : required) {
        if (!AcceptedKinds().Has(kind)) {
            Debug::LogWarning(
                "Cannot accept resource to storage: {0}, balance data inavailable or resource is disabled.", kind.Id());
            return false;
        }
        sum = ClampedSum(sum, count);
    }
    return Capacity() - CountTotal() >= sum;
}

bool Storage::AddCommodities(CommodityType kind, int value, bool force, const SpendingInfo& info) {
    if (value <= 0) return true;
    const auto* const balance = AcceptedKinds().Find(kind);
    if (!balance) {
        Debug::LogError(
            "Trying to add wrong resource to storage: {0}.Balance data not available or resource is disabled.",
            kind.Id());
        return false;
    }
    const int held = cachedWallet->lastCachedTotalAmount = GetCommodityCount(kind);
    // Asks only whether things may go in, not whether the whole value fits, so the storage can end
    // up above its capacity. Callers that need an exact fit ask CanAcceptCommoditiesCompletely
    // first.
    if (!force && !CanCollect()) return false;

    data_.resources.Set(kind, ClampedSum(held, value));
    userGainedSomething->Dispatch({balance->category, value, info});
    OnCountChanged();
    return true;
}

bool Storage::SpendCommodities(CommodityType kind, const SpendingInfo& info, int count, bool force,
                               bool buyWithConvertion) {
    const int held = cachedWallet->lastCachedTotalAmount = GetCommodityCount(kind);
    // With none held, a purchase by conversion is still reported as spent, but nothing changes in
    // the storage and the result is false.
    if (held == 0) {
        if (buyWithConvertion) userSpentSomething->Dispatch({"GameRes", count, info});
        return false;
    }
    // A negative count is refused even with force, as subtracting it would add things.
    if (count < 0 || (held < count && !force)) return false;

    // With 3 held and 5 asked for by force, all 3 go. The entry is removed rather than set to 0,
    // which keeps the map free of empty kinds.
    if (held > count)
        data_.resources.Set(kind, held - count);
    else
        data_.resources.Remove(kind);
    userSpentSomething->Dispatch({"GameRes", count, info});
    OnCountChanged();
    return true;
}

// Called after data_ has changed, since the event carries the new total, capacity and ratio.
void Storage::OnCountChanged() {
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    StorageUpdatedEvent::Send(CountTotal(), Capacity(), CapacityRatio());
    storageUpdated->Dispatch();
}

// Holds only what is lacking: 5 required and 2 held give 3, while a kind with enough gets no
// entry.
IStorage::Amounts Storage::GetCommoditiesShortage(const Amounts& required) const {
    Amounts shortage;
    for (const auto& [kind, count] : required)
        if (const int held = GetCommodityCount(kind); held < count) shortage.Set(kind, count - held);
    return shortage;
}

// Gathers the lack into one price and has PriceOfGap turn it into RavUrora. For 5 of a kind with 2
// held and 100 coins with 40 held, the gap is 3 things and 60 coins, or just the 3 things without
// includeCoins. Only resources are written to `lacking`.
int Storage::GetExtraBucksPrice(const ItemPrice& price, Amounts* lacking, bool includeCoins) const {
    ItemPrice gap;
    for (const auto& [kind, lack] : GetCommoditiesShortage(AmountsOf(price.resources))) {
        gap.resources.push_back({kind, lack});
        if (lacking) lacking->Set(kind, lack);
    }
    for (const auto& [type, amount] : price.currencies) {
        const int held = wallet->GetAmountOf(type);
        if (held < amount && (includeCoins || type != CurrencyType::Coins))
            gap.currencies.push_back({type, ClampedSum(amount, -held)});
    }
    const int ownBucks = price.IsBucksOnly() ? price.AmountOf(CurrencyType::RavUrora) : 0;
    return ClampedSum(ownBucks, PriceOfGap(gap, GemRounding::Up));
}

IStorage::Amounts IStorage::AmountsOf(const std::vector<Commodity>& resources) {
    Amounts amounts;
    // A kind may be listed more than once, so its amounts are added up: 2 and 3 give 5, where a
    // plain Set would keep the 3.
    for (const auto& [kind, amount] : resources) amounts.Set(kind, ClampedSum(amounts.Get(kind, 0), amount));
    return amounts;
}

// One is added to the index rather than taken from the size, which would wrap around for an empty
// table. With 5 rows, index 4 is the top.
bool Storage::CanUpgrade() const { return static_cast<size_t>(data_.capacityIdx) + 1 < CapacityRows().size(); }

int Storage::CapacityNext() const { return CanUpgrade() ? CapacityRows()[data_.capacityIdx + 1].capacity : 0; }

std::optional<Cost> Storage::CapacityUpgradeCost() const {
    if (!CanUpgrade()) return std::nullopt;
    return CapacityRows()[data_.capacityIdx + 1].CreateCost();
}

std::pair<ItemPrice, SpendingInfo> Storage::GetNextExpansionPrice() const {
    // At the top level this is the price of an empty Cost, so it does not tell whether an upgrade
    // is left; CanUpgrade does.
    return {CapacityUpgradeCost().value_or(Cost()).ToItemPrice(), {"Storage", "Expand"}};
}

bool Storage::BuyNextUpgrade(int currentPlayerLevel) {
    if (!CanUpgrade()) {
        Debug::LogError("Can't upgrade storage");
        return false;
    }
    ++data_.capacityIdx;
    // Reports the level just reached: the first upgrade from index 0 sends 1.
    analytics->GameEvent("Storage Expand", {{"Level", currentPlayerLevel}, {"Expand level", data_.capacityIdx}});
    // No count has changed, but capacity and ratio have, and the new level must be saved.
    OnCountChanged();
    return true;
}

}
