/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class TrainerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.Trainer"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Trainer"; }
};

}
