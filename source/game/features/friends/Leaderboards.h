/*  Asks the game server for a page of a leaderboard.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/Signal.h"
#include "game/features/friends/ILeaderboards.h"
#include "game/services/server/ServerRecords.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IServerApi;

struct LeaderboardData : LeaderboardResponseData {
    bool isFriendsOnly = false;
    int firstIndex = 0;
    bool notConnectedToLeaderboard = false; /* the friends' board needs a linked account; there are no records */
};

namespace Signals {
/*  Comes without data after a failure.  */
class LeaderboardUpdatedSignal : public Signal<const std::optional<LeaderboardData>&> {};
}

class Leaderboards : public Object, public ILeaderboards {
public:
    bool IsAvailable() const override;
    int UnlockLevel() const override;
    bool IsLocked() const override;
    /*  The page comes with the LeaderboardUpdatedSignal.  */
    Task<> RequestLeaderboard(int firstIndex, bool friendsOnly, std::string id);

private:
    Inject<IServerApi> serverApi{this};
    Inject<IPlayerProfileManager> playerProfileManager{this};
    Inject<Signals::LeaderboardUpdatedSignal> leaderboardUpdated{this};
};

}
