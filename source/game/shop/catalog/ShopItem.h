/*  An entry of a shop's catalogue. It keeps no state: its price and its lock are worked out anew whenever they are
    asked for, which can be done once its shop is prepared.  */
#pragma once

#include "game/gym/equipment/EstateType.h"
#include "game/shop/catalog/Lock.h"
#include "game/shop/catalog/ShopItemType.h"

namespace Quillfen::Liftora {

class ShoppingProvider;
struct EquipDecorShopConfig;

class ShopItem : public Object {
public:
    /*  The id of its kind of piece, its paint, or its row.  */
    int Id() const { return id_; }
    virtual ShopItemType Type() const = 0;
    /*  Names the kind in reports.  */
    virtual std::string Category() const = 0;
    /*  The key of its name, and the name in the player's language.  */
    virtual std::string Name() const { return name_; }
    virtual std::string LocalName() const;

    /*  The price of the next copy. None for what only real money buys.  */
    std::optional<ItemPrice> Price() const;
    void SetPrice(std::optional<ItemPrice> price) { price_ = std::move(price); }
    /*  The prices of the first copy, the second …; the last one holds from there on. Empty if one price serves all.  */
    const std::vector<ItemPrice>& MultiPrice() const { return multiPrice_; } /* Nothing shipped uses it yet. */
    /*  Unless a kind says otherwise, it is locked below the level of its price.  */
    virtual Lock GetLock() const;

    /*  Whether the cashier sells it, and what follows when it has been paid there.  */
    virtual bool AvailableToBuy() const { return false; }
    virtual void OnItemBought() {}

protected:
    ShopItem(int id, std::string name, std::optional<ItemPrice> price, std::vector<ItemPrice> multiPrice = {})
        : id_(id)
        , name_(std::move(name))
        , price_(std::move(price))
        , multiPrice_(std::move(multiPrice)) {}

    Handle<ShoppingProvider> shoppingProvider_;

private:
    friend class Shop;
    int id_;
    std::string name_;
    std::optional<ItemPrice> price_;
    std::vector<ItemPrice> multiPrice_;
};

/*  An item that puts a piece into a room.  */
class EstateShopItem : public ShopItem {
public:
    const EstateType& Estate() const { return *estate_; }
    /*  The model that the shop shows.  */
    const std::string& MeshPrefab() const { return meshPrefab_; }

protected:
    /*  It is sold from the level of its kind on, whatever the row's prices say.  */
    EstateShopItem(const EquipDecorShopConfig& row, const EstateType& estate);

private:
    Handle<const EstateType> estate_;
    std::string meshPrefab_;
};

}
