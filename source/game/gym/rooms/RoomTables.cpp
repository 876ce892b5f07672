/*
 * Ties the columns of the room tables to the members of their rows, and builds the price of an
 * expansion from such a row. The strings are column titles and must match the tables letter by
 * letter, with their uneven capitals and spaces.
 */
#include "game/gym/rooms/RoomTables.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// Level and room name form the key together, so the same level may occur once for each room.
// Equality compares both members, as the hash uses both.
void RoomExpandInfo::Key::Describe(RecordType& record) {
    record.Field("Expand Level", &Key::expandLevel);
    record.Field("Room Name", &Key::roomName);
}

void RoomExpandInfo::Describe(RecordType& record) {
    record.Field("Cost", &RoomExpandInfo::cost);
    record.Field("Resource1", &RoomExpandInfo::resource1);
    record.Field("Resource2", &RoomExpandInfo::resource2);
    record.Field("Resource3", &RoomExpandInfo::resource3);
    record.Field("Resource4", &RoomExpandInfo::resource4);
    record.Field("Add Style", &RoomExpandInfo::addStyle);
    record.Field("Duration", &RoomExpandInfo::duration);
    record.Field("Unlock Level", &RoomExpandInfo::unlockLevel);
}

void StyleCapacity::Describe(RecordType& record) {
    record.Field("style level", &StyleCapacity::level);
    record.Field("StyleNeeded", &StyleCapacity::stylePoints);
}

void CapacityLevels::Describe(RecordType& record) {
    record.Field("style level", &CapacityLevels::level);
    record.Field("Capacity", &CapacityLevels::capacity);
}

// Only the coin amount and the four resources enter the price. Style, duration and unlock level of
// the row are not part of it and have to be read separately.
Cost RoomExpandInfo::CreateCost() const {
    Cost price(Cost::ResourcesAndCoins, cost);
    // The numbered columns get their meaning here: the order brick, cement, ruler, drill has to
    // stay in step with the table.
    price.AddResource(CommodityType::Brick, resource1);
    price.AddResource(CommodityType::Cement, resource2);
    price.AddResource(CommodityType::Ruler, resource3);
    price.AddResource(CommodityType::Drill, resource4);
    return price;
}

}
