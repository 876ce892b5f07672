/*
 * Moves the camera to a piece of locked equipment in the sport club. Execute finds a place by the
 * id in its data, then the actor that stands for it, and centres on that; if either is missing,
 * the camera stays.
 */
#include "game/features/sport/CenterCameraOnSportEquip.h"

#include "engine/objects/World.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/shop/catalog/ShopItem.h"

namespace Quillfen::Liftora {

void CenterCameraOnSportEquip::Execute() {
    const auto place = equipmentManager->FindAvailableLockedStaticEquipment(RoomType::SportClub, data()->Id());
    if (!place) return;
    const Handle presenter = World::FindFirst<IEquipmentInteractionProvider>();
    if (const auto actor = presenter->GetEquipmentActor(equipmentManager->FindStaticEquipmentInRoom(*place)))
        CameraController::Instance()->CenterCameraOn(actor->Position());
}

}
