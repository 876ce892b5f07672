/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/container/Context.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/features/career/CareerConfig.h"

namespace Quillfen::Liftora {

class CareerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.Career"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Career"; }
    void InstallApplication(Context& app) override { RegisterObjectToConfigure<CareerConfig>(app); }
};

}
