/*  Keeps the list of other players for as long as the program runs, and fetches it again when it expires.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Clock.h"
#include "game/features/friends/IFriendsManager.h"

namespace Quillfen::Liftora {

class IServerApi;
enum class PlayerType;
namespace Signals {
class FollowerChanged;
class FriendsExpired;
class ReportNetworkStatus;
class SocialFriendsUpdated;
}

class NetworkFriendsManager : public Object, public IFriendsManager {
public:
    void Initialize() override;
    Players Friends() const override { return cachedFriends_; }
    void FriendsRequested() override;
    TimeSpan TimeToRefresh() const override {
        return TimeSpan::FromSeconds(std::max(0.0, expiresAt_ - Clock::Current().RealTime()));
    }

    int TotalFollowers() const override;
    bool CanAddMoreFollowers() const override;
    Task<> Follow(std::shared_ptr<Player> player) override;
    Task<> Unfollow(std::shared_ptr<Player> player) override;

private:
    void Refresh() { RefreshFriendsFromServer().Detach(); }
    Task<> RefreshFriendsFromServer();
    Task<> RefreshAfter(double seconds);
    void OnRelationChanged(const std::shared_ptr<Player>& player, PlayerType type);

    Inject<IServerApi> serverApi{this};
    Inject<Signals::SocialFriendsUpdated> socialFriendsUpdated{this};
    Inject<Signals::FollowerChanged> followerChanged{this};
    Inject<Signals::FriendsExpired> friendsExpired{this};
    Inject<Signals::ReportNetworkStatus> reportNetworkStatus{this};

    Players cachedFriends_;
    double expiresAt_ = 0; /* in real time, since the player can set the clock */
    int refreshes_ = 0;    /* they may overlap; only the latest counts */
    std::optional<Task<>> nextRefresh_;
};

}
