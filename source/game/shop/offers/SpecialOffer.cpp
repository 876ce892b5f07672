/*
 * Runs the life of one offer and of the products it sells. ChangeState sets the state, disarms all
 * triggers, arms those of the new state and tells the listeners; a trigger that fires calls a
 * handler, which may change the state again. To begin, an offer only asks through
 * activationRequested, and its owner decides. OfferShopItem carries a purchase back to the offer:
 * asking sets pendingIAP, granting makes it Purchased, and a rollback restores the former state.
 */
#include "game/shop/offers/SpecialOffer.h"

#include "engine/Facts.h"
#include "engine/container/Context.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/ExtendedVersion.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/widgets/SpritesList.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

std::string OfferIconOf(const std::string& viewId) {
    for (const auto& [index, key] : *NumberedIcons("offer"))
        if (key == viewId) return "offer/" + key;
    return Icons::General::SpecialOffer;
}

// ---------------------------------------------------------------------------------------------------------- the states

bool SpecialOfferBase::IsAvailableForThisBuild() const {
    // A build whose version cannot be parsed is let through, and a bound that cannot be parsed
    // sets no limit. Both bounds are included: with 1.2 and 1.4, builds 1.2 and 1.4 pass.
    const auto version = ExtendedVersion::Parse(Facts::Current().version);
    const auto least = ExtendedVersion::Parse(info_.minVersion), most = ExtendedVersion::Parse(info_.maxVersion);
    return !version || ((!least || *least <= *version) && (!most || *version <= *most));
}

bool SpecialOfferBase::IsOverForGood() const { return info_.limit->IsOverForGood(dateTime->UtcNow()); }

void SpecialOfferBase::ChangeState(SpecialOfferState state) {
    state_ = state;
    // A satisfied trigger can change the state again inside this call, so the state is set before
    // it. The inner change is then announced first, and the outer call announces the state that it
    // led to, not its own argument.
    OnStateChanged();
    specialOfferStateChanged->Dispatch(this, state_);
}

void SpecialOfferBase::OnStateChanged() {
    using enum SpecialOfferState;
    ResetAll();
    switch (state_) {
    case Waiting: return SubscribeTo(info_.conditions, &SpecialOfferBase::OnConditionTriggered);
    case Activated: return SubscribeTo({info_.limit}, &SpecialOfferBase::OnLimitExceeded);
    case Suspended:
        if (!info_.cooldown) return OnCooldownExceeded(); // its row has lost the cooldown meanwhile
        return SubscribeTo({info_.cooldown}, &SpecialOfferBase::OnCooldownExceeded);
    default: return;
    }
}

void SpecialOfferBase::SubscribeTo(const std::vector<Shared<Trigger>>& triggers, void (SpecialOfferBase::*handler)()) {
    for (const Shared<Trigger>& trigger : triggers) {
        trigger->Prepare(*binder);
        trigger->triggered.Add(this, handler);
    }
    // Checked only after all are subscribed, as a satisfied trigger fires at once. With two
    // satisfied conditions, the handler finds the second one not yet triggered and returns; the
    // check of the second then completes the set.
    for (const Shared<Trigger>& trigger : triggers) trigger->Check();
}

void SpecialOfferBase::ResetAll() {
    // The conditions and the limit are used unchecked, so they must not be null; only the cooldown
    // may be missing.
    std::vector<Shared<Trigger>> triggers = info_.conditions;
    triggers.push_back(info_.limit);
    if (info_.cooldown) triggers.push_back(info_.cooldown);
    for (const Shared<Trigger>& trigger : triggers) {
        trigger->ResetAndUnsub();
        trigger->Reset();
    }
}

void SpecialOfferBase::OnConditionTriggered() {
    if (!std::ranges::all_of(info_.conditions, &Trigger::HasTriggered)) return;
    // Disarmed before asking, so an offer that is refused does not ask again until it is armed
    // anew.
    ResetAll();
    activationRequested(*this);
}

/*  One whose last day is over does not repeat: it would begin and end again and again.  */
void SpecialOfferBase::OnLimitExceeded() {
    using enum SpecialOfferState;
    const bool repeats = info_.repeatOfferOnTimeLimit && !IsOverForGood();
    // Gives the next run its full time. This has to precede ChangeState, which may begin that run
    // inside the call.
    if (repeats) info_.limit->ResetToDefault();
    if (repeats && info_.cooldown) {
        info_.cooldown->ResetToDefault();
        return ChangeState(Suspended);
    }
    ChangeState(repeats ? Waiting : Outdated);
    offerComplete(*this);
}

