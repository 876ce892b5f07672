/*  All that is saved of one piece in a room.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/gym/equipment/EstateType.h"
#include "game/gym/grid/PlacementInRoom.h"
#include "game/gym/rooms/RoomType.h"

#include <string>

namespace Quillfen::Liftora {

/* A piece in ShopMode is the sample of a purchase preview, WorkPending means that somebody is on
   the way to it, and Locked marks a static piece that has not been paid for. */
enum class EquipmentState {
    Idle,
    ShopMode,
    WorkPending,
    Working,
    Waiting,
    Repairing,
    Assembling,
    AssemblyComplete,
    Broken,
    BrokenHelpRequested,
    BrokenHelpReceived,
    Locked,
};

/* FeatureUnavailable and FeatureAvailable concern upgrades in general, the others one piece.
   GetEquipmentUpgradeInfo in the manager picks the value. */
enum class UpgradeAvailabilityState {
    FeatureUnavailable,
    FeatureAvailable,
    EquipmentLocked,
    EquipmentAvailable,
    EquipmentFull
};

/*  A piece that belongs to its room from the start.  */
struct StaticEquipmentID {
    RoomType roomName = RoomType::Unused;
    std::string name; /* of its place in the scene */
    size_t Hash() const;
    bool operator==(const StaticEquipmentID&) const = default;
};
/* What the scene says of a fixed place. showAtLevel is no part of EquipmentData, so it is handed
   to the piece anew at each load. */
struct StaticEquipmentInfo {
    int estateType = 0;
    PlacementInRoom placementInRoom;
    int showAtLevel = 0;
    bool initiallyLocked = false;
    bool isEditable = false;
};

struct EquipmentData {
    static constexpr int equipmentDefaultInitialHP = 80, equipmentDefaultMinHP = 60, equipmentDefaultMaxHP = 100;

    int id = -1;
    Handle<const EstateType> estateType;
    PlacementInRoom placementInRoom;
    EquipmentState state = EquipmentState::Idle;
    RoomType roomName = RoomType::Unused;
    /* IsStatic rests on this name alone, so clearing it turns a static piece into a bought one. */
    std::string staticEquipmentName; /* empty: the player has bought it */
    bool editable = true;
    /* -1 stands for nobody. */
    int occupantCharacterId = -1;
    float assemblyTotalTime = 0; /* seconds */
    DateTime assemblyEndTime = DateTime::least;
    int health = equipmentDefaultInitialHP;
    int upgradeLevel = 0;

    EquipmentData() = default;
    EquipmentData(int id, Handle<const EstateType> estateType, RoomType roomName, int initialHP);
    EquipmentData(int id, Handle<const EstateType> estateType, const StaticEquipmentID& place,
                  const StaticEquipmentInfo& info);
    static void Describe(RecordType& record);

    bool IsOccupied() const { return occupantCharacterId != -1; }
    /* Needs a known kind. Saved records without one are kept apart and never become pieces. */
    bool IsUsable() const { return state == EquipmentState::Idle && estateType->IsUsable(); }
    /*  It may be in use just now.  */
    bool IsPotentiallyAvailableForUse() const;
    bool IsSelectable() const;
    bool IsEditable() const;
    bool AffectsStyle() const;
    bool IsInDelivery() const;
    /* A piece that is in use, reserved, in delivery, broken or under repair is not Idle and so
       cannot be sold, and a static one cannot be sold in any state. */
    bool CanSellOrStore() const { return editable && state == EquipmentState::Idle && !IsStatic(); }
    bool IsStatic() const { return !staticEquipmentName.empty(); }
    bool IsBroken() const;
    bool IsRepairing() const { return state == EquipmentState::Repairing; }
    bool IsLocked() const { return state == EquipmentState::Locked; }
    StaticEquipmentID GetStaticEquipmentID() const { return {roomName, staticEquipmentName}; }

private:
    bool IsIn(std::initializer_list<EquipmentState> states) const;
};

}
