/*  Whose gym is shown, while it is not the player's own.  */
#pragma once

#include "game/core/state/Game.h"

#include <memory>

namespace Quillfen::Liftora {

class Player;

class GymOwner : public Object {
public:
    const std::shared_ptr<Player>& Owner() const {
        if (game->IsInMainMode()) throw std::logic_error("Getting Gym's Owner in main mode not supported yet");
        return owner_;
    }
    void SetOwner(std::shared_ptr<Player> owner) { owner_ = std::move(owner); }

private:
    Inject<Game> game{this};
    std::shared_ptr<Player> owner_;
};

}
