/*  Shows the player the place where the sport machine that he is about to buy will stand.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class EstateShopItem;
class IEquipmentManager;

class CenterCameraOnSportEquip : public Command {
    Payload<Handle<EstateShopItem>> data{this};
    Inject<IEquipmentManager> equipmentManager{this};
    void Execute() override;
};

}
