#include "game/features/sport/CenterCameraOnSportEquip.h"

#include "engine/objects/World.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/world/WorldStandIns.h"
#include "game/shop/catalog/ShopStandIns.h"

namespace Quillfen::Liftora {

void CenterCameraOnSportEquip::Execute() {
    const auto place = equipmentManager->FindAvailableLockedStaticEquipment(RoomType::SportClub, data()->id);
    if (!place) return;
    const Handle presenter = World::FindFirst<IEquipmentInteractionProvider>();
    if (const auto actor = presenter->GetEquipmentActor(equipmentManager->FindStaticEquipmentInRoom(*place)))
        CameraController::Instance()->CenterCameraOn(actor->Position());
}

}
