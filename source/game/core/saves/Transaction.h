/*  A save that somebody waits for, as a purchase does: it counts only once it has been written.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Transaction {
public:
    /*  True when all went well.  */
    Task<bool> Wait() const { return outcome_.GetTask(); }
    void CompleteSuccessfuly() { outcome_.Complete(true); }
    void CompleteWithError() { outcome_.Complete(false); }

private:
    Completion<bool> outcome_;
};

}
