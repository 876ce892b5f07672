/*  Draws looks from the table of costumes. Unless the view type is strict, costumes
    for any view type are drawn, too.  */
#pragma once

#include "game/gym/persons/body/PersonAppearance.h"

namespace Quillfen::Liftora {

enum class SportsmanType;

struct CostumeChanger {
    /*  A new body, and clothes for it.  */
    static void RandomizeAppearance(PersonAppearance& appearance, PersonAppearance::ViewType viewType,
                                    bool generateHead, bool strictViewType);
    /*  New clothes for the body that is there.  */
    static void RandomizeCostume(PersonAppearance& appearance, PersonAppearance::ViewType viewType, bool generateHead,
                                 bool strictViewType);
    /*  The kit of that grade of athletes.  */
    static void UpdateToClubCostume(PersonAppearance& appearance, SportsmanType sportsmanType);
    /*  Gives him the face of somebody of the same gender in look/people/looks.json.  */
    static void GiveFaceOf(PersonAppearance& appearance, const std::string& knownPerson);
};

}
