/*  Asks the player after a new level to rate the game in its store, or to write what could be better. He is asked again
    until the store's page has opened for him.  */
#pragma once

#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

class ILogicPlayerProfile;
class IModalConfirmWindow;
class LocallySavedData;
namespace Signals {
class ContactSupportRequest;
class SaveRequested;
}

class RateUsViewModel : public WindowViewModel {
    void RateUs();
    void SendMail();

    Inject<IStoreOpener> storeOpener{this};
    Inject<IAnalytics> analytics{this};
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<IModalConfirmWindow> messages{this};
    Inject<Signals::ContactSupportRequest> contactSupportRequest{this};
    Inject<Signals::SaveRequested> saveRequested{this};

    Operation rateUs_{this, "RateUs", &RateUsViewModel::RateUs};
    Operation sendMail_{this, "SendMail", &RateUsViewModel::SendMail};
};

class RateUsWindow : public WindowOf<RateUsViewModel>, public IDetour {
    WindowType GetWindowType() const override { return WindowTypes::RateUs(); }
};

}
