/*  Opens the window about one trainer.  */
#pragma once

#include "game/gym/persons/IPersonInfo.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

/* Carries to the window a handle of the trainer it is about; without one, the handle keeps its
   default. */
struct TrainerInfoWindowOptions : IWindowOptions {
    TrainerInfoWindowOptions() = default;
    explicit TrainerInfoWindowOptions(Handle<IPersonTrainerInfo> trainer)
        : trainer(std::move(trainer)) {}

    Handle<IPersonTrainerInfo> trainer;
};

}
