/*
 * Passes closing and the network's state on to a window's bindings and hooks. The status signal
 * and CheckNetwork() both end in OnNetworkStatus(), which calls a hook only on a change.
 */
#include "game/ui/windows/WindowViewModel.h"

#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/NetworkSignals.h"

namespace Quillfen::Liftora {

void WindowViewModel::BeforeOnInjected() {
    if (networkStatusChanged) networkStatusChanged->AddListener(this, &WindowViewModel::OnNetworkStatus);
}

void WindowViewModel::ReadyToClose() {
    close();
    isClosed.Set(true);
}

void WindowViewModel::CheckNetwork() { OnNetworkStatus(networkStatusChecker->CachedStatus()); }

void WindowViewModel::OnNetworkStatus(GenericNetworkStatus status) {
    const bool isUnavailable = status != GenericNetworkStatus::OK;
    if (isUnavailable == internetUnavailable()) return;
    // Set before the hook runs, so the hook already reads the new state.
    internetUnavailable.Set(isUnavailable);
    if (isUnavailable)
        OnNetworkDisabled();
    else
        OnNetworkEnabled();
}

}
