/*  Breaking the piggy bank for real money. There is one for each product that a template names.  */
#pragma once

#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class LogicProteinBankOffer;
class ProteinBankOffer;

class ProteinBankOfferInAppItem : public InAppItem {
public:
    /*  With the most that a bank sold under that product can hold.  */
    ProteinBankOfferInAppItem(std::string inAppId, Currency fullReward)
        : InAppItem(std::move(inAppId), 0, "PiggyBankReward")
        , fullReward_(fullReward) {}

    ShopItemType Type() const override { return ShopItemType::ProteinBankOffer; }
    std::string Category() const override { return "ProteinBankOffer"; }
    std::string LocalName() const override;
    std::string Icon() const override;

    /*  What the bank holds. If that has gone since he paid, what a full one gives.  */
    std::vector<Currency> Currencies() const override;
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
