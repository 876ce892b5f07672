/*
 * Keeps a toggle in step with the state of one network. A tap that turns it on starts Connect, and
 * ShowState then waits for the outcome and sets the toggle, the text and whether taps are heeded.
 */
#include "game/services/social/SocialNetworkIndicator.h"

#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "game/core/framework/Debug.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/social/ISocialManager.h"

namespace Quillfen::Liftora {

void SocialNetworkIndicator::OnStart() {
    network_ = socialManager->Get(socialNetworkType());
    if (!network_ || network_->State() == SocialNetworkState::Unitialized) return GetObject().SetActive(false);
    toggle()->change.Add(this, &SocialNetworkIndicator::OnToggleValueChanged);
    ShowState().Detach();
}

void SocialNetworkIndicator::OnToggleValueChanged(bool isOn) {
    if (isOn && isListeningToToggle_) Connect().Detach();
    // If a synced player taps it off, isOn is false while IsSynced is true, so it is set on again.
    if (isOn != network_->IsSynced()) toggle()->SetOn(!isOn); // it shows what is so, not what was tapped
}

Task<> SocialNetworkIndicator::Connect() {
    // Further taps start no second sign-in until ShowState has seen how this one ended.
    isListeningToToggle_ = false;
    co_await network_->ConnectPlayer(&*userLegal);
    Debug::Log("State of {0} after login: {1}", NameOf(socialNetworkType()), NameOf(network_->State()));
    co_await ShowState();
}

Task<> SocialNetworkIndicator::ShowState() {
    while (network_->State() == SocialNetworkState::Syncing) co_await NextFrame();
    toggle()->SetOn(network_->IsSynced());
    text()->text.Set(Words::Key(localeIdForConnectButton()));
    // Once synced, taps no longer connect; after a failed attempt they do again.
    isListeningToToggle_ = !network_->IsSynced();
    if (!network_->IsSynced()) co_return;
    if (const std::optional<UserData> user = co_await network_->GetUserDataAsync())
        co_return text()->SetText(user->name);
    if (!network_->IsSynced()) co_await ShowState(); // the network has signed him out
}

}
