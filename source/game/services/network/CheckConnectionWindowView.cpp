/*
 * Links the window to the regular check and lets it close only after a check of its own has
 * succeeded.
 */
#include "game/services/network/CheckConnectionWindowView.h"

#include "game/services/network/ConnectionCheckWrapper.h"
#include "game/services/network/InternetChecker.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void CheckConnectionWindowView::Init() {
    if (connectionCheckWrapper) connectionCheckWrapper->RegisterCheckConnectionWindowView(*this);
}

Task<> CheckConnectionWindowView::CloseWindow() {
    // The check suspends this task, so a second tap can arrive meanwhile; it ends here instead of
    // starting another check.
    if (isChecking()) co_return;
    isChecking.Set(true);
    // Without a checker the player counts as online, or the window could not be closed.
    const bool isOnline = !internetChecker || co_await internetChecker->StartChecking();
    isChecking.Set(false);
    if (!isOnline) co_return;
    internetAvailabilityChanged(true);
    if (IsVisible()) Hide();
}

void PresentationCheckConnection::OnWake() { GUIRoot::View<CheckConnectionWindowView>().Init(); }

}
