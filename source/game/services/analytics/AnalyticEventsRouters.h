/*  Routers listen to the game's own signals and report them, so that the senders need not know of analytics. A router
    listens from the moment at which something injects it until its gym ends.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

#include <memory>

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ICachedWallet;
class IFriendsManager;
class IPlayerProfileManager;
class Player;
struct GymLikeData;
namespace Signals {
class FixHelpProvided;
class FixHelpRequested;
class FixHelpRequestShared;
class FollowerChanged;
class GymLiked;
}

class AnalyticEventsRouter : public Object {
protected:
    Inject<IAnalytics> analytics{this};
    Inject<ICachedWallet> cachedWallet{this};

    virtual void Subscribe() = 0;

private:
    void OnInjected() final { Subscribe(); }
};

/*  Help with repairs, likes and followers.  */
class SocialEventsRouter : public AnalyticEventsRouter {
    void Subscribe() override;
    void OnFixHelpRequestShared();
    void OnFixHelpRequested(int equipmentId);
    void OnFixHelpProvided(int equipmentId);
    void OnGymLiked(GymLikeData like);
    void OnFollowerChanged(std::shared_ptr<Player> player);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IFriendsManager> friendsManager{this};
    Inject<Signals::FollowerChanged> followerChanged{this};
    Inject<Signals::GymLiked> gymLiked{this};
    Inject<Signals::FixHelpProvided> fixHelpProvided{this};
    Inject<Signals::FixHelpRequested> fixHelpRequested{this};
    Inject<Signals::FixHelpRequestShared> fixHelpRequestShared{this};
};

}
