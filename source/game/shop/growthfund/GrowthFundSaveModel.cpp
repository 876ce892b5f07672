/*
 * Names the two parts of the fund's saved component: the list of claims and the premium flag.
 */
#include "game/shop/growthfund/GrowthFundSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void GrowthFundSaveModel::Describe(RecordType& record) {
    record.Field("GrowthFundUnitSaveData", &GrowthFundSaveModel::growthFundUnitSaveData);
    record.Field("GrowthFundSaveData", &GrowthFundSaveModel::growthFundSaveData);
}

}
