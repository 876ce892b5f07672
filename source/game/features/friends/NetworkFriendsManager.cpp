/*
 * Keeps friends, followed players and strangers from the server in one list, cachedFriends_. The
 * start, an expiry, a changed relation, the timer and a request that finds the list empty all lead
 * to the same refresh. It merges the two answers of the server with what was known before, plans
 * the next refresh and announces the list. Refreshes can overlap, so they are numbered, and one
 * that has been overtaken ends without touching the list.
 */
#include "game/features/friends/NetworkFriendsManager.h"

#include "engine/files/Settings.h"
#include "game/core/config/Constraints.h"
#include "game/core/framework/Debug.h"
#include "game/features/friends/FriendSignals.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/Player.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/SocialSignals.h"

namespace Quillfen::Liftora {

namespace {
constexpr double soonestRefresh = 30, latestRefresh = 7 * 86400, refreshMargin = 2; // seconds

IFriendsManager::Players PlayersOf(const std::vector<FriendInfo>& records) {
    IFriendsManager::Players players;
    for (const FriendInfo& record : records) players.push_back(std::make_shared<Player>(Player::From(record)));
    return players;
}

/*  Adds each player once, and no more of them than a window can show.  */
void Append(IFriendsManager::Players& players, const IFriendsManager::Players& more) {
    constexpr size_t longestList = 500;
    for (const std::shared_ptr<Player>& player : more) {
        // Whoever comes after the 500th is left out. Strangers are appended last, so they are the
        // first to go.
        if (players.size() == longestList) return;
        const auto isHim = [&player](const auto& each) { return each->profileId == player->profileId; };
        const bool isListed = std::ranges::any_of(players, isHim);
        // Zida is left out because the window puts her in front itself. Players without an id
        // could not be told from each other.
        if (!isListed && !player->profileId.empty() && !player->IsZida()) players.push_back(player);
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
    // Counts in the cached list, so the number is as fresh as the last refresh.
    return static_cast<int>(std::ranges::count(cachedFriends_, PlayerType::Followee, &Player::type));
}

bool NetworkFriendsManager::CanAddMoreFollowers() const { return TotalFollowers() < Constraints::FollowersLimit; }

Task<> NetworkFriendsManager::Follow(std::shared_ptr<Player> player) {
    const GenericNetworkStatus status = co_await serverApi->FollowAsync(player->profileId);
    if (status != GenericNetworkStatus::OK) co_return reportNetworkStatus->Dispatch(status);
    OnRelationChanged(player, PlayerType::Followee);
}

Task<> NetworkFriendsManager::Unfollow(std::shared_ptr<Player> player) {
    const auto isHim = [&player](const auto& each) { return each->profileId == player->profileId; };
    // Taken out before the server is asked, so the list is without him during the wait.
    std::erase_if(cachedFriends_, isHim);
    const GenericNetworkStatus status = co_await serverApi->UnfollowAsync(player->profileId);
    if (status == GenericNetworkStatus::OK) co_return OnRelationChanged(player, PlayerType::Stranger);
    // A refresh during the wait may have brought him back already, and he must not be listed
    // twice.
    if (std::ranges::none_of(cachedFriends_, isHim)) cachedFriends_.push_back(player);
    reportNetworkStatus->Dispatch(status);
}

void NetworkFriendsManager::OnRelationChanged(const std::shared_ptr<Player>& player, PlayerType type) {
    // Changes the shared player himself, so whoever holds the same object sees the new type before
    // the new list has come.
    player->type = type;
    Refresh();
    followerChanged->Dispatch(player);
}

/*  Whatever the server does not tell this time stays as it was, and is soon asked for again.  */
Task<> NetworkFriendsManager::RefreshFriendsFromServer() {
    Debug::Log("Refreshing friends...");
    // The planned refresh is called off, since this one plans its own.
    if (nextRefresh_) nextRefresh_->End();
    const int refresh = ++refreshes_;
    const IServerApi::Friends known = co_await serverApi->GetFriendsAsync(/*silentErrors=*/true);
    const auto strangers = co_await serverApi->GetPossibleFriendsAsync();
    // If refresh 3 starts while 2 is waiting, 2 finds another number here and stops, and its older
    // answers are dropped.
    if (refresh != refreshes_) co_return;

    // NotExists counts as an answer too, so the old friends are then not carried over.
    const bool toldFriends = known.first == GetFriendsStatus::OK || known.first == GetFriendsStatus::NotExists;
    Players before = std::exchange(cachedFriends_, {});
    // Moves the strangers behind all others and keeps the order within both groups, so that each
    // group can be kept or replaced by itself.
    const auto strangersBefore =
        std::ranges::stable_partition(before, [](const auto& player) { return player->type != PlayerType::Stranger; });
    Append(cachedFriends_, toldFriends ? PlayersOf(known.second) : Players(before.begin(), strangersBefore.begin()));
    // After a failure the old strangers stay. An answer that is in order but has no result leaves
    // none.
    if (!strangers.IsOk())
        Append(cachedFriends_, Players(strangersBefore.begin(), strangersBefore.end()));
    else if (strangers.result)
        Append(cachedFriends_, PlayersOf(strangers.result->records));

    std::optional<double> pause;
    if (strangers.result) {
        // The margin is added after the limits: 10 seconds become 32, and 100 become 102.
        pause = std::clamp<double>(strangers.result->secondsTillExpire, soonestRefresh, latestRefresh) + refreshMargin;
        expiresAt_ = Clock::Current().RealTime() + *pause;
    }
    const bool hasFailed = !toldFriends || !strangers.IsOk();
    // Shortens the pause but leaves expiresAt_ alone, so the time shown to the player still runs
    // to the expiry that the server gave. Without a server there is no such retry.
    if (hasFailed && SettingsOf<NetworkCoreSettings>().HasServer()) pause = soonestRefresh;
    if (pause) nextRefresh_ = RefreshAfter(*pause);
    socialFriendsUpdated->Dispatch(cachedFriends_);
}

Task<> NetworkFriendsManager::RefreshAfter(double seconds) {
    co_await RealSeconds(seconds);
    // Let go of first, because the refresh ends whatever nextRefresh_ holds, and that would be
    // this very task.
    nextRefresh_.reset();
    Refresh();
}

}
