/*  The add-on of what trainers earn while the player is away, and of their lesson.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"
#include "game/features/trainers/LogicIdleTrainer.h"

namespace Quillfen::Liftora {

class TrainerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.Trainer"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Trainer"; }
    void InstallSharedComponents(Context& gym) override { gym.Bind<LogicIdleTrainer>(); }
    void Prepare(Context& gym) override { gym.Get<LogicIdleTrainer>().Prepare(); }
};

}
