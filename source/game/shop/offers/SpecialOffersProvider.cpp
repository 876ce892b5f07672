/*
 * Keeps the offers of one gym in step with the configuration and the store. Loading rebuilds them
 * from the save; a refresh then merges in the rows, injects each offer, drops those that are no
 * longer wanted and arms the rest. An armed offer whose conditions are met asks to begin, and
 * OnOfferActivationRequested lets it if no other of its type is on offer. A change of state
 * schedules a save. The refresh has to follow loading, for it matches rows to saved offers by id.
 */
#include "game/shop/offers/SpecialOffersProvider.h"

#include "engine/container/Context.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {
namespace {

bool IsOnOffer(const Owned<SpecialOffer>& offer) { return offer->IsActive() && offer->IsSupported(); }

/*  A row may say "null" for a trigger.  */
SpecialOfferInfo WithoutGaps(SpecialOfferInfo info) {
    std::erase(info.conditions, nullptr);
    if (!info.limit) info.limit = std::make_shared<TimeTrigger>();
    return info;
}

/*  Triggers hold an offer's progress, and the tables' rows serve every gym, so each offer gets triggers of its own.  */
SpecialOfferInfo OwnCopyOf(const SpecialOfferInfo& row) {
    // A plain copy would share the triggers, as the row holds them by Shared pointer; writing and
    // reading the row makes new ones.
    const Serializer serializer(Rules::Save);
    SpecialOfferInfo copy;
    serializer.Read(serializer.Write(row), copy);
    return WithoutGaps(std::move(copy));
}

}

void SpecialOffersSaveModel::Describe(RecordType& record) { record.Field("offers", &SpecialOffersSaveModel::offers); }

void SpecialOffersProvider::Start() {
    specialOfferStateChanged->AddListener(this, [this](auto...) { ScheduleSave(ScheduledSaveType::SaveOnThisFrame); });
}

void SpecialOffersProvider::CleanUp() {
    // Without this, triggers could still fire for offers whose gym is being closed.
    for (const Owned<SpecialOffer>& offer : offers_) offer->ResetAll();
}

bool SpecialOffersProvider::Deserialize(SpecialOffersSaveModel save) {
    offers_.clear();
    for (SpecialOfferSaveData& saved : save.offers) {
        // ResetAll uses the conditions and the limit unchecked, so gaps are closed before the
        // offer is made.
        saved.offerInfo = WithoutGaps(std::move(saved.offerInfo));
        offers_.push_back(Make<SpecialOffer>(std::move(saved)));
    }
    return true;
}

SpecialOffersSaveModel SpecialOffersProvider::Serialize() {
    SpecialOffersSaveModel save;
    for (const Owned<SpecialOffer>& offer : offers_) save.offers.push_back(offer->Save());
    return save;
}

// ----------------------------------------------------------------------------------------------------------- questions

bool SpecialOffersProvider::AnyAvailable() const { return std::ranges::any_of(offers_, IsOnOffer); }

std::vector<Handle<SpecialOffer>>
SpecialOffersProvider::GetAvailableOffersByType(const std::vector<OfferType>& types) const {
    std::vector<Handle<SpecialOffer>> available;
    for (const Owned<SpecialOffer>& offer : offers_)
        if (IsOnOffer(offer) && std::ranges::count(types, offer->Type()) > 0) available.emplace_back(offer.get());
    return available;
}

Handle<SpecialOffer> SpecialOffersProvider::GetOfferById(std::string_view id) const {
    const auto found = std::ranges::find(offers_, id, &SpecialOffer::Id);
    return found == offers_.end() ? nullptr : found->get();
}

std::vector<Handle<InAppItem>> SpecialOffersProvider::ShopItems() const {
    std::vector<Handle<InAppItem>> items;
    for (const Owned<SpecialOffer>& offer : offers_)
        for (const Owned<OfferShopItem>& item : offer->ShopItems()) items.emplace_back(item.get());
    return items;
}

Handle<InAppItem> SpecialOffersProvider::FindAwaitedItem(const std::string& productId) const {
    for (const Owned<SpecialOffer>& offer : offers_)
        for (const Owned<OfferShopItem>& item : offer->ShopItems())
            if (offer->IsAwaited() && item->InAppId() == productId) return item.get();
    return nullptr;
}

std::vector<Handle<SpecialOffer>> SpecialOffersProvider::GetPendingOffers() {
    std::vector<Handle<SpecialOffer>> pending;
    // Takes purchased offers too, as long as pendingIAP is set. Arming may begin an offer inside
    // this loop.
    for (const Owned<SpecialOffer>& offer : offers_)
        if (offer->pendingIAP) ArmIfWaiting(*pending.emplace_back(offer.get()));
    return pending;
}

Handle<SpecialOffer> SpecialOffersProvider::GetOfferByInApp(std::string_view id, bool activated) {
    for (const Owned<SpecialOffer>& offer : offers_) {
        // Only the first product counts here, unlike in FindAwaitedItem, which looks through them
        // all.
        if (!offer->ShopItem() || offer->ShopItem()->InAppId() != id) continue;
        if (activated) ArmIfWaiting(*offer);
        return offer.get();
    }
    return nullptr;
}

