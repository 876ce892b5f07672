/*  A step of the gym's start: every purchase that the store still holds is delivered, and the player is thanked for
    each before the start goes on.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace platform {
class IIapStore;
}

namespace Quillfen::Liftora {

class Game;
class PurchasePayout;

class CheckPendingProductCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;

    Inject<IIapStore> iapStore{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<Game> game{this};
};

}
