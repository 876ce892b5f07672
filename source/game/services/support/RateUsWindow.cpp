/*
 * Carries out the two answers to the request for a rating: opening the store's page or writing a
 * mail. Both end by hiding the window.
 */
#include "game/services/support/RateUsWindow.h"

#include "engine/Facts.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/support/AddressNotice.h"

namespace Quillfen::Liftora {

void RateUsViewModel::RateUs() {
    // The rating counts as given only if the store opened; otherwise nothing is recorded and the
    // player is shown the address instead.
    if (storeOpener->OpenStore()) {
        analytics->GameEvent("RateUS");
        playerProfile->SetAlreadyRateUs();
        saveRequested->Dispatch(SaveType::OnThisFrame);
    } else {
        ShowAddress(*messages, storeOpener->StoreUrl()).Detach();
    }
    ReadyToHide();
}

void RateUsViewModel::SendMail() {
    const Facts& facts = Facts::Current();
    const std::string& id = locallySavedData->ProfileId();
    const SupportRequest request{
        Format("{0} improvements (Player id: {1}, v{2})", facts.product, id.empty() ? "<none>" : id, facts.version),
        Format("Hello {0}!\n\n", facts.company)};
    contactSupportRequest->Dispatch(request);
    ReadyToHide();
}

}
