/*  The root of a gym's scene, on the object "Game Context". It owns the gym's context and is its update host.  */
#pragma once

#include "game/core/framework/CoroutinerContextView.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

class GameModeRoot : public CoroutinerContextView {
    void OnWake() override;
    void OnDestroyed() override;

    Inject<Signals::GameModeContextRemoved> gameModeContextRemoved{this};
};

}
