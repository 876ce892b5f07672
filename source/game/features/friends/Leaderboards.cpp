/*
 * Requests a page of a leaderboard from the game server and hands the outcome to the listeners by
 * signal, and decides by the player's level whether the leaderboards are open to him.
 */
#include "game/features/friends/Leaderboards.h"

#include "engine/files/Settings.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/server/IServerApi.h"

namespace Quillfen::Liftora {

bool Leaderboards::IsAvailable() const { return SettingsOf<NetworkCoreSettings>().HasServer(); }
int Leaderboards::UnlockLevel() const { return DataTables::Instance().balanceData.startLevels.leaderboard; }
bool Leaderboards::IsLocked() const { return playerProfileManager->Level() < UnlockLevel(); }

Task<> Leaderboards::RequestLeaderboard(int firstIndex, bool friendsOnly, std::string id) {
    Debug::Log("index: {0}", firstIndex);
    const auto answer = co_await serverApi->GetLeaderboardAsync(firstIndex, friendsOnly, std::move(id));
    Debug::Log("Leadeboard status: {0}", NameOf(answer.status));

    // Not treated as a failure: the listeners get data with this flag set, and an empty response
    // if the server sent no result, so that they can tell a missing account from an error.
    const bool isNotConnected = answer.status == GetLeaderboardStatus::NoSocialProfile;
    if (!answer.IsOk() && !isNotConnected) co_return leaderboardUpdated->Dispatch(std::nullopt);
    leaderboardUpdated->Dispatch(
        LeaderboardData{answer.result.value_or(LeaderboardResponseData()), friendsOnly, firstIndex, isNotConnected});
}

}
