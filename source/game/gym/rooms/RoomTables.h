/*  Tables of what rooms cost and hold.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/player/economy/Cost.h"

#include <functional>
#include <string>

namespace Quillfen::Liftora {

/*  One step by which a room grows.  */
struct RoomExpandInfo {
    struct Key {
        int expandLevel = 0;
        std::string roomName;
        static void Describe(RecordType& record);
        size_t Hash() const { return static_cast<size_t>(expandLevel) ^ std::hash<std::string>()(roomName); }
        bool operator==(const Key&) const = default;
    };

    int cost = 0;
    int resource1 = 0, resource2 = 0, resource3 = 0, resource4 = 0; /* bricks, cement, rulers, drills */
    int addStyle = 0;
    TimeSpan duration;
    int unlockLevel = 0;
    static void Describe(RecordType& record);

    Cost CreateCost() const;
};

/*  The style points that a style level needs.  */
struct StyleCapacity {
    int level = 0, stylePoints = 0;
    static void Describe(RecordType& record);
};

/*  How many guests come at a style level.  */
struct CapacityLevels {
    int level = 0, capacity = 0;
    static void Describe(RecordType& record);
};

}
