/*  Plays the cut scenes of content/machines/Scenarios/CutScenes.  */
#pragma once

#include "game/Common.h"

#include <string_view>

namespace Quillfen::Liftora {

class CutScene;

class ICutScenesDirector {
public:
    static constexpr std::string_view NewTrainer = "NewTrainer";

    virtual ~ICutScenesDirector() = default;
    /*  Returns the playing copy. Throws for an id that no cut scene has.  */
    virtual CutScene& Run(std::string_view id) = 0;
};

}
