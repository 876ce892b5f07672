/*  Pictures of the game's own scenes, for tests and benchmarks.  */
#pragma once

#include "engine/preview/WindowPictures.h"
#include "game/gym/world/EstateSource.h"

namespace Quillfen::Liftora {

struct GamePictures : WindowPictures {
    GamePictures(int width, int height)
        : WindowPictures("", {width, height}) {
        EstateSource::AddTo(Templates(), "look", GetRenderer().models);
    }
};

}
