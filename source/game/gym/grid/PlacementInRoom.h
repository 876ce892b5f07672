/*  Where a piece stands, and which of four ways it looks.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"

namespace Quillfen::Liftora {

struct PlacementInRoom {
    RoomCoordinates position;
    int heading = 0; /* 0 to 3 */
    static void Describe(RecordType& record);

    static const PlacementInRoom Invalid;
    bool IsValid() const { return position.IsValid(); }
    std::string ToString() const;

    /*  The yaw of a piece; those on walls take the inverted one.  */
    float GetHeadingDegrees(bool invert = false) const;
    static int GetHeadingFromDegrees(float degrees);
    /*  An offset of the piece, turned as the piece is. Nothing shipped uses it yet.  */
    Vector3 GetShiftRotated(const Vector3& shift) const { return TurnOf({0, GetHeadingDegrees(), 0}) * shift; }
    bool operator==(const PlacementInRoom&) const = default;
};

inline constexpr PlacementInRoom PlacementInRoom::Invalid{RoomCoordinates::InvalidPosition};

}
