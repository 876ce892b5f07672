/*  The premium line of the growth fund. It gives nothing by itself: its rewards are claimed one by one.  */
#pragma once

#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class GrowthFund;

class GrowthFundInAppItem : public InAppItem {
public:
    GrowthFundInAppItem()
        : InAppItem("growthfund_20", 0, "PremiumGrowthFund") {}

    ShopItemType Type() const override { return ShopItemType::GrowthFund; }
    std::string Category() const override { return "GrowthFund"; }
    std::string LocalName() const override;
    std::string Icon() const override;
    std::string Thanks() const override;

    void Grant() override;
    void Rollback() override;
    void OnItemBought(const StoreProduct& product) override;

private:
    Inject<GrowthFund> growthFund{this};
    bool wasBoughtBefore_ = false;
};

}
