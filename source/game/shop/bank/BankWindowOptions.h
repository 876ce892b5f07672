/*  What the banks are opened with.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct BankWindowOptions : IWindowOptions {
    int freeAmount = 0;             /* a gift of so much takes the place of the first pack */
    bool forceNoCheckStore = false; /* it stays open without a network or a store, as a lesson needs it */
};

}
