/*
 * Builds a trainer's look from up to three costumes in the data tables, one each for head, torso
 * and legs, found by the trainer's index. The head's costume also decides gender and race, while
 * torso and legs give only clothes. A part without a costume is logged and keeps its defaults, and
 * the others are still filled in.
 */
#include "game/features/trainers/TrainerAppearance.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
using PartType = PersonAppearance::BodyPart::PartType;

// The first match in the table's order wins. The result points into the table and is not a copy.
const Costume* TrainerCostume(PartType part, std::string_view partName, int viewTypeIndex) {
    for (const Costume& costume : DataTables::Instance().costumes)
        if (costume.viewType == PersonAppearance::ViewType::Trainer && costume.partType == part &&
            costume.viewTypeIndex == viewTypeIndex)
            return &costume;
    Debug::LogError("Cannot customize {0} body part for a trainer with View Type Index: {1}.", partName, viewTypeIndex);
    return nullptr;
}
}

PersonAppearance TrainerAppearance::GetTrainerAppearance(int trainerIdx) {
    PersonAppearance appearance;
    SelectAppearanceForTrainer(appearance, trainerIdx);
    return appearance;
}

void TrainerAppearance::SelectAppearanceForTrainer(PersonAppearance& appearance, int viewTypeIndex) {
    PersonAppearance::BodyPart head, torso, legs;
    if (const Costume* const costume = TrainerCostume(PartType::Head, "head", viewTypeIndex)) {
        appearance.gender = costume->gender;
        appearance.race = costume->race;
        head.meshIdx = costume->meshId;
    }
    if (const Costume* const costume = TrainerCostume(PartType::Torso, "torso", viewTypeIndex))
        torso.clothesIdx = costume->textureId;
    if (const Costume* const costume = TrainerCostume(PartType::Legs, "legs", viewTypeIndex))
        legs.clothesIdx = costume->textureId;

    // Replaces whatever body parts the appearance had before.
    appearance.bodyParts = {head, torso, legs};
    appearance.visibleMood = PersonAppearance::VisibleMood::Good;
    appearance.bodyType = PersonAppearance::BodyType::Strong;
    appearance.viewType = PersonAppearance::ViewType::Trainer;
}

}
