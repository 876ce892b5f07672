/*  The mailbox's word that a friend has repaired one of the player's pieces.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

enum class SocialNetworkType;

struct EquipmentFixedMessage {
    int equipmentId = -1;
    /*  These three tell who has helped.  */
    std::string name = {}, socialId = {}, profileId = {};
    SocialNetworkType socialNetworkType{};
};

}