void SpecialOfferBase::OnCooldownExceeded() {
    info_.limit->ResetToDefault();
    if (info_.cooldown) info_.cooldown->ResetToDefault();
    ChangeState(SpecialOfferState::Waiting);
}

void SpecialOfferBase::Purchase() {
    ChangeState(SpecialOfferState::Purchased);
    offerComplete(*this);
}

// ------------------------------------------------------------------------------------------------------- what it sells

void SpecialOffer::UpdateInfo(SpecialOfferInfo updatedInfo) {
    // Progress is taken over before info_ is replaced, as the old triggers live there. The state
    // is not touched.
    for (const Shared<Trigger>& condition : updatedInfo.conditions) condition->ImportProgressFrom(info_.conditions);
    updatedInfo.limit->ImportProgressFrom({info_.limit});
    if (updatedInfo.cooldown) updatedInfo.cooldown->ImportProgressFrom({info_.cooldown});
    info_ = std::move(updatedInfo);
}

void SpecialOffer::OnInjected() {
    // Emptied first, since each refresh injects the offer again and would otherwise list its
    // products twice.
    shopItems_.clear();
    for (const std::string& id : info_.inAppIds)
        if (iapStore->IsInCatalog(id) && shopItems_.size() < info_.contents.size())
            shopItems_.push_back(binder->Create<OfferShopItem>(*this, id, info_.contents[shopItems_.size()]));
}

std::optional<ProductMetadata> SpecialOffer::OldPrice() const {
    return iapStore->IsInCatalog(info_.oldPriceId) ? iapStore->GetProductInfo(info_.oldPriceId) : std::nullopt;
}

bool SpecialOffer::IsSupported() const {
    const bool isStoreReady = iapStore->IsInitialized() && iapStore->FetchCompleted();
    return !isWithdrawn && (isStoreReady || Type() == OfferType::CrossPromo);
}

OfferShopItem::OfferShopItem(SpecialOffer& offer, std::string inAppId, SpecialOfferContent content)
    : InAppItem(std::move(inAppId), 0, offer.Info().localisationHeaderKey, offer.Info().priceConfig)
    , offer_(&offer)
    , content_(std::move(content)) {}

std::string OfferShopItem::PurchaseSource() const { return std::string(NameOf(offer_->Type())); }
std::string OfferShopItem::SoldAs() const { return offer_->Id(); }
std::string OfferShopItem::Icon() const { return OfferIconOf(offer_->ViewId()); }

bool OfferShopItem::IsValid() const {
    const std::vector<Commodity> resources = Resources();
    const auto exists = [](const Commodity& things) { return things.type.IsActive(); };
    // The first test passes for an empty list, so a bundle that gives nothing needs the second: 0
    // coins, 0 bucks and no resources is not valid.
    return std::ranges::all_of(resources, exists) && !(resources.empty() && Currencies().empty());
}

std::vector<Currency> OfferShopItem::Currencies() const {
    std::vector<Currency> currencies{Coins(content_.coins), RavUrora(content_.bucks)};
    std::erase_if(currencies, [](const Currency& money) { return money.amount <= 0; });
    return currencies;
}

std::vector<Commodity> OfferShopItem::Resources() const {
    std::vector<Commodity> resources;
    for (const auto& [kind, amount] : content_.resources)
        if (amount > 0) resources.push_back({kind, amount});
    return resources;
}

void OfferShopItem::OnAsked() { offer_->pendingIAP = true; }
void OfferShopItem::OnRefused() { offer_->pendingIAP = false; }

void OfferShopItem::Grant() {
    // Noted before Purchase overwrites it, for Rollback.
    stateBefore_ = offer_->State();
    offer_->Purchase();
}

// Arms the triggers of the former state again. pendingIAP is not touched, so an offer the store
// was asked for counts as awaited once more.
void OfferShopItem::Rollback() { offer_->ChangeState(stateBefore_); }

void OfferShopItem::OnItemBought(const StoreProduct& product) {
    ReportPurchase(product, offer_->Id());
    ReportGain(Coins(content_.coins), {"Promo Offer", product.id});
    ReportGain(RavUrora(content_.bucks), {"Promo Offer", product.id});
    ReportRevenue(product, "SpecialOffer", "Shop");
}

}
