/*  Numbers of the balance that dialogs name, also of features that are not installed.  */
#pragma once

#include "game/Common.h"

#include <optional>
#include <string>

namespace Quillfen::Liftora {

class LocalizationSpecialFormatter {
public:
    /*  The player's level at which the career opens. Empty when no table says.  */
    static std::string CareerUnlockLevel();

    /*  Set by the career once its configuration is read; until then the shipped table holds.  */
    static inline std::optional<int> configuredCareerLevel;
};

}
