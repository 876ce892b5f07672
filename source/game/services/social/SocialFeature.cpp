#include "game/core/framework/Feature.h"
#include "game/services/social/FacebookBonusListener.h"
#include "game/services/social/ISocialManager.h"
#include "game/services/social/SocialSignals.h"
#include "game/services/social/SocialStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    app.Bind<ISocialManager>().To<SocialManager>().Shared();
    app.BindEachShared<AvatarLoader, SocialNetworkStateChanged, SocialFriendsUpdated>();
}

void BindGym(Context& gym, GameMode) { gym.Bind<FacebookBonusListener>(); }
}

extern const Feature socialFeature{.bindApp = BindApp, .bindGym = BindGym};

}
