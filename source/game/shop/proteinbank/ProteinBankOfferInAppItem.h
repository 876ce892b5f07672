/*  Breaking the piggy bank for real money. There is one for each product that a template names.  */
#pragma once

#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class LogicProteinBankOffer;
class ProteinBankOffer;

class ProteinBankOfferInAppItem : public InAppItem {
public:
    explicit ProteinBankOfferInAppItem(std::string inAppId)
        : InAppItem(std::move(inAppId), 0, "PiggyBankReward") {}

    ShopItemType Type() const override { return ShopItemType::ProteinBankOffer; }
    std::string Category() const override { return "ProteinBankOffer"; }
    std::string LocalName() const override;
    std::string Icon() const override;

    /*  What the bank holds. If that has gone since he paid, the most that one sold under this product can hold.  */
    std::vector<Currency> Currencies() const override;
    void Grant() override;
    void Rollback() override;
    void OnItemBought(const StoreProduct& product) override;

private:
    bool ClaimsPresentBank() const;

    Inject<ProteinBankOffer> offer{this};
    Inject<LogicProteinBankOffer> logic{this};
    bool hasCompletedOffer_ = false;
};

}
