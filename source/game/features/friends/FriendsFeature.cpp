#include "game/core/framework/Feature.h"
#include "game/features/friends/FriendSignals.h"
#include "game/features/friends/FriendsStandIns.h"
#include "game/features/friends/IFriendsManager.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    app.Bind<IFriendsManager>().To<NetworkFriendsManager>().Shared();
    app.BindEachShared<FriendsExpired, FollowerChanged, GymLiked>();
}
}

extern const Feature friendsFeature{.bindApp = BindApp};

}
