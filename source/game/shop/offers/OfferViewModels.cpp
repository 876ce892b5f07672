/*
 * Fills the pages of the window of offers. Init is the one way in: it keeps the offer and the
 * closing action, reports the showing, and then calls ShowOffer, which each kind of page extends,
 * with the priced ones running their base's version first. Buying goes out as a signal that
 * carries the closing action along, while offerViewed tells the listener that the player is done
 * with the page.
 */
#include "game/shop/offers/OfferViewModels.h"

#include "engine/motion/Tween.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/IDateTime.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/PublicNewsConfig.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/SpecialOffer.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

void OfferViewModelWithAnalytics::Init(SpecialOffer& next, std::function<void()> sendOffersWindowClosed) {
    // Both members are set before the calls below, which read the offer; a page with inner pages
    // also passes the action on from ShowOffer.
    offer_ = &next;
    closingAction_ = std::move(sendOffersWindowClosed);
    SendAnalytics();
    ShowOffer();
}

void OfferViewModelWithAnalytics::SendAnalytics() {
    Decimal spent;
    for (const PurchaseHistoryItem& purchase : purchasesProcessor->PurchaseHistory()) spent += purchase.moneySpent;
    const OfferShopItem* const item = offer_->ShopItem();
    // An offer without an item, or an item whose product the store does not know yet, falls back
    // to default metadata, so the event has the same set of keys either way.
    const ProductMetadata product = (item ? item->TryGetProductInfo() : std::nullopt).value_or(ProductMetadata());
    analytics->GameEvent("Show Promo", {{"Level", profileManager->Level()},
                                        {"Offer Type", NameOf(offer_->Type())},
                                        {"Offer id", offer_->Id()},
                                        {"View id", offer_->ViewId()},
                                        {"Player LTV", spent.Text()},
                                        {"Price", product.localizedPrice.Text()},
                                        {"Currency code", product.isoCurrencyCode},
                                        {"Store Id", item ? item->InAppId() : "null"}});
}

// ------------------------------------------------------------------------------------------------- offers with a price

void BaseOfferViewModel::ShowOffer() {
    // The end is noted once, and TimeLeft counts down to it. The limit is read without a check, so
    // an offer on such a page must have one.
    end_ = offer_->Info().limit->ExpirationTime();
    header.Set(Loc::Get(offer_->Info().localisationHeaderKey));
    isIAP.Set(offer_->IsIAP());
    // For real money the in-game price keeps its default view. Only offers past this line need a
    // priceConfig.
    if (isIAP()) return;
    inGamePriceView.Set(MakeShared<ItemPriceViewModel>(
        *offer_->Info().priceConfig,
        useMissingFormatter() ? AmountFormatters::HaveAndNeed(*wallet, *storage, colors()) : AmountFormatters()));
}

// For pages that cannot do without an item. Where an offer may lack one, ShopItem() is asked
// directly, as SendAnalytics does.
OfferShopItem& BaseOfferViewModel::Item() const { return *Found(offer_->ShopItem()); }

std::string BaseOfferViewModel::TimeLeft() const {
    const TimeSpan left = end_ - dateTime->UtcNow();
    // At exactly zero the last chance is already shown, so no negative time is ever printed.
    return left > TimeSpan::zero ? PrintHelper::GetTimeString(left) : Loc::Get("idLastChance");
}

void BaseOfferViewModel::Buy() { tryToBuyInGameOffer->Dispatch(offer_, closingAction_); }

