/*  A named place on a room's floor, where people appear, wait or leave.  */
#pragma once

#include "engine/values/Maths.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

enum class ZoneType { Point, Circle, Rect };

struct RoomZone {
    /*  The whole floor; no room needs a zone for it.  */
    static constexpr std::string_view wholeRoom = "_room";

    std::string name; /* several may share one */
    ZoneType type = ZoneType::Point;
    Vector2 position{0}; /* x and z of its middle, in the room's space */
    float height = 0;
    float heading = 0, headingRandomizationAngle = 0;
    Vector2 size{0}; /* a circle has its radius in x */
    static void Describe(RecordType& record);

    Vector3 GenerateRandomPointInsideZone() const;
    /*  A point holds nobody.  */
    bool Holds(const Vector3& point) const;
    float GenerateRandomHeading() const;
};

/*  A point in a zone, and the way that somebody looks who appears there.  */
struct ZonePose {
    Vector3 position{0};
    Turn rotation = noTurn;
};

}
