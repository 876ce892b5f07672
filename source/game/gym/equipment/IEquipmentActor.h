/*  What shows a piece in its room, and tells people where to stand to use it.  */
#pragma once

#include "game/gym/grid/PlacementInRoom.h"
#include "game/gym/navigation/NavigationPoint.h"
#include "game/gym/world/IActor.h"

#include <string_view>

namespace Quillfen::Liftora {

class IEquipmentInfo;

class IEquipmentActor : public virtual IActor<int> {
public:
    /*  Null for a piece of the scene that the logic has not taken up yet.  */
    virtual IEquipmentInfo* EquipmentInfo() const = 0;
    virtual int EstateTypeId() const = 0; /* Nothing shipped uses it yet. */
    virtual bool Selectable() const = 0;
    virtual bool Editable() const = 0;

    // Its footprint, in cells.
    /*  While the piece is being moved, this is the place that is being tried.  */
    virtual PlacementInRoom GetPlacementInRoom() const = 0;
    /*  Size is that at heading 0, OrientedSize that of the piece as it stands.  */
    virtual RoomCoordinates Size() const = 0;
    virtual RoomCoordinates OrientedSize() const = 0;
    RoomCoordinates SizeWithMargin() const { return Size() + RoomCoordinates{2, 2}; } /* Nothing shipped uses it yet. */
    virtual bool OccupiesFloorSpace() const = 0;
    virtual bool WallMounted() const = 0;
    /*  The strip of wall behind a wall piece, one cell thick; the margin keeps other wall pieces off.  */
    virtual RoomCoordinates WallSize() const = 0;
    virtual RoomCoordinates WallSizeWithMargin() const = 0;
    virtual RoomCoordinates WallPositionWithMargin() const = 0;
    virtual RoomCoordinates OrientedWallSizeWithMargin() const = 0;
    /*  Marks it for so many seconds as being in the way.  */
    virtual void SetWrongPlacementHighlight(float resetTime) = 0;

    // Its use. All points but the working point lie on the navigation mesh, inside the room. Tiers count from 1.
    virtual NavigationPoint GetClosestApproachingPoint(Vector3 fromPosition, int exerciseTier) = 0;
    /*  The nearest of its points whose names begin so, else an approach point.  */
    virtual NavigationPoint GetClosestNavigationPoint(Vector3 fromPosition, std::string_view namePrefix) = 0;
    /*  The approach point that was handed out last, until the use ends.  */
    virtual std::optional<NavigationPoint> GetLastClosestApproachingPoint() const = 0;
    /*  Returns the working point. From now on the machine moves in step with the character's Humanoid, and takes the
        character along when it is moved.  */
    virtual NavigationPoint StartUsingEquipment(SceneObject& character, int exerciseTier) = 0;
    virtual void StopUsingEquipment() = 0;
    virtual NavigationPoint GetWorkingPoint(int exerciseTier) const = 0;
    virtual NavigationPoint GetLeavingPoint() const = 0;
};

}