void OfferViewModel::ShowOffer() {
    BaseOfferViewModel::ShowOffer();
    coins.Set(Item().Content().coins);
    hasCoins.Set(coins() > 0);
    bucks.Set(Item().Content().bucks);
    hasBucks.Set(bucks() > 0);
    if (!offer_->IsIAP()) return;

    price.Set(Item().LocalizedPriceString());
    const std::optional<ProductMetadata> now = Item().TryGetProductInfo(), before = offer_->OldPrice();
    // The old price appears only if both prices are known and it is truly higher. With no negative
    // prices, that also keeps the divisor below above zero.
    if (!now || !before || before->localizedPrice <= now->localizedPrice) return;
    oldPrice.Set(before->localizedPriceString);
    // With 6 now and 8 before, the quotient is 0.75, which leaves 0.25 and prints "-25%". The
    // format rounds to whole percents.
    discountAmount.Set(Format("-{0:N0}%", (1 - (now->localizedPrice / before->localizedPrice).Number()) * 100));
}

void OfferViewModel::OnStart() {
    constexpr float growingSeconds = 0.3f;
    if (!animateOnShow()) return;
    GetTransform().SetLocalScale(0);
    // OutBack overshoots the full size a little before it settles there.
    ScaleTo(GetObject(), 1, growingSeconds).With(Ease::OutBack);
}

/*  The pages inside are switched on by bindings, so they may not have their services yet.  */
void MultiOfferViewModel::ShowOffer() {
    OfferViewModel::ShowOffer();
    const auto fill = [this](OfferViewModel& page, SpecialOffer& offer) {
        // The services have to come before Init, which uses the analytics and the profile straight
        // away.
        GetContext()->Inject(page);
        page.Init(offer, closingAction_);
    };
    fill(*defaultOfferVM(), *offer_);

    // The lookup finds offers in any state, so a purchased one has to be ruled out here. If no
    // second offer qualifies, its page is never initialised.
    const Handle<SpecialOffer> another = offersProvider->GetOfferById(offer_->Info().multiOfferId);
    hasMultiOffer.Set(another && another->IsSupported() && another->ShopItem() &&
                      another->State() != SpecialOfferState::Purchased);
    if (hasMultiOffer()) fill(*anotherOfferVM(), *another);
}

void OfferWithResourcesViewModel::ShowOffer() {
    OfferViewModel::ShowOffer();
    // One entry for each kind of resource. The list is added to, not replaced, so it counts on one
    // Init per page.
    for (const auto& [kind, count] : Item().Resources())
        itemViewModels.Add(MakeShared<ResourceItemViewModel>(kind, count));
}

// ---------------------------------------------------------------------------------------------------------- promotions

void PromoOfferViewModel::OnStart() {
    // The offer is read here, so Init must have run before the page starts.
    Debug::Log("[Offers] The promotion of the placement '{0}'", offer_->Info().placement);
    Debug::Log("Promo has been shown. Closing vm.");
    offerViewed();
}

void CrossPromoViewModel::ShowOffer() {
    constexpr int usualGift = 20;
    const std::vector<SpecialOfferContent>& contents = offer_->Info().contents;
    // Only the first content counts: 50 bucks there give 50, while none, zero or no contents at
    // all give the usual 20.
    ravUroraAmount.Set(contents.empty() || contents.front().bucks <= 0 ? usualGift : contents.front().bucks);
}

void CrossPromoViewModel::TryOut() {
    // An empty address only skips the link; the offer is still marked and the gift still sent.
    if (!urlToOpen().empty()) OpenLink(urlToOpen());
    offer_->Purchase();

    PublicNewsConfig letter;
    // A fixed id, the same whichever offer led here.
    letter.id = "Orecrest_promoReward";
    const DataTablesLocalizationDataProvider table;
    // The letter carries its text in every language, so it does not depend on the one in use now.
    for (const auto& [language, text] : Loc::Instance().GetInAllLanguages("Letter.CrossPromo", table))
        letter.message.push_back({language, text});
    // The same amount that the page displayed.
    letter.currenciesReward = {RavUrora(ravUroraAmount())};
    letter.showOnStartup = true;
    newsProvider->Register(letter);

    analytics->GameEvent("Promo ClickOnTry");
    // Raised last, since a listener may move on to another page; nothing of this one is used
    // afterwards.
    offerViewed();
}

}
