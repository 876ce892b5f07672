/*  A piece of equipment as views and other features read it.  */
#pragma once

#include "game/gym/equipment/EquipmentData.h"
#include "game/services/server/EquipmentFixedMessage.h"

namespace Quillfen::Liftora {

class ISkippable;

class IEquipmentInfo {
public:
    virtual ~IEquipmentInfo() = default;

    virtual const EquipmentData& Data() const = 0;
    /*  False for a static piece that appears only at a higher level than the player's.  */
    virtual bool MeetsLevelRequirement() const = 0;
    /*  Its delivery or repair; null while neither runs.  */
    virtual ISkippable* Skippable() = 0;

    /*  -1 for the piece that is being placed before it is bought.  */
    int Id() const { return Data().id; }
    const EstateType& GetEstateType() const { return *Data().estateType; }
    PlacementInRoom GetPlacementInRoom() const { return Data().placementInRoom; }
    EquipmentState State() const { return Data().state; }
    RoomType RoomName() const { return Data().roomName; }
    const std::string& StaticEquipmentName() const { return Data().staticEquipmentName; }
    StaticEquipmentID StaticEquipmentId() const { return Data().GetStaticEquipmentID(); }
    int OccupantCharacterId() const { return Data().occupantCharacterId; }
    float AssemblyTotalTime() const { return Data().assemblyTotalTime; } /* Nothing shipped uses it yet. */
    DateTime AssemblyEndTime() const { return Data().assemblyEndTime; }
    int Health() const { return Data().health; } /* Nothing shipped uses it yet. */
    int UpgradeLevel() const { return Data().upgradeLevel; }

    bool IsOccupied() const { return Data().IsOccupied(); }
    bool IsUsable() const { return Data().IsUsable(); }
    bool IsPotentiallyAvailableForUse() const { return Data().IsPotentiallyAvailableForUse(); }
    bool IsSelectable() const { return Data().IsSelectable(); }
    bool IsEditable() const { return Data().IsEditable(); }
    bool AffectsStyle() const { return Data().AffectsStyle(); }
    bool IsInDelivery() const { return Data().IsInDelivery(); }
    bool CanSellOrStore() const { return Data().CanSellOrStore(); }
    bool IsStatic() const { return Data().IsStatic(); }
    bool IsBroken() const { return Data().IsBroken(); }
    bool IsRepairing() const { return Data().IsRepairing(); }
    bool IsLocked() const { return Data().IsLocked(); }
    bool CanDoExercise(const Exercise& exercise) const { return exercise.equipment == Data().estateType; }

    /*  Tells of the friend who repaired the piece last.  */
    std::optional<EquipmentFixedMessage> latestFixedMessage;
};

}
