/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/container/Context.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/features/wheeloffortune/WheelOfFortuneConfig.h"

namespace Quillfen::Liftora {

class WheelOfFortuneInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.WheelOfFortune"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.WheelOfFortune"; }
    void InstallApplication(Context& app) override { RegisterObjectToConfigure<WheelOfFortuneConfig>(app); }
};

}
