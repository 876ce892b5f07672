/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/Constants.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/RoomType.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/catalog/ShopItem.h"

#include <optional>

namespace Quillfen::Liftora {

/* Answers as a gym in which nothing can be found or bought: null, 0, false or an empty value. It
   shares its name with the class of EquipmentManagerBase.h, so a source file can include only one
   of the two. */
class EquipmentManagerBase : public Object, public IEquipmentManager {
public:
    const Pieces& Equipments() const override { return pieces_; }
    /* Does not look into pieces_, so it returns null even for a piece that Equipments() lists. */
    Equipment* FindEquipmentById(int) const override { return nullptr; }
    Equipment* FindEquipment(const EquipmentFilter&) const override { return nullptr; }
    int GetEquipmentsCount(const EquipmentFilter&) const override { return 0; }
    int RequiredClubSizeToGet(const EstateType&) const override { return 0; }
    bool CanBuyWithGymSize(int, int) const override { return false; }
    EquipmentUpgrades GetEquipmentUpgradeInfo(int) const override { return {}; }
    Shared<const ISkipSettings> AssemblySkipSettings() override { return nullptr; }
    Shared<const ISkipSettings> RepairSkipSettings() override { return nullptr; }
    void OnEquipmentFixedByFriend(const EquipmentFixedMessage&) override {}
    /* Empty until someone fills it; it is public, so that can be done from outside. Only
       Equipments() reads it. */
    Pieces pieces_;
    std::optional<StaticEquipmentID> FindAvailableLockedStaticEquipment(RoomType, int) const override { return {}; }
    int FindStaticEquipmentInRoom(const StaticEquipmentID&) const override { return Constants::InvalidId; }
};

/* The same holds for this name and EquipmentManagerGame.h. */
class EquipmentManagerGame : public EquipmentManagerBase, public IShopPurchaseProtocol<EstateShopItem> {};
class EquipmentManagerDemo : public EquipmentManagerBase {};

}
