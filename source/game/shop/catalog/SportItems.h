/*  What the shops sell for the sport club: its machines, which have fixed places, and the supplies that its exercises
    use up. After each unit of a supply the player must wait for the next, or skip the wait.  */
#pragma once

#include "game/player/skip/SkippableWait.h"
#include "game/shop/catalog/ShopItem.h"

namespace Quillfen::Liftora {

class IDateTime;
class IRoomManager;
class IStorage;
class TimerFloat;
struct SportEquipConfig;
struct SportResourceConfig;

class SportEquipShopItem : public EstateShopItem {
public:
    SportEquipShopItem(const SportEquipConfig& row, const EstateType& estate);
    ShopItemType Type() const override { return ShopItemType::SportEquipment; }
    std::string Category() const override { return "SportEquipment"; }
    Lock GetLock() const override;

    /*  How many the player owns.  */
    int Count() const;
    bool CanPlaceMore() const;

private:
    Inject<IRoomManager> roomManager{this};
    int requiredUpgradeLevel_;
};

class SportResourceShopItem : public SkippableWait<ShopItem> {
public:
    explicit SportResourceShopItem(const SportResourceConfig& row);
    ShopItemType Type() const override { return ShopItemType::SportResources; }
    std::string Category() const override { return "SportResources"; }
    std::string Name() const override { return commodityType.Name(); }
    std::string LocalName() const override { return Name(); }
    Lock GetLock() const override;
    /*  Begins the wait.  */
    void OnItemBought() override;

    /*  How many lie in the storage.  */
    int Count() const;
    /*  Null when no wait runs.  */
    TimerFloat* Timer() const;

    DateTime EndTime() const override;
    float TotalTime() const override;
    float TimeLeft() const override;
    std::string SkipContextTag() const override { return std::string(commodityType.Id()); }

    const CommodityType commodityType;

private:
    SharedSkipSettings UsualSkipSettings() const override;
    void EndWait() override;
    void ShortenWait(float seconds) override;

    Inject<IRoomManager> roomManager{this};
    Inject<IDateTime> dateTime{this};
    Inject<IStorage> storage{this};
};

}
