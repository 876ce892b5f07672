/*  Numbers of the balance that dialogs name, also of features that are not installed.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class LocalizationSpecialFormatter {
public:
    /*  The player's level at which the career opens, by the shipped tables. Empty when they do not say.  */
    static std::string CareerUnlockLevel();
};

}
