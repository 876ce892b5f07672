/*
 * Holds the saved values of one piece and answers, from its state, what may be done with it. A
 * piece is made either with a starting health or from the description of a static piece. The
 * queries compare the state with lists through IsIn, so a new state has to be weighed against each
 * list.
 */
#include "game/gym/equipment/EquipmentData.h"

#include "engine/records/RecordType.h"

#include <algorithm>
#include <functional>

namespace Quillfen::Liftora {

using enum EquipmentState;

// The room is mixed in so that the same name in two rooms gives different hashes.
size_t StaticEquipmentID::Hash() const { return std::hash<std::string>()(name) ^ static_cast<size_t>(roomName); }

EquipmentData::EquipmentData(int id, Handle<const EstateType> estateType, RoomType roomName, int initialHP)
    : id(id)
    , estateType(std::move(estateType))
    , roomName(roomName)
    , health(initialHP) {}

EquipmentData::EquipmentData(int id, Handle<const EstateType> estateType, const StaticEquipmentID& place,
                             const StaticEquipmentInfo& info)
    : id(id)
    , estateType(std::move(estateType))
    , placementInRoom(info.placementInRoom)
    , state(info.initiallyLocked ? Locked : Idle)
    , roomName(place.roomName)
    , staticEquipmentName(place.name)
    , editable(info.isEditable) {}

// Fields go by these strings, not by the member names: placementInRoom is "placement". OmitWhen
// names resting values, such as the -1 and DateTime::least that Equipment puts back after a use or
// a wait.
void EquipmentData::Describe(RecordType& record) {
    record.Field("id", &EquipmentData::id);
    record.Field("estateType", &EquipmentData::estateType);
    record.Field("placement", &EquipmentData::placementInRoom);
    record.Field("state", &EquipmentData::state).OmitWhen(Idle);
    record.Field("roomName", &EquipmentData::roomName);
    record.Field("staticEquipmentName", &EquipmentData::staticEquipmentName).OmitWhen();
    record.Field("editable", &EquipmentData::editable).OmitWhen(true);
    record.Field("occupantCharacterId", &EquipmentData::occupantCharacterId).OmitWhen(-1);
    record.Field("assemblyTotalTime", &EquipmentData::assemblyTotalTime).OmitWhen();
    record.Field("assemblyEndTime", &EquipmentData::assemblyEndTime).OmitWhen(DateTime::least);
    record.Field("health", &EquipmentData::health);
    record.Field("upgradeLevel", &EquipmentData::upgradeLevel).OmitWhen();
}

bool EquipmentData::IsIn(std::initializer_list<EquipmentState> states) const {
    return std::ranges::find(states, state) != states.end();
}

// Reserved and occupied pieces count too, so true does not mean that the piece is free.
bool EquipmentData::IsPotentiallyAvailableForUse() const {
    return IsIn({Idle, WorkPending, Working, Waiting}) && estateType->IsUsable();
}
// This list excludes, so a state added later is selectable unless it is put here.
bool EquipmentData::IsSelectable() const { return !IsIn({ShopMode, WorkPending, Waiting}); }
// A piece in use can be edited, but one that is only reserved cannot.
bool EquipmentData::IsEditable() const { return editable && IsIn({Idle, Working}); }
bool EquipmentData::AffectsStyle() const {
    return IsIn({Idle, WorkPending, Working, Repairing, Broken, BrokenHelpRequested, BrokenHelpReceived});
}
bool EquipmentData::IsInDelivery() const { return IsIn({Assembling, AssemblyComplete}); }
bool EquipmentData::IsBroken() const { return IsIn({Broken, BrokenHelpRequested, BrokenHelpReceived}); }

}
