/*  A shelf of a shop window: it knows which of a shop's items stand on it, and makes their cards.  */
#pragma once

#include "game/core/localization/Loc.h"
#include "game/shop/catalog/Shop.h"
#include "game/shop/catalog/view/ShopItemViewModels.h"

namespace Quillfen::Liftora {

class ShopCategoryViewModel : public Object {
public:
    using Cards = std::vector<Shared<ShopItemViewModel>>;

    Property<bool> hasUpdates{this, "HasUpdates"}; /* it holds items that the player has not seen */
    Property<bool> isLocked{this, "IsLocked"};

    ShopItemType Type() const { return type_; }
    std::string WindowTitle() const { return Loc::Get(titleKey_); }
    /*  New cards, in the shop's order. They have no services yet.  */
    virtual Cards GetItems(const Shop& shop, const ShoppingProvider& shops) const = 0;

protected:
    ShopCategoryViewModel(ShopItemType type, std::string titleKey)
        : type_(type)
        , titleKey_(std::move(titleKey)) {}

private:
    ShopItemType type_;
    std::string titleKey_;
};

template <class Item, class Card> class ShopCategoryOf : public ShopCategoryViewModel {
public:
    ShopCategoryOf(ShopItemType type, std::string titleKey)
        : ShopCategoryViewModel(type, std::move(titleKey)) {}

    Cards GetItems(const Shop& shop, const ShoppingProvider& shops) const override {
        Cards cards;
        for (Item* const item : shop.GetItems<Item>()) {
            const Shared<Card> card = MakeShared<Card>();
            card->Show(*item, shops);
            cards.push_back(card);
        }
        return cards;
    }
};

}
