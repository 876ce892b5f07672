/*  A pack of the three banks, and the bonus that packs hold until the player's first purchase.  */
#pragma once

#include "game/shop/catalog/ShopTables.h"
#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class IInAppModifierProvider;

/* Packs for sale and gifts share this type; IsFree tells them apart. */
class BankShopItem : public InAppItem {
public:
    /* Without a modifier the pack gives exactly what its row says. */
    explicit BankShopItem(const BankItemConfig& row, const IInAppModifierProvider* modifier = nullptr);
    /*  A gift that stands among the packs.  */
    static Owned<BankShopItem> CreateFreeItem(CurrencyType type, int amount);

    ShopItemType Type() const override { return ShopItemType::Bank; }
    std::string Category() const override { return "Bank"; }
    std::string Icon() const override;
    bool IsFree() const override { return isFree_; }
    /* Worth asking before GetCurrency, whose at(0) throws on a pack without currencies. */
    bool IsValid() const override { return !value_.empty(); }
    std::vector<Currency> Currencies() const override { return value_; }
    void OnItemBought(const StoreProduct& product) override;

    /*  The bank that sells it.  */
    CurrencyType GetCurrency() const { return value_.at(0).type; }
    /*  What it gives without the bonus.  */
    const std::vector<Currency>& OldCurrencies() const { return oldCurrencies_; }
    BankBadgeType Badge() const { return badge_; }
    int Percent() const { return percent_; }

private:
    /* The amounts of the row, and those after the bonus. A later purchase does not change value_;
       the pack has to be built anew for that. */
    std::vector<Currency> oldCurrencies_, value_;
    BankBadgeType badge_ = BankBadgeType::None;
    int percent_, iconId_;
    bool isFree_ = false;
};

/* Lets a pack ask for its bonus without knowing about purchase histories. */
class IInAppModifierProvider {
public:
    virtual ~IInAppModifierProvider() = default;
    /* The list comes by value, so an implementation can alter and return it while the caller's own
       stays as it was. */
    virtual std::vector<Currency> GetModifierCurrency(const BankShopItem& item,
                                                      std::vector<Currency> currentRewards) const = 0;
};

/* Gives the bonus to packs bought with real money; free ones and those with a soft price keep
   their amounts. */
class InAppModifierProvider : public Object, public IInAppModifierProvider {
public:
    std::vector<Currency> GetModifierCurrency(const BankShopItem& item,
                                              std::vector<Currency> currentRewards) const override;

private:
    bool HasBoughtPack() const;

    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
};

}
