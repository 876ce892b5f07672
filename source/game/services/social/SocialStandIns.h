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

enum class SocialNetworkType;

class AvatarLoader : public Object {
public:
    /*  The name of the picture, as an icon takes it; empty if there is none.  */
    Task<std::string> GetAvatarAsync(SocialNetworkType, std::string /*socialId*/) { co_return ""; }
};

class SocialNetworkIndicator : public Component {
    Setting<std::string> socialNetworkType{this, "socialNetworkType"};
};

}
