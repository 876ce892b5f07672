/*  Pictures of the game's own scenes, for tests and benchmarks.  */
#pragma once

#include "engine/drawing/interface/WindowPictures.h"
#include "game/world/EstateSource.h"

namespace Quillfen::Liftora {

struct GamePictures : WindowPictures {
    GamePictures(int width, int height)
        : WindowPictures("", {width, height}) {
        EstateSource::AddTo(Templates(), "look", GetStudio().models);
    }
};

}
