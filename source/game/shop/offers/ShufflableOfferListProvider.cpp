/*
 * Keeps the offers that the two commands add and remove. An offer is listed once at most, and
 * callers get a copy without empty handles.
 */
#include "game/shop/offers/ShufflableOfferListProvider.h"

#include <algorithm>

namespace Quillfen::Liftora {

void ShufflableOfferListProvider::AddShufflable(Handle<IShufflableOffer> offer) {
    // Stored back without empty handles, so the list is pruned even if the new offer is refused
    // below.
    shufflableOffers_ = GetShufflableOfferList();
    if (!offer || std::ranges::count(shufflableOffers_, offer) > 0) return;
    shufflableOffers_.push_back(offer);
    shufflableListChanged->Dispatch();
}

void ShufflableOfferListProvider::RemoveShufflable(std::string_view viewId) {
    // Empty handles can still be in the list here, so each is tested before its view id is read.
    const auto found = std::ranges::find_if(
        shufflableOffers_, [&](const Handle<IShufflableOffer>& offer) { return offer && offer->ViewId() == viewId; });
    if (found != shufflableOffers_.end()) shufflableOffers_.erase(found);
}

std::vector<Handle<IShufflableOffer>> ShufflableOfferListProvider::GetShufflableOfferList() const {
    std::vector<Handle<IShufflableOffer>> living = shufflableOffers_;
    std::erase(living, nullptr);
    return living;
}

}
