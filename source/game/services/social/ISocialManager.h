/*  The social networks with which a player can sign in. There are none until the login
    at the game server has worked.  */
#pragma once

#include "game/services/social/SocialNetwork.h"

namespace Quillfen::Liftora {

class ISocialManager {
public:
    virtual ~ISocialManager() = default;

    virtual bool IsInitialized() const = 0;
    virtual Task<> InitializeAsync() = 0;
    virtual std::vector<Handle<SocialNetwork>> GetAll() const = 0;

    /*  None if this build does not offer it.  */
    Handle<SocialNetwork> Get(SocialNetworkType type) const {
        for (const Handle<SocialNetwork>& network : GetAll())
            if (network->Type() == type) return network;
        return nullptr;
    }

    void SignOutEveryWhere() const {
        for (const Handle<SocialNetwork>& network : GetAll()) network->SignOut();
    }
};

}
