/*  The places that have a sign on the map.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

enum class GameZone {
    Gym,
    JuiceBar,
    ProSportClub,
    Hq,
    Storage,
    SportAgency,
    FootballStadium,
    TennisStadium,
    BeachVolleyball,
    MailBox,
    WheelOfFortune,
};

}
