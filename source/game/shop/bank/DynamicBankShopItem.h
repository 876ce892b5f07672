/*  A pack or a gift of the dynamic bank. The first pack that is ever paid for gives twice its money.  */
#pragma once

#include "game/shop/bank/DynamicBankConfig.h"
#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

class LogicDynamicBank;

class DynamicBankShopItem : public InAppItem {
public:
    /*  Without the key of a title it is named by its amount.  */
    explicit DynamicBankShopItem(const DynamicBankInAppItem& row, std::string titleKey = {})
        : InAppItem(row.inAppId, 0, row.uniqueId)
        , row_(row)
        , titleKey_(std::move(titleKey)) {}

    const DynamicBankInAppItem& Row() const { return row_; }
    ShopItemType Type() const override { return ShopItemType::DynamicBank; }
    std::string Category() const override { return "DynamicBank"; }
    std::string LocalName() const override;
    std::string Icon() const override;
    bool IsFree() const override { return row_.isFree; }
    std::string GiftSource() const override { return "Dynamic Bank free reward"; }
    bool IsValid() const override { return row_.IsValid(); }

    std::vector<Currency> Currencies() const override;
    std::vector<Commodity> Resources() const override;
    void Grant() override;
    void Rollback() override;

    /*  What its amounts of money are multiplied by if it is bought now.  */
    int Factor() const;

private:
    InjectOptional<LogicDynamicBank> logicDynamicBank{this}; /* an add-on, which the game can do without */

    DynamicBankInAppItem row_;
    std::string titleKey_;
    bool wasFirstPurchase_ = false;
};

}
