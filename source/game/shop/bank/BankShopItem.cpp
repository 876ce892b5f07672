/*
 * Builds bank packs from config rows and settles what they give. The row's currencies are kept
 * unchanged beside a second list, which holds them after the bonus that InAppModifierProvider
 * grants while no bank pack is in the purchase history. The second list is worked out once, in the
 * constructor, and purchases are reported from it. Gifts go through the same constructor and are
 * then overwritten.
 */
#include "game/shop/bank/BankShopItem.h"

#include "engine/values/Rounding.h"
#include "engine/values/Texts.h"
#include "game/core/config/DataTables.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {
namespace {

// Case is ignored, and a name that matches neither badge gives None.
BankBadgeType BadgeNamed(std::string_view name) {
    for (const BankBadgeType badge : {BankBadgeType::Best, BankBadgeType::Popular})
        if (IsSameWithoutCase(name, NameOf(badge))) return badge;
    return BankBadgeType::None;
}

}

BankShopItem::BankShopItem(const BankItemConfig& row, const IInAppModifierProvider* modifier)
    : InAppItem(row.iapProductId, row.id, row.name, row.priceConfig)
    , oldCurrencies_(row.Values())
    , badge_(BadgeNamed(row.badge))
    , percent_(row.percent)
    , iconId_(row.id) {
    // The other fields are initialised by now, so the provider can ask IsFree. value_ itself is
    // still empty, and Currencies would return nothing.
    value_ = modifier ? modifier->GetModifierCurrency(*this, oldCurrencies_) : oldCurrencies_;
}

Owned<BankShopItem> BankShopItem::CreateFreeItem(CurrencyType type, int amount) {
    constexpr int coinsIcon = 3, otherIcon = 9;
    BankItemConfig row;
    row.name = "FreeBankItem";
    row.iapProductId = "freeitem";

    Owned<BankShopItem> gift = Make<BankShopItem>(row);
    // Both lists are the same, so a gift never looks like a pack with a bonus.
    gift->value_ = gift->oldCurrencies_ = {Currency{type, amount}};
    gift->iconId_ = type == CurrencyType::Coins ? coinsIcon : otherIcon;
    gift->isFree_ = true;
    return gift;
}

std::string BankShopItem::Icon() const { return ResourcesProvider::GetIcon("bank pack", iconId_); }

void BankShopItem::OnItemBought(const StoreProduct& product) {
    ReportPurchase(product, "bank");
    for (const Currency& gain : value_) ReportGain(gain, {"InAppPurchase", product.id});
    // Revenue is booked under the last currency, so value_ must not be empty here. GetCurrency
    // goes by the first.
    ReportRevenue(product, std::string(NameOf(value_.back().type)), "Shop");
}

std::vector<Currency> InAppModifierProvider::GetModifierCurrency(const BankShopItem& item,
                                                                 std::vector<Currency> currentRewards) const {
    if (item.IsFree() || item.HasSoftPrice() || HasBoughtPack()) return currentRewards;
    const float coefficient = DataTables::Instance().bankShopConfig.oneTimeOfferCoefficient;
    // Other currencies pass unchanged. At a coefficient of 1.5, 25 coins make 37.5, of which 37
    // are given.
    for (Currency& reward : currentRewards)
        if (reward.type == CurrencyType::Coins || reward.type == CurrencyType::RavUrora)
            reward.amount = Truncate(static_cast<float>(reward.amount) * coefficient);
    return currentRewards;
}

bool InAppModifierProvider::HasBoughtPack() const {
    // Compares product ids with the bank table as it is now. Purchases of other things do not end
    // the bonus, and an empty history leaves it in force.
    return std::ranges::any_of(purchasesProcessor->PurchaseHistory(), [](const PurchaseHistoryItem& purchase) {
        return std::ranges::count(DataTables::Instance().bankConfig, purchase.inAppId, &BankItemConfig::iapProductId);
    });
}

}
