/*  The items that every shop sells for game money: machines, decor, and the paints of floors and walls.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/shop/catalog/ShopItem.h"

namespace Quillfen::Liftora {

class IRoomManager;

class EquipShopItem : public EstateShopItem {
public:
    EquipShopItem(const EquipDecorShopConfig& row, const EstateType& estate)
        : EstateShopItem(row, estate) {}
    ShopItemType Type() const override { return ShopItemType::Equipment; }
    std::string Category() const override { return "Equipment"; }
    Lock GetLock() const override;

    /*  The size that the club must reach for one more; 0 if it is large enough, -1 if there cannot be another.  */
    int RequiredSize() const;
    int TrainerLevel() const { return Estate().trainerLevelRequirement; }

private:
    Inject<IRoomManager> roomManager{this};
};

class DecorShopItem : public EstateShopItem {
public:
    DecorShopItem(const EquipDecorShopConfig& row, const EstateType& estate)
        : EstateShopItem(row, estate) {}
    ShopItemType Type() const override { return ShopItemType::Decor; }
    std::string Category() const override { return "Decor"; }

    int Style() const { return Estate().style; }
};

/*  A paint, which is bought once and can be used for ever.  */
class InteriorShopItem : public ShopItem {
public:
    ShopItemType Type() const override { return ShopItemType::Floor; }
    bool AvailableToBuy() const override { return !AlreadyBought(); }
    virtual bool AlreadyBought() const = 0;
    /*  A floor and a wall of the same id share this mark.  */
    bool IsNew() const;
    virtual bool ShowWallPreview() const { return false; }
    /*  The name of its picture.  */
    virtual std::string GetSprite() const = 0;

protected:
    using ShopItem::ShopItem;
};

class FloorShopItem : public InteriorShopItem {
public:
    FloorShopItem(int id, std::optional<ItemPrice> price)
        : InteriorShopItem(id, Format("Floor#{0}", id), std::move(price)) {}
    std::string Category() const override { return "Floors"; }
    bool AlreadyBought() const override;
    std::string GetSprite() const override;
    void OnItemBought() override;
};

class WallShopItem : public InteriorShopItem {
public:
    WallShopItem(int id, std::optional<ItemPrice> price)
        : InteriorShopItem(id, Format("Wall#{0}", id), std::move(price)) {}
    std::string Category() const override { return "Walls"; }
    bool AlreadyBought() const override;
    bool ShowWallPreview() const override { return true; }
    std::string GetSprite() const override;
    void OnItemBought() override;
};

}
