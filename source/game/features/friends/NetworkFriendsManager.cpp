#include "game/features/friends/NetworkFriendsManager.h"

#include "game/core/config/Constraints.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/features/friends/FriendSignals.h"
#include "game/services/network/Player.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/AvatarLoader.h"
#include "game/services/social/SocialSignals.h"

namespace Quillfen::Liftora {

namespace {
/*  Each player once, and no more of them than a window can show.  */
void AppendPlayers(IFriendsManager::Players& players, const std::vector<FriendInfo>& records) {
    constexpr size_t longestList = 500;
    for (const FriendInfo& record : records) {
        if (players.size() == longestList) return;
        auto player = std::make_shared<Player>(Player::From(record));
        const bool isListed = std::ranges::count(players, record.profileId, &Player::profileId) > 0;
        if (!isListed && !record.profileId.empty() && !player->IsZida()) players.push_back(std::move(player));
    }
}
}

void NetworkFriendsManager::Initialize() {
    friendsExpired->AddListener(this, &NetworkFriendsManager::Refresh);
    Refresh();
}

void NetworkFriendsManager::FriendsRequested() {
    if (cachedFriends_.empty())
        Refresh();
    else
        socialFriendsUpdated->Dispatch(cachedFriends_);
}

int NetworkFriendsManager::TotalFollowers() const {
    return static_cast<int>(std::ranges::count(cachedFriends_, PlayerType::Followee, &Player::type));
}

bool NetworkFriendsManager::CanAddMoreFollowers() const { return TotalFollowers() < Constraints::FollowersLimit; }

Task<> NetworkFriendsManager::Follow(std::shared_ptr<Player> player) {
    if (co_await serverApi->FollowAsync(player->profileId) == GenericNetworkStatus::OK)
        OnRelationChanged(player, PlayerType::Followee);
}

Task<> NetworkFriendsManager::Unfollow(std::shared_ptr<Player> player) {
    const auto isHim = [&player](const auto& each) { return each->profileId == player->profileId; };
    std::erase_if(cachedFriends_, isHim);
    if (co_await serverApi->UnfollowAsync(player->profileId) == GenericNetworkStatus::OK)
        OnRelationChanged(player, PlayerType::Stranger);
    else if (std::ranges::none_of(cachedFriends_, isHim))
        cachedFriends_.push_back(player);
}

void NetworkFriendsManager::OnRelationChanged(const std::shared_ptr<Player>& player, PlayerType type) {
    player->type = type;
    Refresh();
    followerChanged->Dispatch(player);
}

Task<> NetworkFriendsManager::RefreshFriendsFromServer() {
    Debug::Log("Refreshing friends...");
    const int refresh = ++refreshes_;
    const IServerApi::Friends known = co_await serverApi->GetFriendsAsync(/*silentErrors=*/true);
    const auto strangers = co_await serverApi->GetPossibleFriendsAsync();
    if (refresh != refreshes_) co_return;

    cachedFriends_.clear();
    AppendPlayers(cachedFriends_, known.second);
    if (strangers.result) {
        AppendPlayers(cachedFriends_, strangers.result->records);
        ScheduleRefresh(strangers.result->secondsTillExpire);
    }
    for (const std::shared_ptr<Player>& player : cachedFriends_) avatarLoader->RefreshAvatarFor(*player).Detach();
    socialFriendsUpdated->Dispatch(cachedFriends_);
}

void NetworkFriendsManager::ScheduleRefresh(float secondsTillExpire) {
    constexpr float soonest = 30, latest = 7 * 86400, margin = 2;
    const float seconds = std::min(latest, std::max(soonest, secondsTillExpire)) + margin;
    nextRefreshTime_ = Clock::Current().Utc() + TimeSpan::FromSeconds(seconds);
    signalScheduler->Schedule<Signals::FriendsExpired>(nextRefreshTime_, /*unique=*/true);
}

}
