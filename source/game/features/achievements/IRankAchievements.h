/*  Ranks and their tasks, as other features see them.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IRankAchievements {
public:
    virtual ~IRankAchievements() = default;

    /*  Those that are done and whose reward waits.  */
    virtual int CountUnclaimedTasks() const = 0;
};

}
