/*  All pieces of a gym as they are saved.  */
#pragma once

#include "engine/records/RecordType.h"
#include "engine/records/Unread.h"
#include "game/gym/equipment/EquipmentData.h"

namespace Quillfen::Liftora {

struct EquipmentSaveModel {
    static constexpr std::string_view SaveComponent = "Equipment";

    std::vector<EquipmentData> equipments;
    Unread unread; /* pieces of a kind that the tables do not have */

    static void Describe(RecordType& record) {
        record.Field("equipmentData", &EquipmentSaveModel::equipments);
        record.Keep(&EquipmentSaveModel::unread);
    }
};

}
