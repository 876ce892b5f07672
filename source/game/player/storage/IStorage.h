/*  The player's things: what he has of each kind, and how much there is room for.  */
#pragma once

#include "game/player/economy/Cost.h"
#include "platform/analytics/SpendingInfo.h"

#include <functional>
#include <optional>
#include <utility>

namespace Quillfen::Liftora {

class IStorage {
public:
    using Amounts = Map<CommodityType, int>;
    virtual ~IStorage() = default;
    static Amounts AmountsOf(const std::vector<Commodity>& resources);

    virtual const Amounts& Storables() const = 0;
    virtual int GetCommodityCount(CommodityType kind) const = 0;
    virtual int CountTotal() const = 0;

    // Room.
    virtual int Capacity() const = 0;
    virtual int CapacityAvailable() const = 0;
    /*  The ratio is from 0 to 1.  */
    virtual float CapacityRatio() const = 0;
    virtual bool IsFull() const = 0;
    /*  True if it is not full, or the activator lets things in all the same.  */
    virtual bool CanCollect() const = 0;
    virtual void SetOverCapActivator(std::function<bool()> activator) = 0;

    // Things come and go.
    virtual bool CanAcceptCommoditiesCompletely(const Amounts& required) const = 0;
    /*  With force the things also go into a full storage.  */
    virtual bool AddCommodities(CommodityType kind, int value, bool force, const SpendingInfo& info) = 0;
    virtual bool CanSpendCommodities(const Amounts& required) const = 0; /* Nothing shipped uses it yet. */
    /*  With force it takes as many as there are. With conversion the rest has been paid in RavUrora.  */
    virtual bool SpendCommodities(CommodityType kind, const SpendingInfo& info, int count, bool force = false,
                                  bool buyWithConvertion = false) = 0;
    virtual Amounts GetCommoditiesShortage(const Amounts& required) const = 0;
    /*  What the player lacks for a price, in RavUrora. The resources among it are added to the list, if one is
        given.  */
    virtual int GetExtraBucksPrice(const ItemPrice& price, Amounts* lacking, bool includeCoins) const = 0;

    // Levels.
    virtual int ExpandLevel() const = 0;
    virtual bool CanUpgrade() const = 0;
    virtual int CapacityNext() const = 0;
    /*  None at the last level.  */
    virtual std::optional<Cost> CapacityUpgradeCost() const = 0;
    /*  The price of the next level as it is paid and reported.  */
    virtual std::pair<ItemPrice, SpendingInfo> GetNextExpansionPrice() const = 0;
    /*  Raises the storage by one level; the caller has already taken the price. False if it is at the top.  */
    virtual bool BuyNextUpgrade(int currentPlayerLevel) = 0;
};

}
