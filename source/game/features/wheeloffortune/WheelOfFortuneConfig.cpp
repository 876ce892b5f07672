/*
 * Ties the fields of a prize row to their keys and fills the list of rows from the WheelOfFortune
 * document.
 */
#include "game/features/wheeloffortune/WheelOfFortuneConfig.h"

#include "game/core/config/ConfigTypeFiller.h"

namespace Quillfen::Liftora {

void WheelItemConfig::Describe(RecordType& record) {
    record.Field("type", &WheelItemConfig::type);
    record.Field("subtype", &WheelItemConfig::subtype);
    record.Field("value", &WheelItemConfig::value);
    record.Field("level_coefficient", &WheelItemConfig::levelCoefficient);
    // The whole width of the scatter: 20 means about ten percent down and ten up, as
    // CalculateAmount halves it.
    record.Field("dispersion_percents", &WheelItemConfig::dispersion);
    record.Field("weight", &WheelItemConfig::weight);
}

void GeneralWoFConfig::Describe(RecordType& record) { record.Field("items", &GeneralWoFConfig::items).SkipBroken(); }

void WheelOfFortuneConfig::Configure(ConfigTypeFiller& config) { config.Document("WheelOfFortune", general); }

}
