/*  Where somebody walks who is to use a piece. The piece may be moved meanwhile.  */
#pragma once

#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/navigation/Destination.h"

namespace Quillfen::Liftora {

class EquipmentDestination : public Destination {
public:
    EquipmentDestination(const IEquipmentInfo& equipment, int exerciseTier, float distanceMultiplier = 0)
        : Destination(distanceMultiplier)
        , equipmentId(equipment.Id())
        , exerciseTier(exerciseTier) {}
    bool IsDynamic() const override { return true; }

    int equipmentId;
    int exerciseTier; /* from 1 */
};

}
