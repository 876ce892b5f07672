/*  A shop: a named catalogue of items, built from the balance tables once for each gym.

        for (EquipShopItem* machine : shoppingProvider->GetDefaultShop().GetItems<EquipShopItem>()) …  */
#pragma once

#include "engine/container/Inject.h"
#include "game/shop/catalog/ShopItem.h"

namespace platform {
class IIapStore;
}

namespace Quillfen::Liftora {

class IInAppModifierProvider;
class InAppItem;
class ProteinBankOffer;
struct ShopSaveModel;

class Shop : public Object {
public:
    static constexpr std::string_view Default = "Default", OneTimeOffer = "OneTimeOffer";

    virtual std::string_view Id() const = 0;
    /*  The share of its price that a piece is sold back for.  */
    virtual float SellCoefficient() const = 0; /* Nothing shipped uses it yet. */

    void Prepare(const ShopSaveModel& saveModel);
    const std::vector<Owned<ShopItem>>& Items() const { return items_; }
    /*  Returns the items of a class or derived from it, in the catalogue's order.  */
    template <class T> std::vector<T*> GetItems() const {
        std::vector<T*> found;
        for (const Owned<ShopItem>& item : items_)
            if (T* const wanted = dynamic_cast<T*>(item.get())) found.push_back(wanted);
        return found;
    }

protected:
    virtual void FillItems(const ShopSaveModel& saveModel) = 0;
    std::vector<Owned<ShopItem>> items_;

private:
    Inject<Context> binder{this};
    Inject<ShoppingProvider> shoppingProvider{this};
};

/*  The club's catalogue.  */
class BaseShop : public Shop {
public:
    float SellCoefficient() const override;

protected:
    void FillItems(const ShopSaveModel& saveModel) override;
    virtual const IInAppModifierProvider* PackModifier() const { return nullptr; }

private:
    /*  One that is not valid, or whose product the store does not have, is left out.  */
    void AddPack(Owned<InAppItem> pack);

    Inject<IIapStore> iapStore{this};
    Inject<ProteinBankOffer> proteinBank{this};
};

/*  These two differ in their bank packs only: until the player's first purchase, the packs hold a bonus.  */
class DefaultShop : public BaseShop {
public:
    std::string_view Id() const override { return Default; }
};
class OneTimeOfferShop : public BaseShop {
public:
    std::string_view Id() const override { return OneTimeOffer; }

private:
    const IInAppModifierProvider* PackModifier() const override { return inAppModifierProvider.Get(); }

    Inject<IInAppModifierProvider> inAppModifierProvider{this};
};

}
