/*  Ranks and their tasks, as other features see them; and their presenter, as they see it.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IRankAchievements {
public:
    virtual ~IRankAchievements() = default;
    /*  Tasks count below that level, too; only their window is not offered.  */
    virtual int UnlockLevel() const = 0;
    /*  Those that are done and whose reward waits.  */
    virtual int CountUnclaimedTasks() const = 0;
};

class IRankAchievementsView {
public:
    virtual ~IRankAchievementsView() = default;
    virtual void UpdateIfVisible() = 0;
    virtual void RankLevelUp(int reward, int rank) = 0;
};

}
