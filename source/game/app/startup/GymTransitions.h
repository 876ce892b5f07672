/*  A road leads to a running gym: the start of the program, a reload, a visit to a friend, the way home. Only one is
    taken at a time, for each takes the gym away that another one would need.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/app/startup/StartupWatch.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

class GymTransitions : public Object {
public:
    bool IsUnderway() const { return isUnderway_; }
    /*  False while another one is.  */
    bool TryBegin() {
        if (std::exchange(isUnderway_, true)) return false;
        startupWatch->Start();
        return true;
    }
    /*  One that is given up. Arriving ends it by itself.  */
    void End() { isUnderway_ = false; }

private:
    void OnInjected() override {
        switchGameState->AddListener(this, [this](GameState state) {
            if (state == GameState::Game) End();
        });
    }

    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<StartupWatch> startupWatch{this};
    bool isUnderway_ = false;
};

}
