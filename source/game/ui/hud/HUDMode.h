/*  What the HUD is set up for. It is in one mode at a time; its elements name all the modes in which they show.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

enum class HUDMode {
    None = 1, /* no room is active, or the whole estate is shown */
    Club = 2,
    SportClub = 4,
    JuiceBar = 8,
    Editing = 16,
    Customize = 32,
    JuiceCafe = 64,
};
inline void Describe(Enumeration& names, HUDMode) { names.MarkAsFlags(); }

}
