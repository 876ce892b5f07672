/*  The letters in the gym's mailbox.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class INewsProvider {
public:
    virtual ~INewsProvider() = default;
    /*  Letters that have not been opened yet.  */
    virtual int UnacquiredCount() const = 0;
};

}
