/*  Breaking the piggy bank for real money. There is one for each product that a template names.  */
#pragma once

#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class LogicProteinBankOffer;
class ProteinBankOffer;

class ProteinBankOfferInAppItem : public InAppItem {
public:
    /*  The full reward is the most that a bank sold under that product can hold.  */
    ProteinBankOfferInAppItem(std::string inAppId, Currency fullReward)
        : InAppItem(std::move(inAppId), 0, "PiggyBankReward")
        , fullReward_(fullReward) {}

    ShopItemType Type() const override { return ShopItemType::ProteinBankOffer; }
    std::string Category() const override { return "ProteinBankOffer"; }
    std::string LocalName() const override;
    std::string Icon() const override;

    /*  The name is that of one bank: the next may be sold under the same product.  */
    std::string SoldAs() const override;
    /*  What the bank holds. If it has gone, and nobody remembers what it held, what a full one gives.  */
    std::vector<Currency> Currencies() const override;
    /*  It is emptied by being paid out, so he also gets what has come into it since he went to the store.  */
    ItemPrice GoodsWhenPaid(const ItemPrice& seen) const override;
    void Grant() override;
    void Rollback() override;
    void OnItemBought(const StoreProduct& product) override;

private:
    bool ClaimsPresentBank() const;

    Inject<ProteinBankOffer> offer{this};
    Inject<LogicProteinBankOffer> logic{this};
    const Currency fullReward_;
    bool hasCompletedOffer_ = false;
};

}
