#include "game/core/framework/Feature.h"
#include "game/services/social/FacebookBonusListener.h"
#include "game/services/social/ISocialManager.h"
#include "game/services/social/SocialSignals.h"
#include "game/services/social/SocialStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<SocialNetworkIndicator>("Quillfen.Liftora.View.UI.Components.SocialNetworkIndicator");
}

void BindApp(Context& app) {
    app.Bind<ISocialManager>().To<SocialManager>().Shared();
    app.BindEachShared<AvatarLoader, SocialNetworkStateChanged, SocialFriendsUpdated>();
}

void BindGym(Context& gym, GameMode) { gym.Bind<FacebookBonusListener>(); }
}

extern const Feature socialFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
