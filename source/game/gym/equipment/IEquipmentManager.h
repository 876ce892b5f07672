/*  The machines and other pieces of the gym, as other features see them. The player's requests name a piece by its id
    and answer whether they were granted; in a friend's gym nearly all are refused, as they are here.

        const int free = equipment->GetEquipmentsCount({.estateTypeID = 5, .states = {EquipmentState::Idle}});  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/util/AutoKeyIntDictionary.h"
#include "game/gym/equipment/EquipmentData.h"

#include <span>

namespace Quillfen::Liftora {

class Equipment;
class ISkipSettings;
struct EquipmentFixedMessage;
struct EquipmentUpgradeInfo;

/*  The wear of one use, both bounds included.  */
struct EquipmentUseHPCosts {
    int minHPCost = 0, maxHPCost = 0;
};

/*  A member that is left alone lets every piece pass.  */
struct EquipmentFilter {
    int estateTypeID = -1;
    std::optional<EstateType::Subtype> equipmentType = {};
    RoomType roomName = RoomType::Unused;
    std::optional<StaticEquipmentID> staticEquipmentID = {}; /* bought pieces always pass it */
    std::vector<EquipmentState> states = {};
};

/*  A piece's row of the upgrade table and the next one; null where there is none.  */
struct EquipmentUpgrades {
    UpgradeAvailabilityState state = UpgradeAvailabilityState::FeatureUnavailable;
    const EquipmentUpgradeInfo *current = nullptr, *next = nullptr;
};

class IEquipmentManager {
public:
    using Pieces = AutoKeyIntDictionary<Owned<Equipment>>;
    virtual ~IEquipmentManager() = default;

    // Finding. Pointers are null where nothing matches; keep a Handle.
    virtual const Pieces& Equipments() const = 0;
    virtual Equipment* FindEquipmentById(int id) const = 0;
    virtual Equipment* FindEquipment(const EquipmentFilter& filter) const = 0;
    virtual int GetEquipmentsCount(const EquipmentFilter& filter) const = 0;
    /*  A fixed place of that room where such a piece waits to be bought.  */
    virtual std::optional<StaticEquipmentID> FindAvailableLockedStaticEquipment(RoomType room,
                                                                                int estateTypeId) const = 0;
    /*  The id of the piece that stands there, or -1.  */
    virtual int FindStaticEquipmentInRoom(const StaticEquipmentID& place) const = 0;

    // Rules.
    /*  The club's size that one more piece of the kind needs; -1 if there cannot be another.  */
    virtual int RequiredClubSizeToGet(const EstateType& estateType) const = 0;
    virtual bool CanBuyWithGymSize(int estateTypeId, int gymSize) const = 0;
    virtual EquipmentUpgrades GetEquipmentUpgradeInfo(int id) const = 0;
    virtual Shared<const ISkipSettings> AssemblySkipSettings() = 0;
    virtual Shared<const ISkipSettings> RepairSkipSettings() = 0;
    int InitialHP() const { return EquipmentData::equipmentDefaultInitialHP; }
    /*  The range of a piece's health after a repair.  */
    int MinHP() const { return EquipmentData::equipmentDefaultMinHP; }
    int MaxHP() const { return EquipmentData::equipmentDefaultMaxHP; }
    /*  The wear for each tier of exercises, counted from 0.  */
    virtual std::span<const EquipmentUseHPCosts> UseHPCosts() const { return {}; }
    virtual Commodity RepairCost() const { return {}; }
    virtual int RepairResourcesAvailable() const { return 0; }

    // Selecting and using.
    virtual int SelectedEquipmentId() const { return -1; }
    bool HasSelection() const { return SelectedEquipmentId() != -1; }
    virtual bool IsSelected(int /*id*/) const { return false; }
    /*  -1 deselects.  */
    virtual bool SelectEquipmentRequest(int /*id*/) { return false; }
    bool DeselectEquipment() { return SelectEquipmentRequest(-1); }
    virtual void SetEquipmentSelectionMode(bool /*allowSelection*/, bool /*deselectCurrent*/) {}
    /*  Sends a person to do the piece's exercise of that tier, counted from 0.  */
    virtual bool UseEquipmentRequest(int /*id*/, int /*characterId*/, int /*exerciseIdx*/) { return false; }

    // Moving and selling.
    /*  This is also true while a purchase is being placed.  */
    virtual bool IsInEditMode() const { return false; }
    virtual int EditingEquipmentId() const { return -1; }
    virtual bool IsEditableEquipment(int /*id*/) const { return false; }
    /*  -1 ends edit mode.  */
    virtual bool EditEquipmentRequest(int /*id*/) { return false; }
    /*  The presenter tells where a piece has come to stand.  */
    virtual void OnEquipmentPlacementUpdated(int /*id*/, PlacementInRoom) {}
    virtual std::optional<Currency> GetSellPrice(int /*id*/) const { return {}; }
    virtual void SellEditedEquipment() {}
    bool canEditEquip = true; /* tutorials switch it off */

    // Delivery, repair and upgrade.
    virtual void UnlockEquipmentRequest(int /*id*/) {}
    virtual void ConfirmAssemblyCompleteRequest(int /*id*/) {}
    [[nodiscard]] virtual bool StartRepairEquipmentRequest(int /*id*/) { return false; }
    /*  With canSpendRavUrora, whatever the player lacks is paid in it.  */
    [[nodiscard]] virtual bool UpgradeEquipment(int /*id*/, bool /*canSpendRavUrora*/) { return false; }

    // The help of friends. The two requests answer whether the server took them.
    virtual Task<bool> AskForHelpRequest(int /*id*/) { return Task<bool>::Of(false); }
    virtual Task<bool> ProvideHelp(std::string /*friendId*/, int /*id*/) { return Task<bool>::Of(false); }
    virtual void OnEquipmentFixedByFriend(const EquipmentFixedMessage& fixedMessage) = 0;
    virtual void ConfirmEquipmentFixing(int /*id*/) {}
};

}
