/*  The game server. What goes wrong on the way is a status, never an error.  */
#pragma once

#include "engine/time/Task.h"
#include "game/services/network/NetworkStatus.h"

#include <optional>
#include <string>

namespace Quillfen::Liftora {

struct BootResponse {
    GenericNetworkStatus genericStatus = GenericNetworkStatus::OK; /* of the way there and back */
    GenericNetworkStatus status = GenericNetworkStatus::OK;
    bool isNewestApi = false; /* the server asks for a newer version of the game */
    std::string maintenanceMessage = {};
};

class IServerApi {
public:
    virtual ~IServerApi() = default;

    /*  The first request: is the server there, and does it take this version? Seconds.  */
    virtual Task<BootResponse> BootAsync(float connectTimeout, float timeout) = 0;
    /*  Asks the player's friends to repair one of his pieces; and repairs one of a friend's.  */
    virtual Task<GenericNetworkStatus> AskForHelpAsync(int eid) = 0;
    virtual Task<GenericNetworkStatus> ProvideHelpAsync(std::string friendId, int equipId) = 0;
    /*  For administrators: the client id behind a profile. None if the server does not tell.  */
    virtual Task<std::optional<std::string>> GetCidAsync(std::string profileId, std::string adminKey) = 0;
    /*  Has the server forget the player's name and picture.  */
    virtual Task<GenericNetworkStatus> RevokePrivateDataCollectingConsent() = 0;

    bool offline = false; /* the player has chosen to go on without it */
};

}
