/*
 * Works out a room's style points, the style level they reach and the number of visitors that
 * level allows. Points come from the placed decor and doors and from the expand rows already
 * passed; StyleStepOf turns them into a level, and the capacity table turns that into visitors.
 * The table walks stop at the first row that is too high, so both tables must be sorted upwards.
 */
#include "game/gym/rooms/RoomCapacity.h"

#include "game/core/config/DataTables.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

namespace {
const RoomExpandInfo* FindExpandRow(RoomType room, int expandLevel) {
    return DataTables::Instance().expand.Find({expandLevel, std::string(NameOf(room))});
}

/*  A row's points are those at which its level is left.  */
struct StyleStep {
    int level = 0, from = 0, to = 0;
};
// With rows of 10, 25 and 50 points for levels 1, 2 and 3, 10 points already leave level 1 and
// give level 2, from 10 to 25. With 60 points no row stops the loop, so level 3 stays and from and
// to are both 50.
StyleStep StyleStepOf(int points) {
    StyleStep step;
    for (const StyleCapacity& row : DataTables::Instance().styleCapacity) {
        step.level = row.level;
        step.to = row.stylePoints;
        if (row.stylePoints > points) break;
        step.from = row.stylePoints;
    }
    return step;
}
}

int RoomCapacity::GetStyleCapacity(RoomType room) const {
    constexpr std::array atFirstLevels{1, 2, 4};
    if (!roomManager->Get(room).Exists()) return 0;
    // Player levels 1, 2 and 3 give 1, 2 and 4 visitors. A level outside that range goes on to the
    // style.
    if (const int level = playerProfile->Level(); level >= 1 && level <= std::ssize(atFirstLevels))
        return atFirstLevels[size_t(level - 1)];
    return GetCapacityByStyleLevel(GetStyleLevel(GetTotalStylePoints(room)));
}

int RoomCapacity::GetStyleFromEquipment(RoomType room) const {
    int style = 0;
    for (const auto& [id, piece] : equipmentManager->Equipments()) {
        const EstateType& type = piece->GetEstateType();
        const bool adorns = type.itemType == EstateType::Subtype::Decor || type.itemType == EstateType::Subtype::Door;
        if (adorns && piece->RoomName() == room && piece->AffectsStyle()) style += type.style;
    }
    return style;
}

int RoomCapacity::GetTotalExpandStylePoints(RoomType room) const {
    int style = 0;
    // A row's style is earned when its level is left, so a room at level 3 adds rows 2, 1 and 0.
    // The row of level 3 itself is what GetStylePointsNextExpandLevel promises. At level 0 or -1
    // the loop does not run.
    for (int level = roomManager->Get(room).ExpandLevel() - 1; level >= 0; --level)
        style += GetStyleAtExpandLevel(room, level);
    return style;
}

int RoomCapacity::GetStylePointsNextExpandLevel(RoomType room) const {
    return GetStyleAtExpandLevel(room, roomManager->Get(room).ExpandLevel());
}

int RoomCapacity::GetStyleAtExpandLevel(RoomType room, int expandLevel) {
    const RoomExpandInfo* const row = FindExpandRow(room, expandLevel);
    return row ? row->addStyle : 0;
}

int RoomCapacity::GetNormalStylePoints(RoomType room, int overloadStylePoints) const {
    const int points = PointsOf(room, overloadStylePoints);
    return points - StyleStepOf(points).from;
}

int RoomCapacity::GetNormalStylePointsMax(RoomType room, int overloadStylePoints) const {
    const StyleStep step = StyleStepOf(PointsOf(room, overloadStylePoints));
    return step.to - step.from;
}

bool RoomCapacity::IsMaxStyleLevel(RoomType room, int overloadStylePoints) const {
    const std::vector<StyleCapacity>& rows = DataTables::Instance().styleCapacity;
    return !rows.empty() && rows.back().stylePoints < PointsOf(room, overloadStylePoints);
}

int RoomCapacity::GetStyleLevel(int stylePoints) { return StyleStepOf(stylePoints).level; }

// The last row that is not above the level counts, so levels may be left out of the table: with 3
// visitors at level 1 and 5 at level 4, level 3 still gives 3. Below the first row it is 0.
int RoomCapacity::GetCapacityByStyleLevel(int level) {
    int capacity = 0;
    for (const CapacityLevels& row : DataTables::Instance().capacityLevels) {
        if (row.level > level) break;
        capacity = row.capacity;
    }
    return capacity;
}

int RoomCapacity::GetStyleLevelForNextVisitor(int curStylePoints) {
    const int level = GetStyleLevel(curStylePoints), capacity = GetCapacityByStyleLevel(level);
    // Rows that raise the level but not the capacity are passed over. If levels 1 and 2 both serve
    // 3 and level 3 serves 4, the answer at level 1 is 3.
    for (const CapacityLevels& row : DataTables::Instance().capacityLevels)
        if (row.level > level && row.capacity > capacity) return row.level;
    return 0;
}

int RoomCapacity::GetFirstExpandLevel(std::optional<RoomType> room) {
    // The row of level 1 is the step after the unlock. Without a room or a row the answer is 0.
    const RoomExpandInfo* const row = room ? FindExpandRow(*room, 1) : nullptr;
    return row ? row->unlockLevel : 0;
}

}
