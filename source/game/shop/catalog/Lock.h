/*  Whether a shop item can be bought now, and if not, why. An item tells its lock anew each time that it is asked.  */
#pragma once

#include "game/player/skip/ISkippable.h"

namespace Quillfen::Liftora {

struct Lock {
    enum class Reason { None, Level, GymSize, GymExpand, Time };
    Reason reason = Reason::None;
    int needed = 0;            /* the level, or the club's size in cells */
    std::string roomName = {}; /* of the hall that must be built, in the player's language */
    Handle<const ISkippable> skippable = {};

    bool IsLocked() const { return reason != Reason::None; }
    /*  Only a wait ends by itself.  */
    bool StillLocked() const { return reason != Reason::Time || (skippable && skippable->TimeLeft() > 0); }
    bool operator==(const Lock&) const = default;
};

inline Lock NoLock() { return {}; }
inline Lock LevelLock(int level) { return {Lock::Reason::Level, level}; }
inline Lock GymSizeLock(int gymSizeNeeded) { return {Lock::Reason::GymSize, gymSizeNeeded}; }
inline Lock GymExpandLock(std::string roomName) {
    return {.reason = Lock::Reason::GymExpand, .roomName = std::move(roomName)};
}
inline Lock TimerLock(const ISkippable& wait) { return {.reason = Lock::Reason::Time, .skippable = &wait}; }

}
