/*  The question whether to pay in gems for the money that the player lacks.  */
#pragma once

#include "game/player/economy/Currency.h"
#include "game/ui/dialogs/Question.h"

namespace Quillfen::Liftora {

struct BuyWithBucksWindowOptions : QuestionOptions {
    std::vector<Currency> shortage;
    int ravUroraAmount = 0;
    bool showCancel = false;
};

}
