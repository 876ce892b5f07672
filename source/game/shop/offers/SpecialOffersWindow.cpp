/*
 * Builds the queue of offers for the carousel window and keeps one page of it open. ShowOffers
 * fills offersQueue_, puts the clicked offer in front, rebuilds the thumbnails and opens page 0;
 * from then on the arrows, the thumbnails and CloseOffer change the page through ShowPage.
 * current_ is an index into the queue, and dots and thumbnails are matched to it by position
 * alone, so a change of the queue must be followed by PrepareThumbnails and then MarkCurrent,
 * which ShowPage calls itself.
 */
#include "game/shop/offers/SpecialOffersWindow.h"

#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/PrintHelper.h"
#include "game/shop/offers/OfferViewModels.h"
#include "game/shop/offers/SpecialOffer.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

bool OfferViews::Has(const std::string& viewId) const {
    // Asks the window's template without opening a window. This works because ChooseViewModelFor
    // reads only the configured views and the remote table, and nothing of the queue.
    const Shared<SceneObject> window = Resources::Load<SceneObject>("SpecialOffersWt");
    return window && window->Get<SpecialOffersViewModel>()->ChooseViewModelFor(viewId);
}

Handle<SpecialOffer> OfferRotation::TrySwapInitialOffers(Handle<SpecialOffer> asked,
                                                         const std::vector<Handle<SpecialOffer>>& queued) {
    constexpr std::string_view offerSettingsKey = "OfferSettingsKey";
    // The exchange sets the flag and yields its old value, so later calls return here and leave
    // the saved id alone.
    if (std::exchange(initialOfferShown_, true)) return asked;

    const std::string lastId = Preferences::Shared().Text(offerSettingsKey);
    const auto isLast = [&](const Handle<SpecialOffer>& offer) { return offer->Id() == lastId; };
    const auto other = std::ranges::find_if_not(queued, isLast);
    // With A and B queued and A saved, B is shown and saved, and the next start with the same two
    // gives A. If the saved id is not queued, or nothing else is, the asked one stays.
    const Handle<SpecialOffer> shown = std::ranges::any_of(queued, isLast) && other != queued.end() ? *other : asked;
    Preferences::Shared().Set(offerSettingsKey, shown->Id());
    return shown;
}

// ------------------------------------------------------------------------------------------------------------ its life

void SpecialOffersViewModel::OnWake() {
    shufflableListChanged->AddListener(this, &SpecialOffersViewModel::OnShufflableListUpdated);
}

// The HUD stays hidden from here until OnDisabled, so the two dispatches have to remain a pair.
void SpecialOffersViewModel::OnStart() { changeHudVisibility->Dispatch(false); }
void SpecialOffersViewModel::OnDisabled() { changeHudVisibility->Dispatch(true); }
void SpecialOffersViewModel::OnDestroyed() { offersWindowClosed->Dispatch(); }

void SpecialOffersViewModel::OnUpdate() {
    const std::string time = TimerText();
    timerPlaceholder()->SetActive(!time.empty());
    timerText()->SetText(time);
}

// Read on every update; an empty result also hides the placeholder. A page with a price supplies
// its own text, while a shufflable one counts only if it uses a timer with time left.
std::string SpecialOffersViewModel::TimerText() const {
    if (!page_) return {};
    if (const auto priced = page_->Get<BaseOfferViewModel>()) return priced->TimeLeft();
    const auto shufflable = page_->Get<IShufflableOffer>();
    const bool hasTime = shufflable && shufflable->IsUsingTimer() && shufflable->TimeLeft() > TimeSpan::zero;
    return hasTime ? PrintHelper::ToShortTimeString(shufflable->TimeLeft()) : std::string();
}

// ----------------------------------------------------------------------------------------------------------- the queue

void SpecialOffersViewModel::ShowOffers(const std::vector<OfferType>& offers, OfferType clickedOffer) {
    const std::vector<Handle<SpecialOffer>> specials = specialOffers->GetAvailableOffersByType(offers);
    offersQueue_.assign(specials.begin(), specials.end());
    for (const Handle<IShufflableOffer>& offer : shufflableOfferList->GetShufflableOfferList())
        offersQueue_.emplace_back(offer);

    // The order must be final before the thumbnails are made, because each of them remembers its
    // place in the queue.
    MoveToFront(clickedOffer, specials);
    PrepareThumbnails();
    ShowPage(0);
}

// Looks first for a queued offer whose view id is the name of the clicked type. Only if there is
// none does it take a special offer of that type, and this is where the rotation may put another
// in its stead. If neither is found, the order stays as it was.
void SpecialOffersViewModel::MoveToFront(OfferType clickedOffer, const std::vector<Handle<SpecialOffer>>& specials) {
    auto first = std::ranges::find_if(
        offersQueue_, [&](const Handle<IOffer>& offer) { return offer->ViewId() == NameOf(clickedOffer); });
    const auto special = std::ranges::find_if(
        specials, [&](const Handle<SpecialOffer>& offer) { return offer->Type() == clickedOffer; });
    if (first == offersQueue_.end() && special != specials.end())
        first = std::ranges::find(offersQueue_, Handle<IOffer>(rotation->TrySwapInitialOffers(*special, specials)));
    // Moves one element to the front and keeps the order of the rest: A, B, C with C chosen
    // becomes C, A, B.
    if (first != offersQueue_.end()) std::rotate(offersQueue_.begin(), first, first + 1);
}

