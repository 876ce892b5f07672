/*  The root of the first scene, which is never unloaded. It owns the context of the whole program, and is the update
    host named "Global".  */
#pragma once

#include "game/core/framework/CoroutinerContextView.h"

namespace Quillfen::Liftora {

class Game;

class AppRoot : public CoroutinerContextView {
    void OnWake() override;
    /*  The context starts here, when all of the scene has woken and can be bound.  */
    void OnStart() override;
    void OnQuitting();

    Inject<Game> game{this};
};

}
