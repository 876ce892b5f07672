/*  Whether a shop item can be bought now, and if not, why. An item tells its lock anew each time that it is asked.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

struct Lock {
    enum class Reason { None, Level, GymSize, GymExpand, Time };
    Reason reason = Reason::None;
    int needed = 0; /* the level, or the club's size in cells */

    bool IsLocked() const { return reason != Reason::None; }
    bool operator==(const Lock&) const = default;
};

inline Lock NoLock() { return {}; }
inline Lock LevelLock(int level) { return {Lock::Reason::Level, level}; }
inline Lock GymSizeLock(int gymSizeNeeded) { return {Lock::Reason::GymSize, gymSizeNeeded}; }

}
