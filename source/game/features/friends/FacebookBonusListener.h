/*  Pays the one gift for linking an account, in the player's own gym.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/social/SocialSignals.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Game;
class IPlayerProfileManager;
class IRewarder;
class Session;
namespace Signals {
class SaveRequested;
}

/* Creating the object is not enough: it hears of network changes only once Initialize has run. */
class FacebookBonusListener : public Object {
public:
    void Initialize() { socialNetworkStateChanged->AddListener(this, &FacebookBonusListener::OnNetworkStateChanged); }

private:
    /* Runs for changes of each network and state, and returns early for those that do not complete
       a Facebook link. The profile's flag, not a member here, remembers the payment. */
    void OnNetworkStateChanged(SocialNetworkType type, SocialNetworkState state);

    Inject<Signals::SocialNetworkStateChanged> socialNetworkStateChanged{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Game> game{this};
    Inject<Session> session{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<IAnalytics> analytics{this};
};

}
