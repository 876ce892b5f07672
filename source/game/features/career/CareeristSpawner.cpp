/*
 * Draws a random name from the configured female list, or from the male one for any other gender,
 * and copies the configured view for the person's object.
 */
#include "game/features/career/CareeristSpawner.h"

#include "game/core/util/RandomChoice.h"
#include "game/features/career/personas/PersonView.h"

namespace Quillfen::Liftora {

std::string CareeristSpawner::GenerateName(PersonAppearance::Gender gender) const {
    const CareerNamesConfig& names = careerConfig->names;
    return RandomElement(gender == PersonAppearance::Gender::Female ? names.female : names.male);
}

void CareeristSpawner::AddSpecificComponents(PersonView& view) { World::Copy(*careeristView(), &view.GetObject()); }

}
