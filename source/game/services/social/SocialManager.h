/*  Makes and owns the clients of the networks that the platform offers.  */
#pragma once

#include "game/services/social/ISocialManager.h"

namespace platform {
class ISocialNetworksProvider;
}

namespace Quillfen::Liftora {

class SocialManager : public Object, public ISocialManager {
public:
    bool IsInitialized() const override { return isInitialized_; }
    Task<> InitializeAsync() override;
    std::vector<Handle<SocialNetwork>> GetAll() const override;

private:
    Inject<ISocialNetworksProvider> socialNetworksProvider{this};
    Inject<Context> binder{this};
    std::vector<Owned<SocialNetwork>> networks_;
    bool isInitialized_ = false;
};

}
