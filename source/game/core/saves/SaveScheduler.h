/*  Makes saves of the requests for them: one at the end of a frame however many have asked, or at once. While something
    blocks saving none is made, and the one that is owed follows when the last reason has gone.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/SaveSignals.h"

#include <vector>

namespace Quillfen::Liftora {

class Game;
class ICoroutineProvider;
class ISaver;

/*  Has no operations: it works as soon as it is there.  */
class ISaveScheduler {};

class SaveScheduler : public Object, public ISaveScheduler {
    void OnInjected() override;
    void OnSaveRequested(SaveType type);
    void OnChangeSaveBehaviour(SaveBehaviour behaviour, SaveBlockingContext context);
    void CheckForSave();
    /*  The save is on the disk when this returns.  */
    void PerformSave(std::shared_ptr<Transaction> transaction);
    /*  The frames go on while the disk works.  */
    void StartSave(std::shared_ptr<Transaction> transaction);
    std::string ListBlockers() const;

    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::TransactionalSaveRequested> transactionalSaveRequested{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::SaveReady> saveReady{this};
    Inject<Game> game{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<ISaver> saver{this};

    std::vector<SaveBlockingContext> saveBlockers_{SaveBlockingContext::Initial}; /* each as often as it was given */
    bool frameSaveRequested_ = false;
    bool isSaveOwed_ = false;
};

/*  A friend's gym is never saved.  */
class DemoModeSaveScheduler : public Object, public ISaveScheduler {};

}
