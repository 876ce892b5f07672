/*  The device's login at the game server. It begins once the player's gym runs, and holds until Logout; the server's
    answer names the profile that this device plays, which is then stored.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "game/services/network/NetworkStatus.h"
#include "game/services/server/ServerRecords.h"

namespace Quillfen::Liftora {

class LocallySavedData;
class XNetworkCore;

class Session : public Object {
public:
    /*  Makes this the device whose saves the server takes.  */
    virtual Task<LoginStatus> TryStartSession();
    /*  Called before each request that needs a login. Returns NotInitialized while there is no session.  */
    Task<LoginStatus> RefreshLogin();
    /*  The server is not told.  */
    virtual void Logout();

    bool SessionStarted() const { return sessionStarted_; }
    const std::optional<LoginData>& Data() const { return data_; }
    /*  The server had never heard of this device.  */
    bool IsNewClient() const { return isNewClient_; } /* Nothing shipped uses it yet. */

    Event<const LoginData&> onLoginSuccess;
    Event<> loggedOut;

private:
    /*  Whatever goes wrong, the status is InvalidResponse.  */
    Task<LoginStatus> Login(bool isStartupLogin);
    void StoreProfileId(const std::string& profileId);

    Inject<LocallySavedData> localData{this};
    Inject<XNetworkCore> networkCore{this};

    std::optional<LoginData> data_;
    bool isNewClient_ = false, sessionStarted_ = false;
    int logouts_ = 0;
};

}
