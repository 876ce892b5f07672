/*
 * Turns the network status into an icon on the HUD and a reported failure into a pop-up. At its
 * start the view listens to both signals and then applies the status that the checker holds
 * already, so the icon is right before the first change comes. Icon and pop-up take their header
 * and picture from the same lookups by status.
 */
#include "game/ui/hud/HudNotices.h"

#include "engine/values/Texts.h"
#include "game/core/localization/Loc.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/NetworkSignals.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/views/UIHintBehaviour.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
std::string HeaderOf(GenericNetworkStatus status) {
    return Loc::Get(Format("GenericNetworkStatus{0}Header", NameOf(status)));
}

/*  Where the connection is at fault, the text tells what it is needed for.  */
std::string ReasonOf(GenericNetworkStatus status) {
    using enum GenericNetworkStatus;
    if (status == NetworkUnavailable || status == ConnectionFailed || status == NotInitialized)
        return Loc::Get("inAppPurchaseNotAvailableMessage");
    // The message gets the header as its first argument and an empty string as its second;
    // trimming takes off blanks that the empty one leaves at an end.
    const std::string text = Loc::Get(Format("GenericNetworkStatus{0}Message", NameOf(status)), HeaderOf(status), "");
    return std::string(Trimmed(text)); // nothing is known of the server's own note
}
}

void InternetCheckerView::OnStart() {
    networkStatusChanged->AddListener(this, &InternetCheckerView::Apply);
    reportNetworkStatus->AddListener(this, [this](GenericNetworkStatus status) { Report(status).Detach(); });
    Apply(networkStatusChecker->CurrentStatus());
}

std::string InternetCheckerView::IconOf(GenericNetworkStatus status) const {
    // The empty string for OK is what Apply takes as the sign to hide. Other statuses index the
    // list by their number, so its order must follow the enum's.
    return status == GenericNetworkStatus::OK ? std::string() : networkStatusIcons()[static_cast<int>(status)];
}

void InternetCheckerView::Apply(GenericNetworkStatus status) {
    const std::string picture = IconOf(status);
    GetObject().SetActive(!picture.empty()); // its tooltip goes with it
    icon()->SetIcon(picture);
    if (const auto hint = GetObject().Get<UIHintBehaviour>()) {
        hint->customTransform.Set(hintRoot());
        hint->desc.Set(HeaderOf(status));
    }
}

Task<> InternetCheckerView::Report(GenericNetworkStatus status) {
    co_await NextFrame(); // whoever reports it may still be closing his window
    GUIRoot::View<ConfirmWnd>().OnCustom(
        {.header = HeaderOf(status), .text = ReasonOf(status), .customIcon = IconOf(status)});
}

}
