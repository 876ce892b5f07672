/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/player/economy/CommodityType.h"
#include "game/player/economy/Cost.h"
#include "game/player/economy/ItemPrice.h"
#include "game/player/storage/IStorage.h"
#include "platform/analytics/SpendingInfo.h"

#include <functional>
#include <optional>

namespace Quillfen::Liftora {

/* A storage that holds nothing and refuses whatever would change it. Both classes below take all
   their answers from here. */
class EmptyStorage : public IStorage {
public:
    const Amounts& Storables() const override { return nothing_; }
    int GetCommodityCount(CommodityType) const override { return 0; }
    int CountTotal() const override { return 0; }
    int Capacity() const override { return 0; }
    int CapacityAvailable() const override { return 0; }
    float CapacityRatio() const override { return 0; }
    /* Not full, and yet CanCollect says no: a caller that asks only this one would expect room. */
    bool IsFull() const override { return false; }
    bool CanCollect() const override { return false; }
    void SetOverCapActivator(std::function<bool()>) override {}
    bool CanAcceptCommoditiesCompletely(const Amounts&) const override { return false; }
    bool AddCommodities(CommodityType, int, bool, const SpendingInfo&) override { return false; }
    bool CanSpendCommodities(const Amounts&) const override { return false; }
    bool SpendCommodities(CommodityType, const SpendingInfo&, int, bool, bool) override { return false; }
    /* With nothing in stock, all that is required is lacking: asked for 3 saws, it returns 3 saws.
       An empty demand gives an empty shortage, while CanSpendCommodities still says no. */
    Amounts GetCommoditiesShortage(const Amounts& required) const override { return required; }
    /* The price is 0 and the list of lacking things is not written to, so the shortage has to be
       asked for separately. */
    int GetExtraBucksPrice(const ItemPrice&, Amounts*, bool) const override { return 0; }
    int ExpandLevel() const override { return 0; }
    bool CanUpgrade() const override { return false; }
    int CapacityNext() const override { return 0; }
    std::optional<Cost> CapacityUpgradeCost() const override { return std::nullopt; }
    std::pair<ItemPrice, SpendingInfo> GetNextExpansionPrice() const override { return {}; }
    bool BuyNextUpgrade(int) override { return false; }

private:
    /* Kept as a member because Storables returns a reference to it. */
    Amounts nothing_;
};

/* Bears the same name in the same namespace as the class in Storage.h, so a source file can
   include only one of the two headers, and a program may not mix the two definitions. */
class Storage : public LogicComponent, public EmptyStorage {};
class StorageStub : public Object, public EmptyStorage {};

}
