/*  The add-on of the career: talents, their programs, and the events at which they race.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"
#include "game/features/career/CareerConfig.h"

namespace Quillfen::Liftora {

class CareerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.Career"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Career"; }
    void InstallApplication(Context& app) override;
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
