/*
 * Turns a reported player action into progress on the offer. ProceedAction passes the untyped
 * parameters to a handler, which picks out the values it needs and calls the matching method of
 * ProteinBankOffer. The video handler also stands at the start of that road: it dispatches the
 * signal that leads back to its own Proceed.
 */
#include "game/shop/proteinbank/OfferActionHandlers.h"

#include "engine/container/Context.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/services/ads/Advertisements.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"

namespace Quillfen::Liftora {

namespace {
// Picks the first value stored as exactly T, so a handler relies on types and not on positions. A
// missing value becomes T(), such as 0 or an empty string.
template <class T> T FirstParameter(const std::vector<std::any>& parameters) {
    for (const std::any& each : parameters)
        if (const T* const found = std::any_cast<T>(&each)) return *found;
    return T();
}
}

void OnRewardedAdWatchedOfferHandler::OnInjected() {
    if (const Handle<Advertisements> ads = Advertisements::Instance())
        ads->onRewardedVideoWatched.Add(
            this, [this] { playerDidSomethingForOffer->Dispatch(InteractableOfferActionType::RewardedVideo, {}); });
}

void OnRewardedAdWatchedOfferHandler::Proceed(const std::vector<std::any>&) {
    proteinBankOffer->OnRewardedVideoWatched();
}

void OnUserSpentRavUroraOfferHandler::Proceed(const std::vector<std::any>& parameters) {
    proteinBankOffer->OnUserSpentSomething(FirstParameter<std::string>(parameters), FirstParameter<int>(parameters));
}

void VisitorFinishedExerciseOfferHandler::Proceed(const std::vector<std::any>& parameters) {
    proteinBankOffer->OnExerciseFinished(*FirstParameter<Handle<IPersonInfo>>(parameters));
}

void ProceedAction::Execute() {
    if (auto* const handler = injectionBinder->Find<IOfferActionHandler>(actionType())) handler->Proceed(parameters());
}

}
