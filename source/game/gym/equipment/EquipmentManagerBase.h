/*  Owns the pieces of a gym. It finds and counts them, loads and saves them, keeps the static ones in step with the
    fixed places that the scene has, and passes their events on to the presenter. What the player can do with them is
    added by EquipmentManagerGame for his own gym, and by EquipmentManagerDemo for a friend's.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentSaveModel.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/equipment/IPresentationEquipmentManager.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"

namespace Quillfen::Liftora {

class EquipmentRegistry;
class EstateShopItem;
class IPersonManager;

class EquipmentManagerBase : public LogicComponentOf<IPresentationEquipmentManager, IEquipmentManager>,
                             public IEquipmentManager,
                             public IShopPurchaseProtocol<EstateShopItem>,
                             public IPersistentOf<EquipmentSaveModel> {
public:
    const Pieces& Equipments() const override { return pieces_; }
    Equipment* FindEquipmentById(int id) const override;
    Equipment* FindEquipment(const EquipmentFilter& filter) const override;
    int GetEquipmentsCount(const EquipmentFilter& filter) const override;
    std::optional<StaticEquipmentID> FindAvailableLockedStaticEquipment(RoomType room, int estateTypeId) const override;
    int FindStaticEquipmentInRoom(const StaticEquipmentID& place) const override;

    int RequiredClubSizeToGet(const EstateType& estateType) const override;
    bool CanBuyWithGymSize(int estateTypeId, int gymSize) const override;
    EquipmentUpgrades GetEquipmentUpgradeInfo(int id) const override;
    SharedSkipSettings AssemblySkipSettings() override { return assemblySkipSettings_; }
    SharedSkipSettings RepairSkipSettings() override { return repairSkipSettings_; }

    /*  A new piece in the club, whose delivery starts. Returns its id, or -1 for an unknown kind.  */
    int CreateEquipment(int estateTypeId, PlacementInRoom placementInRoom);
    void OnEquipmentFixedByFriend(const EquipmentFixedMessage& fixedMessage) override;

    void OnPreLoad() override { Reinit(); }
    void InitDefaultData() override {}
    bool Deserialize(EquipmentSaveModel save) override;
    void OnLoaded() override;
    void OnLoadSkipped() override { OnLoaded(); }
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    EquipmentSaveModel Serialize() override;

protected:
    void PreStart() override;
    void Start() override;
    void CleanUp() override { listener_.reset(); }
    virtual void Reinit();
    void RemovePiece(int id) { pieces_.Remove(id); }

    /*  Null where the table has no such row.  */
    static const EquipmentUpgradeInfo* FindUpgrade(const Equipment& piece, int upgradeLevel);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IPersonManager> personManager{this};
    /*  Owns the subscriptions to static events, which outlive the gym; they all end with it.  */
    Owned<Object> listener_;

private:
    using Slots = Map<StaticEquipmentID, StaticEquipmentInfo>;

    void ForwardEvents();
    void LeaveEditModeOf(const Equipment& piece);
    Equipment& AddPiece(EquipmentData data, int showAtLevel = 0);
    void RestorePieces(std::vector<EquipmentData> records, const Slots& slots);
    void RestoreStaticPiece(EquipmentData record, const Slots& slots);
    void FillEmptySlots(const Slots& slots);
    void DropMissingOccupant(Equipment& piece) const;

    Inject<EquipmentRegistry> equipmentRegistry{this};

    Pieces pieces_;
    EquipmentSaveModel notInUse_; /* what was loaded and has not become a piece; it is saved again as it was */
    int minimumUpgradeAvailabilityLevel_ = std::numeric_limits<int>::max();
    SharedSkipSettings assemblySkipSettings_, repairSkipSettings_;
};

}
