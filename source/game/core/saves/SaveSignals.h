/*  Asking for saves, and keeping them from being made.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <memory>

namespace Quillfen::Liftora {

class SaveData;
class Transaction;

/*  "Soon" is at the end of this frame, too.  */
enum class SaveType { OnThisFrame, Soon, Immediate };
enum class SaveBehaviour { SaveDisabled, SaveEnabled };
/*  Why nothing is saved for a while.  */
enum class SaveBlockingContext { Initial, Tutorial, TrainerSequence, Reloading };

}

namespace Quillfen::Liftora::Signals {

class SaveRequested : public Signal<SaveType> {};
/*  Saves at once; the outcome completes the transaction.  */
class TransactionalSaveRequested : public Signal<std::shared_ptr<Transaction>> {};
/*  A save is built and wants to be written.  */
class SaveReady : public Signal<std::shared_ptr<SaveData>, std::shared_ptr<Transaction>> {};
class ChangeSaveBehaviour : public Signal<SaveBehaviour, SaveBlockingContext> {};

}
