/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Setting.h"
#include "game/services/social/ISocialManager.h"

#include <vector>

namespace Quillfen::Liftora {

class SocialManager : public Object, public ISocialManager {
public:
    bool IsInitialized() const override { return isInitialized_; }
    Task<> InitializeAsync() override {
        isInitialized_ = true;
        co_return;
    }
    std::vector<Handle<SocialNetwork>> GetAll() const override { return {}; }

private:
    bool isInitialized_ = false;
};

class AvatarLoader : public Object {};

class SocialNetworkIndicator : public Component {
    Setting<std::string> socialNetworkType{this, "socialNetworkType"};
};

}
