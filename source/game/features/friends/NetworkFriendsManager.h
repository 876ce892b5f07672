/*  Keeps the list of other players for as long as the program runs, and fetches it again when it expires.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/friends/IFriendsManager.h"

namespace Quillfen::Liftora {

class AvatarLoader;
class IServerApi;
class SignalScheduler;
enum class PlayerType;
namespace Signals {
class FollowerChanged;
class FriendsExpired;
class SocialFriendsUpdated;
}

class NetworkFriendsManager : public Object, public IFriendsManager {
public:
    void Initialize() override;
    Players Friends() const override { return cachedFriends_; }
    void FriendsRequested() override;
    DateTime NextRefreshTime() const override { return nextRefreshTime_; }

    int TotalFollowers() const override;
    bool CanAddMoreFollowers() const override;
    Task<> Follow(std::shared_ptr<Player> player) override;
    Task<> Unfollow(std::shared_ptr<Player> player) override;

private:
    void Refresh() { RefreshFriendsFromServer().Detach(); }
    Task<> RefreshFriendsFromServer();
    void ScheduleRefresh(float secondsTillExpire);
    void OnRelationChanged(const std::shared_ptr<Player>& player, PlayerType type);

    Inject<IServerApi> serverApi{this};
    Inject<AvatarLoader> avatarLoader{this};
    Inject<SignalScheduler> signalScheduler{this, "Global"};
    Inject<Signals::SocialFriendsUpdated> socialFriendsUpdated{this};
    Inject<Signals::FollowerChanged> followerChanged{this};
    Inject<Signals::FriendsExpired> friendsExpired{this};

    Players cachedFriends_;
    DateTime nextRefreshTime_;
    int refreshes_ = 0; /* they may overlap; only the latest counts */
};

}
