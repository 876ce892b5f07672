/*  The warehouse: counts the player's things, limits them by a capacity that grows in levels, and
    saves them. The tables are read at every question. A friend's gym has the stub, in which nothing
    fits and nothing can be afforded.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/player/storage/IStorage.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ICachedWallet;
class IWallet;
namespace Signals {
class StorageUpdatedSignal;
class UserGainedSomething;
class UserSpentSomething;
}

struct StorageSaveModel {
    static constexpr std::string_view SaveComponent = "Storage";
    /* A kind that has no entry counts as 0, since GetCommodityCount reads it with 0 as the
       fallback. */
    IStorage::Amounts resources;
    /* The level of the warehouse, starting at 0; ExpandLevel hands it out as it is. */
    int capacityIdx = 0;
    Unread unread; /* things that only another version of the game knows */
    static void Describe(RecordType& record);
};

class Storage : public LogicComponent, public IStorage, public IPersistentOf<StorageSaveModel> {
public:
    /* A reference to the live amounts, not a copy. Whoever wants to strike things off while going
       through them takes a copy first, as StorageWindowViewModel::UpdateItems does. */
    const Amounts& Storables() const override { return data_.resources; }
    int GetCommodityCount(CommodityType kind) const override { return data_.resources.Get(kind, 0); }
    int CountTotal() const override;

    int Capacity() const override;
    /* The total may lie above the capacity, and then the room is 0 rather than negative: with a
       capacity of 50 and 53 things, 50 - 53 = -3 becomes 0. */
    int CapacityAvailable() const override { return std::max(Capacity() - CountTotal(), 0); }
    float CapacityRatio() const override;
    /* More than the capacity is full as well, so the test is not for equality. */
    bool IsFull() const override { return CountTotal() >= Capacity(); }
    /* The activator is asked only when the storage is full. It is tested first, because calling an
       empty std::function throws; without one, full simply means no. */
    bool CanCollect() const override { return !IsFull() || (overCapActivator_ && overCapActivator_()); }
    void SetOverCapActivator(std::function<bool()> activator) override { overCapActivator_ = std::move(activator); }

    bool CanAcceptCommoditiesCompletely(const Amounts& required) const override;
    bool AddCommodities(CommodityType kind, int value, bool force, const SpendingInfo& info) override;
    /* Rests wholly on GetCommoditiesShortage, so the two cannot disagree: one missing thing is
       enough for a no. */
    bool CanSpendCommodities(const Amounts& required) const override {
        return GetCommoditiesShortage(required).IsEmpty();
    }
    bool SpendCommodities(CommodityType kind, const SpendingInfo& info, int count, bool force,
                          bool buyWithConvertion) override;
    Amounts GetCommoditiesShortage(const Amounts& required) const override;
    int GetExtraBucksPrice(const ItemPrice& price, Amounts* lacking, bool includeCoins) const override;

    int ExpandLevel() const override { return data_.capacityIdx; }
    bool CanUpgrade() const override;
    int CapacityNext() const override;
    std::optional<Cost> CapacityUpgradeCost() const override;
    std::pair<ItemPrice, SpendingInfo> GetNextExpansionPrice() const override;
    bool BuyNextUpgrade(int currentPlayerLevel) override;

    /* The copy takes the unread things along with the known ones, so that they go back into the
       save. */
    StorageSaveModel Serialize() override { return data_; }
    bool Deserialize(StorageSaveModel save) override;
    /* Starts over with no things and level 0. The activator is not part of the record and stays. */
    void InitDefaultData() override { data_ = {}; }
    /* Nothing is left to do after loading; co_return is what makes this a coroutine that yields a
       finished Task. */
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    void OnCountChanged();

    Inject<IAnalytics> analytics{this};
    Inject<IWallet> wallet{this};
    Inject<ICachedWallet> cachedWallet{this};
    Inject<Signals::StorageUpdatedSignal> storageUpdated{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
    Inject<Signals::UserSpentSomething> userSpentSomething{this};

    StorageSaveModel data_;
    /* Empty until SetOverCapActivator is called, and never saved. */
    std::function<bool()> overCapActivator_;
};

class StorageStub : public Object, public IStorage {
public:
    const Amounts& Storables() const override { return nothing_; }
    int GetCommodityCount(CommodityType) const override { return 0; }
    int CountTotal() const override { return 0; }
    int Capacity() const override { return 0; }
    int CapacityAvailable() const override { return 0; }
    float CapacityRatio() const override { return 0; }
    /* By the rule of Storage, 0 of 0 would be full; here the answer is no. That nothing goes in is
       told by CanCollect and AddCommodities. */
    bool IsFull() const override { return false; }
    bool CanCollect() const override { return false; }
    void SetOverCapActivator(std::function<bool()>) override {}
    bool CanAcceptCommoditiesCompletely(const Amounts&) const override { return false; }
    bool AddCommodities(CommodityType, int, bool, const SpendingInfo&) override { return false; }
    bool CanSpendCommodities(const Amounts&) const override { return false; }
    bool SpendCommodities(CommodityType, const SpendingInfo&, int, bool, bool) override { return false; }
    /* Nothing is listed as lacking although CanSpendCommodities says no, so here the one does not
       follow from the other as it does in Storage. */
    Amounts GetCommoditiesShortage(const Amounts&) const override { return {}; }
    /* The same high price for whatever is asked; the list of lacking things is left as the caller
       passed it. */
    int GetExtraBucksPrice(const ItemPrice&, Amounts*, bool) const override { return unaffordable; }
    int ExpandLevel() const override { return 0; }
    bool CanUpgrade() const override { return false; }
    int CapacityNext() const override { return 0; }
    std::optional<Cost> CapacityUpgradeCost() const override { return std::nullopt; }
    /* The price of 0 coins is no gift: CanUpgrade and BuyNextUpgrade both refuse. */
    std::pair<ItemPrice, SpendingInfo> GetNextExpansionPrice() const override { return {ItemPrice(Coins(0)), {}}; }
    bool BuyNextUpgrade(int) override { return false; }

private:
    static constexpr int unaffordable = 10000;
    /* Storables returns a reference, so there has to be an empty map that lives as long as the
       stub. */
    Amounts nothing_;
};

}
