/*
 * Wires friends, leaderboards and the account gift into the game at two levels. RegisterClasses
 * gives the windows and HUD elements their string names. BindApp puts the friends manager and the
 * friend signals into the app's context, while BindGym adds the leaderboards and the gift's
 * listener to each gym's own.
 */
#include "game/core/framework/Feature.h"
#include "game/features/friends/FacebookBonusListener.h"
#include "game/features/friends/FriendSignals.h"
#include "game/features/friends/FriendsWindow.h"
#include "game/features/friends/LeaderboardWindow.h"
#include "game/features/friends/NetworkFriendsManager.h"
#include "game/features/friends/VisitPanels.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<FriendsWindow>("Quillfen.Liftora.View.UI.Windows.FriendsWindow");
    Register<FriendsWindowViewModel>("Quillfen.Liftora.View.UI.Windows.FriendsWindowViewModel");
    Register<FriendView>("Quillfen.Liftora.View.UI.Windows.FriendView");
    Register<LeaderboardWindow>("Quillfen.Liftora.View.UI.Windows.LeaderboardWindow");
    Register<LeaderboardWindowViewModel>("Quillfen.Liftora.View.UI.Windows.LeaderboardWindowViewModel");
    Register<GymOwnerHudElement>("Quillfen.Liftora.View.UI.HUD.Elements.GymOwnerHudElement");
    Register<GymOwnerViewModel>("Quillfen.Liftora.View.UI.HUD.Elements.GymOwnerViewModel");
    Register<LikesPanelViewModel>("Quillfen.Liftora.View.UI.HUD.Elements.LikesPanelViewModel");
}

void BindApp(Context& app) {
    app.Bind<IFriendsManager>().To<NetworkFriendsManager>().Shared();
    app.BindEachShared<Signals::FriendsExpired, Signals::FollowerChanged, Signals::GymLiked>();
}

// The mode is not looked at here, so FacebookBonusListener is bound in each gym and has to check
// for the main mode itself.
void BindGym(Context& gym, GameMode) {
    gym.Bind<Leaderboards, ILeaderboards>();
    gym.BindEach<FacebookBonusListener, Signals::LeaderboardUpdatedSignal>();
}
}

extern const Feature friendsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
