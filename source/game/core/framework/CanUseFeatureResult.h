#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Whether the player may use a feature yet, and what is missing.  */
struct CanUseFeatureResult {
    enum class ResultType { DependencyLocked, LockedNeededLevel, AvailableForUnlock, Pending, CanUse };
    ResultType type = ResultType::DependencyLocked;
    int level = 0; /* the one that is needed */

    bool CanUse() const { return type == ResultType::CanUse; }
    bool IsLocked() const { return type < ResultType::Pending; }
};

}