// The reverse of the search in MoveToFront: a shufflable offer is turned into a type by its view
// id, so that the window can be reopened at the same offer. An empty queue or an id that is no
// type's name gives None.
OfferType SpecialOffersViewModel::ShownOffer() const {
    const Handle<IOffer> shown = current_ < offersQueue_.size() ? offersQueue_[current_] : nullptr;
    if (const auto* const special = dynamic_cast<const SpecialOffer*>(shown.Get())) return special->Type();
    const auto type = shown ? EnumerationOf<OfferType>().Find(shown->ViewId()) : std::nullopt;
    return type ? static_cast<OfferType>(*type) : OfferType::None;
}

/*  New ones join at the end, and the page that is shown keeps its place.  */
void SpecialOffersViewModel::OnShufflableListUpdated() {
    if (!page_) return;
    // Adding only at the end leaves current_ valid. Offers that have dropped out of the list are
    // not removed from the queue here.
    for (const Handle<IOffer> offer : shufflableOfferList->GetShufflableOfferList())
        if (std::ranges::count(offersQueue_, offer) == 0) offersQueue_.push_back(offer);
    PrepareThumbnails();
    MarkCurrent();
}

void SpecialOffersViewModel::PrepareThumbnails() {
    for (const Handle<SceneObject>& row : {indicators(), thumbnails()})
        for (SceneObject* const child : row->Children()) child->Destroy();

    hasSeveral.Set(offersQueue_.size() > 1);
    for (size_t place = 0; place < offersQueue_.size(); ++place) {
        World::Copy(*indicator(), indicators().Get());
        OfferThumbnailView& view = *World::Copy(*thumbnail(), thumbnails().Get()).Get<OfferThumbnailView>();
        view.Show(OfferIconOf(offersQueue_[place]->ViewId()));
        // The place is captured by value, so it is right only until the queue changes; that is why
        // the whole row is made anew each time.
        view.clicked.Add(this, [this, place] { TurnTo(place); });
    }
}

void SpecialOffersViewModel::MarkCurrent() {
    for (SceneObject* const dot : indicators()->Children())
        dot->Get<Icon>()->SetIcon(dot->SiblingPlace() == current_ ? activeIndicator() : inactiveIndicator());
    for (SceneObject* const each : thumbnails()->Children())
        each->Get<OfferThumbnailView>()->SetSelected(each->SiblingPlace() == current_);
}

// ----------------------------------------------------------------------------------------------------------- the pages

void SpecialOffersViewModel::TurnTo(size_t place) {
    if (place != current_) ShowPage(place);
}

void SpecialOffersViewModel::ShowPage(size_t place) {
    if (page_) page_->Destroy();
    // This has to come before the remainder below, which would divide by zero on an empty queue.
    if (offersQueue_.empty()) return ReadyToHide();

    // The remainder wraps a place just past the end, as CloseOffer may leave it: place 2 of 2
    // offers becomes 0.
    current_ = place % offersQueue_.size();
    MarkCurrent();
    try {
        page_ = &MakePage(*offersQueue_[current_]);
        page_->MoveFirst(); // behind the arrows
    } catch (...) {
        Log::Exception("[Offers] showing an offer", std::current_exception());
        ReadyToHide();
    }
}

// A shufflable offer opens its own page and gets neither Init nor the offerViewed listener. For
// others a copy of the chosen template is set up; an offer that is no SpecialOffer makes the cast
// throw, which ShowPage catches and answers by hiding the window.
SceneObject& SpecialOffersViewModel::MakePage(IOffer& offer) {
    if (const auto* const shufflable = dynamic_cast<IShufflableOffer*>(&offer))
        return shufflable->OpenWindow(GetObject());

    SceneObject& page = World::Copy(*Found(ChooseViewModelFor(offer.ViewId())), &GetObject());
    IOfferViewModel& viewModel = *page.Get<IOfferViewModel>();
    // The callback holds a handle to the signal and not to this window, and tests it before use.
    viewModel.Init(dynamic_cast<SpecialOffer&>(offer), [closed = Handle(&*offersWindowClosed)] {
        if (closed) closed->Dispatch();
    });
    viewModel.offerViewed.Add(this, &SpecialOffersViewModel::CloseOffer);
    return page;
}

/*  A row of the remote storage may name another of the shipped views for an id.  */
SceneObject* SpecialOffersViewModel::ChooseViewModelFor(const std::string& viewId) const {
    const std::vector<RemoteSpecialOfferStorage>& remote = DataTables::Instance().specialOffersStorage;
    const auto row = std::ranges::find(remote, viewId, &RemoteSpecialOfferStorage::offerId);

    std::vector<Handle<SceneObject>> views = customOffers();
    // The generic view comes last, so a custom one that matches as well is preferred.
    views.push_back(genericOffer());
    for (const Handle<SceneObject>& view : views)
        if (row == remote.end() ? view->Get<IOfferViewModel>()->ViewId() == viewId : view->Name() == row->windowName)
            return view.Get();
    return nullptr;
}

/*  A promotion that has been seen leaves the queue; an offer with a price stays.  */
void SpecialOffersViewModel::CloseOffer() {
    if (!page_->Get<BaseOfferViewModel>()) {
        // After the erasure current_ already points at the following offer. With three offers and
        // the last one seen, current_ is 2 of 2 and ShowPage wraps to 0; once none are left, it
        // hides the window.
        offersQueue_.erase(offersQueue_.begin() + static_cast<std::ptrdiff_t>(current_));
        PrepareThumbnails();
    }
    ShowPage(current_);
}

}
