/*
 * Works out a machine's lock from the club's size, and a paint's ownership, novelty and picture.
 * The answers are asked of the provider and the room manager on each call, so Shop::Prepare must
 * have supplied both before.
 */
#include "game/shop/catalog/CatalogItems.h"

#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

Lock EquipShopItem::GetLock() const {
    // The base class's lock goes first; the club's size matters only when that one is open.
    if (const Lock lock = ShopItem::GetLock(); lock.IsLocked()) return lock;
    const int size = RequiredSize();
    // Both 0 and -1 give no lock, so a caller who must tell them apart asks RequiredSize.
    return size >= 1 ? GymSizeLock(size) : NoLock();
}

int EquipShopItem::RequiredSize() const {
    const IEquipmentManager& equipment = shoppingProvider_->EquipmentManager();
    if (equipment.CanBuyWithGymSize(Id(), roomManager->Get(RoomType::Club).SizeInCells())) return 0;
    return equipment.RequiredClubSizeToGet(Estate());
}

bool InteriorShopItem::IsNew() const {
    return std::ranges::count(shoppingProvider_->GetNew(), NewItemType{Type(), Id()});
}

bool FloorShopItem::AlreadyBought() const { return shoppingProvider_->IsOwned(*this); }
std::string FloorShopItem::GetSprite() const { return ResourcesProvider::GetFloorSprite(Id()); }
void FloorShopItem::OnItemBought() { shoppingProvider_->AddFloor(*this); }

bool WallShopItem::AlreadyBought() const { return shoppingProvider_->IsOwned(*this); }
std::string WallShopItem::GetSprite() const { return ResourcesProvider::GetWallSprite(Id()); }
void WallShopItem::OnItemBought() { shoppingProvider_->AddWall(*this); }

}
