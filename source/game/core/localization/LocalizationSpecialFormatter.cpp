/*
 * Gives the career's opening level as text, from the configured value or else from the career
 * table, and nothing when that holds no whole number.
 */
#include "game/core/localization/LocalizationSpecialFormatter.h"

#include "engine/files/Resources.h"

namespace Quillfen::Liftora {

std::string LocalizationSpecialFormatter::CareerUnlockLevel() {
    if (configuredCareerLevel) return std::to_string(*configuredCareerLevel);
    const auto career = Resources::Load<Json>("BalanceTables/career");
    if (!career) return {};
    const Json& level = (*career)["levelToStart"];
    return level.IsWhole() ? std::to_string(level.Whole()) : std::string();
}

}
