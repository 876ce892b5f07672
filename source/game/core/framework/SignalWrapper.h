#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Ends a sequence by sending a signal, which may begin another one.  */
template <class S> class SignalWrapper : public Command {
    Inject<S> signal{this};
    void Execute() override { signal->Dispatch(); }
};

}
