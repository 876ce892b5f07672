/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/Constants.h"
#include "game/gym/equipment/EquipmentData.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/RoomType.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/catalog/ShopItem.h"

#include <optional>

namespace Quillfen::Liftora {

class EquipmentManagerBase : public Object, public IEquipmentManager {
public:
    std::optional<StaticEquipmentID> FindAvailableLockedStaticEquipment(RoomType, int) const override { return {}; }
    int FindStaticEquipmentInRoom(const StaticEquipmentID&) const override { return Constants::InvalidId; }
};

class EquipmentManagerGame : public EquipmentManagerBase, public IShopPurchaseProtocol<EstateShopItem> {};
class EquipmentManagerDemo : public EquipmentManagerBase {};
class IEquipmentInfo {};
class Equipment : public Object, public IEquipmentInfo {};
class IEquipmentSubscription {};
class EquipmentRegistry : public Object, public IEquipmentSubscription {};

}
