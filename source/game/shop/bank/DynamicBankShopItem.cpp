/*
 * Works out what a pack or gift is called, what it pays, and what it leaves in the save data.
 * Factor reads the same flag that Grant sets, so amounts must be read before Grant: a first pack
 * of 500 is worth 1000 before it and 500 after.
 */
#include "game/shop/bank/DynamicBankShopItem.h"

#include "engine/values/Rounding.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/shop/bank/LogicDynamicBank.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

std::string DynamicBankShopItem::LocalName() const {
    if (!titleKey_.empty()) return Loc::Get(titleKey_);
    const std::string amount = PrintHelper::FormatCurrencyAmount(row_.amount * Factor());
    return amount + " " + Loc::Get(Format("Currency.{0}", NameOf(row_.currencyType)));
}

std::string DynamicBankShopItem::Icon() const { return ResourcesProvider::GetIcon("bank pack", row_.inAppIconId); }

int DynamicBankShopItem::Factor() const { return IsFree() || logicDynamicBank->Data().firstPurchaseCompleted ? 1 : 2; }

std::vector<Currency> DynamicBankShopItem::Currencies() const {
    std::vector<Currency> currencies{{row_.currencyType, row_.amount}};
    for (const DynamicBankOptionalItem& extra : row_.Extras())
        currencies.push_back({extra.GetCurrency(), extra.amount});
    // Resources came in above with the currency None, and a pack of extras alone may have no money
    // of its own. Both drop out here.
    std::erase_if(currencies, [](const Currency& money) { return !IsMoney(money.type) || money.amount <= 0; });
    // Multiplied as a double, so that doubling a very large amount does not overflow an int on the
    // way.
    for (Currency& money : currencies) money.amount = HoldWhole(static_cast<double>(money.amount) * Factor());
    return currencies;
}

std::vector<Commodity> DynamicBankShopItem::Resources() const {
    std::vector<Commodity> resources;
    for (const DynamicBankOptionalItem& extra : row_.Extras())
        if (extra.GetCommodity().IsActive() && extra.amount > 0)
            resources.push_back({extra.GetCommodity(), extra.amount});
    return resources;
}

void DynamicBankShopItem::Grant() {
    DynamicBankSaveData& data = logicDynamicBank->Data();
    if (row_.isOneTimeDeal) data.collectedOneTimeItems.push_back(row_.uniqueId);
    // A gift leaves the flag alone and so does not use up the doubling. The result notes whether
    // this very grant set the flag.
    wasFirstPurchase_ = !IsFree() && !std::exchange(data.firstPurchaseCompleted, true);
}

void DynamicBankShopItem::Rollback() {
    DynamicBankSaveData& data = logicDynamicBank->Data();
    if (row_.isOneTimeDeal) std::erase(data.collectedOneTimeItems, row_.uniqueId);
    // Undone only if this item set it, so rolling back a later pack does not bring the doubling
    // back.
    if (wasFirstPurchase_) data.firstPurchaseCompleted = false;
}

}
