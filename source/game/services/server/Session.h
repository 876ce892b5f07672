/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "game/services/network/NetworkStatus.h"

namespace Quillfen::Liftora {

struct LoginData {
    std::string profileId;
};

class Session : public Object {
public:
    virtual Task<LoginStatus> TryStartSession() { co_return LoginStatus::NotInitialized; }
    virtual void Logout() {}

    Event<const LoginData&> onLoginSuccess;
};

}
