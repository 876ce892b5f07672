#pragma once

#include "game/player/economy/ItemPrice.h"

namespace Quillfen::Liftora {

enum class GemRounding { Up, CutOff };

/*  What a player pays in RavUrora for money and things that he lacks. The worth of each kind of money is rounded by
    itself.  */
int PriceOfGap(const ItemPrice& gap, GemRounding rounding);

}
