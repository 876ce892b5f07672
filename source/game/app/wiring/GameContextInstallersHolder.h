/*  The add-ons of this program, and the steps in which they come into it and into each gym.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <memory>
#include <vector>

namespace engine {
class Context;
}

namespace Quillfen::Liftora {

class IAddonInstaller;
using Addons = std::vector<std::shared_ptr<IAddonInstaller>>;

class GameContextInstallersHolder : public Object {
public:
    explicit GameContextInstallersHolder(Addons addons)
        : addons_(std::move(addons)) {}

    void InstallApplication(Context& app) const;
    void InstallGym(Context& gym) const;
    void InstallSceneObjects() const;
    void PrepareLogic(Context& gym) const;

private:
    Addons addons_;
};

}
