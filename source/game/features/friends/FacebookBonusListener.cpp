/*
 * Gives the reward for a linked Facebook account once per player profile. The handler acts on a
 * login that is also synced, and only with a started session, in the main mode and with the
 * profile's flag unset.
 */
#include "game/features/friends/FacebookBonusListener.h"

#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/Game.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/server/Session.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void FacebookBonusListener::OnNetworkStateChanged(SocialNetworkType type, SocialNetworkState state) {
    const bool isLinked = type == SocialNetworkType::Facebook && state == SocialNetworkState::LoggedInAndSynced;
    const bool isBeingLeft = !session->SessionStarted(); // for the gym that came with the account
    if (!isLinked || isBeingLeft || !game->IsInMainMode() || playerProfile->WasFBConnected()) return;

    // Set before paying, so a further notification, even one raised during the payment, stops at
    // the check above.
    playerProfile->SetWasFBConnected(true);
    const RavUrora gift(DataTables::Instance().balanceData.social.facebookConnectReward);
    rewarder->GiveReward(MakeShared<CurrencyReward>(gift, SpendingInfo{"Facebook", "Connection"}));
    saveRequested->Dispatch(SaveType::OnThisFrame);
    analytics->GameEvent("Connect to Facebook", {{"Level", playerProfile->Level()}});
}

}