// ---------------------------------------------------------------------------------------------------------- refreshing

void SpecialOffersProvider::RefreshOffersSafe() {
    Guard("[Offers] refreshing the offers", [this] { RefreshOffers(); });
}

void SpecialOffersProvider::RefreshOffers() {
    std::vector<SpecialOfferInfo> rows = DataTables::Instance().specialOffers;
    // The lower number goes first, and equal ones keep the table's order. New offers join offers_
    // in this order, and the first of a type to ask gets its place; known offers keep the position
    // they had.
    std::ranges::stable_sort(rows, {}, &SpecialOfferInfo::priority);
    for (const SpecialOfferInfo& row : rows) TakeRow(row);

    for (const Owned<SpecialOffer>& offer : offers_) {
        // Injected before the checks, since CanBeSold looks at the shop items, which are made on
        // injection.
        binder->Inject(*offer);
        // An offer that runs may go on although its row is gone.
        const bool isWanted = offer->IsActive() || std::ranges::count(rows, offer->Id(), &SpecialOfferInfo::id) > 0;
        offer->isWithdrawn = !isWanted || !offer->IsAvailableForThisBuild() || !CanBeSold(*offer);
        offer->activationRequested.Add(
            this, [this, asking = offer.get()](SpecialOfferBase&) { OnOfferActivationRequested(*asking); });
    }
    // Its row may come back, and a bought one must not; one that is paid for must still find its goods.
    std::erase_if(offers_, [](const Owned<SpecialOffer>& offer) {
        return offer->isWithdrawn && !offer->pendingIAP && offer->State() != SpecialOfferState::Purchased;
    });

    ArmOffers();
    // Offers passed over while the store was not ready get their turn when its products arrive.
    iapStore->fetched.Add(this, &SpecialOffersProvider::ArmOffers);
}

void SpecialOffersProvider::TakeRow(const SpecialOfferInfo& row) {
    const Handle<SpecialOffer> known = GetOfferById(row.id);
    // A new offer starts with the defaults of the save data: Waiting, and not asked for.
    if (!known)
        offers_.push_back(Make<SpecialOffer>(SpecialOfferSaveData{OwnCopyOf(row)}));
    else if (!MayBePaidFor(*known)) // an offer that may be paid for stays as it was sold
        known->UpdateInfo(OwnCopyOf(row));
}

bool SpecialOffersProvider::MayBePaidFor(const SpecialOffer& offer) const {
    const auto isOfOffer = [&](const StoreProduct& product) {
        return std::ranges::count(offer.Info().inAppIds, product.id) > 0;
    };
    // Until the fetch is done the pending products are not known, so any awaited offer counts.
    // Afterwards one of its own products has to be among them.
    return offer.IsAwaited() &&
           (!iapStore->FetchCompleted() || std::ranges::any_of(iapStore->PendingProducts(), isOfOffer));
}

bool SpecialOffersProvider::CanBeSold(const SpecialOffer& offer) const {
    if (offer.Type() != OfferType::CrossPromo && !(offer.ShopItem() && offer.ShopItem()->IsValid())) {
        Debug::LogWarning("[Offers] '{0}' names an unknown product or unknown goods; it is not shown", offer.Id());
        return false;
    }
    // The view matters here only if the offer runs already; one that waits is checked when it asks
    // to begin.
    return !offer.IsActive() || HasView(offer);
}

/*  This loads the views, so it is asked only about an offer that is to be shown.  */
bool SpecialOffersProvider::HasView(const SpecialOffer& offer) const {
    if (offerViews->Has(offer.ViewId())) return true;
    Debug::LogWarning("[Offers] '{0}' names the unknown view '{1}'; it is not shown", offer.Id(), offer.ViewId());
    return false;
}

/*  Those that run go first: one that has ended while the game was closed must not keep another from beginning.  */
void SpecialOffersProvider::ArmOffers() {
    std::vector<SpecialOffer*> armed;
    for (const Owned<SpecialOffer>& offer : offers_)
        if (offer->IsSupported()) armed.push_back(offer.get());
    // Stable, so among the running and among the waiting ones the order of offers_ still decides
    // who goes first.
    std::ranges::stable_partition(armed, &SpecialOffer::IsActive);
    for (SpecialOffer* const offer : armed) offer->OnStateChanged();
    offersReadySignal->Dispatch();
}

void SpecialOffersProvider::ArmIfWaiting(SpecialOffer& offer) {
    if (offer.State() == SpecialOfferState::Waiting && offer.IsSupported()) offer.OnStateChanged();
}

void SpecialOffersProvider::OnOfferActivationRequested(SpecialOffer& offer) {
    if (offer.IsOverForGood()) return offer.ChangeState(SpecialOfferState::Outdated);
    // The asking offer still waits, so it does not stand in its own way. HasView comes last, so
    // views are loaded only if the place is free.
    if (!GetAvailableOffersByType({offer.Type()}).empty() || !HasView(offer)) return;
    // Noted before the change of state, whose listeners may already call FetchPendingOffers.
    pendingOffers_.push_back(offer.Type());
    offer.ChangeState(SpecialOfferState::Activated);
}

}
