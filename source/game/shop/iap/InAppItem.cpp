/*
 * Answers what a real-money item costs and sends the reports about its purchase. Prices come from
 * the store's metadata, and each way in which that can be absent ends in a text that can be shown.
 * The reports draw on the payout, the wallet, the profile and the purchase history, so they
 * describe the state at the moment of the call.
 */
#include "game/shop/iap/InAppItem.h"

#include "game/core/localization/Loc.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/PurchasePayout.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

std::optional<ProductMetadata> InAppItem::TryGetProductInfo() const {
    // A free item gets default metadata without the store being asked, so it counts as available
    // even before the store is initialized.
    if (IsFree()) return ProductMetadata();
    return iapStore->IsInitialized() ? iapStore->GetProductInfo(inAppId_) : std::nullopt;
}

std::string InAppItem::LocalizedPriceString() const {
    const std::optional<ProductMetadata> info = TryGetProductInfo();
    // No metadata gives the "NA" text, whereas metadata with an empty price gives "Collect", as
    // for a free item.
    if (!info) return Loc::Get("NA");
    return info->localizedPriceString.empty() ? Loc::Get("Collect") : info->localizedPriceString;
}

void InAppItem::ReportPurchase(const StoreProduct& product, std::string_view bundleName) const {
    const Shared<Payout> payout = CurrentPayout();
    // The payout holds what was promised, which may differ from what the item gives now; today's
    // goods serve only when the payout is already gone.
    const ItemPrice goods = payout ? payout->goods : GoodsOf(*this);
    int resources = 0;
    // Amounts of different kinds go into one sum: 3 of one and 2 of another are reported as 5.
    for (const Commodity& things : goods.resources) resources += things.amount;

    // Record adds the purchase to the history before it calls OnItemBought, so the first purchase
    // is reported from there as number 1, not 0.
    const GameEventParam id{"Purchase Id", inAppId_}, level{"Level", playerProfile->Level()},
        coins{"Coins Balance", wallet->GetAmountOf(CurrencyType::Coins)},
        gems{"RavUrora Balance", wallet->GetAmountOf(CurrencyType::RavUrora)},
        source{"Purchase source", PurchaseSource()}, number{"Purchase number", purchasesProcessor->PurchaseCount()},
        bundle{"Bundle name", bundleName};
    const std::string& currencyCode = product.metadata.isoCurrencyCode;

    analytics->GameEvent("in-app Purchase", {id, level, coins, gems, source, number, bundle});
    analytics->GameEvent("in App Purchase Custom",
                         {{"Coins", goods.AmountOf(CurrencyType::Coins)},
                          {"RavUrora", goods.AmountOf(CurrencyType::RavUrora)},
                          {"Resources", resources},
                          level,
                          coins,
                          gems,
                          id,
                          source,
                          number,
                          bundle,
                          {"Price", product.metadata.localizedPrice.Number()},
                          {"Currency code", currencyCode.empty() ? "Unknown" : currencyCode}});
}

void InAppItem::ReportGain(Currency gain, const SpendingInfo& info) const {
    userGainedSomething->Dispatch({.currencyName = std::string(NameOf(gain.type)),
                                   .amount = gain.amount,
                                   .info = info,
                                   .rewardHasDelay = true,
                                   .isInApp = true});
}

void InAppItem::ReportRevenue(const StoreProduct& product, std::string itemType, std::string_view cartType) const {
    analytics->BusinessEvent(product.metadata.isoCurrencyCode, product.metadata.localizedPrice,
                             {std::move(itemType), inAppId_}, cartType, product.receipt, product.transactionId);
}

}
