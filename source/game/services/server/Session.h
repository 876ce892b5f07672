/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/services/network/NetworkStatus.h"

namespace Quillfen::Liftora {

class Session : public Object {
public:
    virtual Task<LoginStatus> TryStartSession() { co_return LoginStatus::NotInitialized; }
    virtual void Logout() {}
};

}
