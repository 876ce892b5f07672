/*  What the regular does for the sport club, by touch: he builds its halls and buys their machines, trains on every
    free one, hands in the cups that he has the athletes for, and sells his best at the agency.  */
#pragma once

#include "play/Playthrough.h"

namespace Quillfen::Liftora {

/*  Does one of these things, and pans back to the gym once none is left. False if there was nothing to do.  */
bool CareForSportClub(Playthrough& play);
/*  Does it when the bench is full, and he has the parts.  */
bool LengthenBench(Playthrough& play);
/*  Buys one whom an open cup still needs, if the agency asks little for him.  */
bool BuyAthlete(Playthrough& play);

}
