/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

/* A room that behaves exactly like Room, with the same constructors and nothing overridden. */
class SportClubRoom : public Room {
    using Room::Room;
};

}
