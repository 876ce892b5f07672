/*  The add-on of the lucky wheel.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

/* Installs the wheel in two contexts, the configuration in the application's and everything else
   in the gym's; Prepare relies on the gym's bindings being there already. */
class WheelOfFortuneInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.WheelOfFortune"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.WheelOfFortune"; }
    void InstallApplication(Context& app) override;
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
