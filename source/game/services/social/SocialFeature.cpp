/*
 * Binds the social services to their implementations and registers the indicator's view class
 * under its full name.
 */
#include "game/core/framework/Feature.h"
#include "game/services/social/AvatarLoader.h"
#include "game/services/social/SocialConflictSolver.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/SocialNetworkIndicator.h"
#include "game/services/social/SocialSignals.h"
#include "platform/social/TestSocialService.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<SocialNetworkIndicator>("Quillfen.Liftora.View.UI.Components.SocialNetworkIndicator");
}

void BindApp(Context& app) {
    app.Bind<ISocialService>().To<TestSocialService>();
    // Each request gets a solver of its own, so two networks never wait on the same completion for
    // the player's choice.
    app.Bind<ISocialConflictSolver>().To<ManualSocialConflictSolver>().PerRequest();
    app.Bind<ISocialManager>().To<SocialManager>().Shared();
    app.BindEachShared<AvatarLoader, Signals::SocialNetworkStateChanged, Signals::SocialFriendsUpdated>();
}
}

extern const Feature socialFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
