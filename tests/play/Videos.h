/*  The short breaks that stand for videos, as the player of a playthrough meets them.  */
#pragma once

#include "play/Playthrough.h"

namespace Quillfen::Liftora {

inline bool IsVideoUp(const Playthrough& play) { return play.Reads("HouseAd.Header"); }

/*  Sits through the rewarded video that has just begun, and takes its reward.  */
inline void WatchVideo(Playthrough& play) {
    play.WaitToRead("HouseAd.Done", 7);
    play.Tap("HouseAd.Done");
}

}
