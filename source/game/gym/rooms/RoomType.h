#pragma once

#include "engine/records/Enumeration.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  A room is named like its type.  */
enum class RoomType { Unused = -1, Club = 0, SportClub = 1, JuiceBar = 2, JuiceCafe = 3, City = 1000 };
inline void Describe(Enumeration& names, RoomType) { names.Add("City", RoomType::City); }

}
