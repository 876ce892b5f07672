/*  Tells when what has just changed is on the disk. Whoever moves something into the save from elsewhere, as a purchase
    from the store's ledger, lets the other place forget it only then:

        co_await saveReceipt->Written();
        preferences.Remove(paymentKey);  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
class Transaction;
namespace Signals {
class SaveReady;
class SaveRequested;
}

class SaveReceipt : public Object {
public:
    /*  Asks for a save. Done when one that was made from now on is on the disk, however long saving is blocked.  */
    Task<> Written();

private:
    void OnInjected() override;

    Inject<Game> game{this};
    Inject<Signals::SaveReady> saveReady{this};
    Inject<Signals::SaveRequested> saveRequested{this};

    Completion<std::shared_ptr<Transaction>> nextSave_;
};

}
