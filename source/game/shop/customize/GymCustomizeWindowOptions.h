/*
 * Names the room and the kind of painting that the window begins with; by default, the floor of
 * the club.
 */
#pragma once

#include "game/gym/rooms/RoomType.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

enum class GymCustomizationType { FloorPainting, WallPainting, WallBuilding, Error };

/*  What the painting window begins with.  */
struct GymCustomizeWindowOptions : IWindowOptions {
    GymCustomizationType type = GymCustomizationType::FloorPainting;
    RoomType room = RoomType::Club;
};

}
