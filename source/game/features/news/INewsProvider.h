/*  The letters in the gym's mailbox.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class INewsProvider {
public:
    virtual ~INewsProvider() = default;
};

}
