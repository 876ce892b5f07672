/*  A room's style, and how many visitors it serves for that. Decor, doors and expansions give style points; the points
    make a style level, and the level a capacity. Nothing is kept: each answer is worked out anew.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/gym/rooms/RoomType.h"

#include <optional>

namespace Quillfen::Liftora {

class IEquipmentManager;
class IPlayerProfileManager;
class IRoomManager;

class RoomCapacity : public Object {
public:
    /*  The visitors that it serves at once. At the first three levels of the player, style does not count.  */
    int GetStyleCapacity(RoomType room) const;

    int GetTotalStylePoints(RoomType room) const {
        return GetStyleFromEquipment(room) + GetTotalExpandStylePoints(room);
    }
    int GetStyleFromEquipment(RoomType room) const;
    int GetTotalExpandStylePoints(RoomType room) const;
    int GetStylePointsNextExpandLevel(RoomType room) const;
    static int GetStyleAtExpandLevel(RoomType room, int expandLevel);

    /*  The progress within the style level, and that level's width, which is 0 beyond the last. Points that are not
        negative take the place of the room's.  */
    int GetNormalStylePoints(RoomType room, int overloadStylePoints = -1) const;
    int GetNormalStylePointsMax(RoomType room, int overloadStylePoints = -1) const;
    bool IsMaxStyleLevel(RoomType room, int overloadStylePoints = -1) const;

    static int GetStyleLevel(int stylePoints);
    static int GetCapacityByStyleLevel(int level);
    /*  0 if no level brings more visitors.  */
    static int GetStyleLevelForNextVisitor(int curStylePoints);
    /*  The player's level at which a room can grow first.  */
    static int GetFirstExpandLevel(std::optional<RoomType> room);

private:
    int PointsOf(RoomType room, int overloadStylePoints) const {
        return overloadStylePoints >= 0 ? overloadStylePoints : GetTotalStylePoints(room);
    }

    Inject<IRoomManager> roomManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
