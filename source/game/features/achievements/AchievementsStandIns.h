/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/achievements/IRankAchievements.h"

namespace Quillfen::Liftora {

/* Gives an empty form of the feature: no task waits for a claim, and the presenter adds nothing. */
class LogicRankAchievements : public Object, public IRankAchievements {
public:
    int CountUnclaimedTasks() const override { return 0; }
};

class PresentationRankAchievements : public BasePresenter {};

}
