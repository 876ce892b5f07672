/*  The players ranked by their fit points.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class ILeaderboards {
public:
    virtual ~ILeaderboards() = default;

    /*  False in a game without a server, where nothing leads to them.  */
    virtual bool IsAvailable() const = 0;
    virtual int UnlockLevel() const = 0;
    virtual bool IsLocked() const = 0;
};

}
